using System.Numerics;

namespace Keepshore.Engine.Objects;

/// <summary>An object with a transform, ordered children and components. A tree can be built outside a scene and added as a whole.</summary>
public sealed class SceneObject : ISceneItem
{
    private readonly List<SceneObject> _children = [];
    private readonly List<Component> _components = [];
    private bool _isActive = true;
    private Lifetime? _lifetime;

    public SceneObject(string name, params ReadOnlySpan<Component> components)
    {
        Name = name;
        Transform = new Transform(this);
        foreach (var component in components)
            Add(component);
    }

    public string Name { get; set; }
    public string Tag { get; set; } = "";
    public Layers Layer { get; set; } = Layers.Default;
    public Transform Transform { get; }
    public SceneObject? Parent { get; private set; }

    /// <summary>Also the drawing order on canvases: the last child lies on top.</summary>
    public IReadOnlyList<SceneObject> Children => _children;

    public IReadOnlyList<Component> Components => _components;
    public Scene? Scene { get; private set; }
    public bool IsGone { get; private set; }

    /// <summary>The object's own switch; <see cref="IsActiveInScene"/> also depends on its parents.</summary>
    public bool IsActive
    {
        get => _isActive;
        set
        {
            if (_isActive == value)
                return;
            _isActive = value;
            RefreshActive();
        }
    }

    public bool IsActiveInScene { get; private set; }

    /// <summary>Ends when the object is destroyed, not when it becomes inactive.</summary>
    public Lifetime Lifetime => _lifetime ??= IsGone ? Lifetime.Over : new Lifetime();

    SceneObject ISceneItem.Object => this;

    /// <summary>Whether it stays when the level is unloaded. This counts only for roots.</summary>
    internal bool IsLasting { get; set; }

    /// <summary>Whether its components have their services. Then components that are added get theirs at once.</summary>
    internal bool IsInjected { get; set; }

    /// <summary>The component on this object that follows its moves and changes of its children.</summary>
    internal ITreeWatcher? Watcher { get; set; }

    /// <summary>The transform to which the local one refers. It is kept after the object is gone.</summary>
    internal Transform? ParentTransform { get; private set; }

    public T Add<T>(T component) where T : Component
    {
        if (IsGone)
            throw new InvalidOperationException($"{Name} is destroyed");
        component.Attach(this);
        _components.Add(component);
        if (IsActiveInScene)
            Refresh(component);
        // While the other components wait for their services, the new one waits with them.
        if (IsInjected && Scene is { Injector: { } injector } scene)
            scene.Inject(component, injector);
        return component;
    }

    /// <summary>Adds a child as the last one. Its local transform stays the same.</summary>
    public SceneObject Add(SceneObject child)
    {
        child.SetParent(this);
        return child;
    }

    /// <summary>Sets the position relative to the parent.</summary>
    public SceneObject At(Vector3 place)
    {
        Transform.LocalPosition = place;
        return this;
    }

    /// <summary>Sets the position and the rotation relative to the parent.</summary>
    /// <param name="yaw">Clockwise, in degrees.</param>
    public SceneObject At(float x, float y, float z, float yaw = 0)
    {
        Transform.LocalAngles = new Vector3(0, yaw, 0);
        return At(new Vector3(x, y, z));
    }

    /// <summary>Moves the object below another one, or to the top of its scene. It keeps its local transform, or on request the one in the world.</summary>
    public void SetParent(SceneObject? parent, bool keepWorldPlace = false)
    {
        if (IsGone || parent is { IsGone: true })
            throw new InvalidOperationException($"{Name} or its new parent is destroyed");
        if (parent is not null && parent.IsWithin(this))
            throw new InvalidOperationException($"{Name} cannot be moved below itself");
        if (Scene is not null && parent is { Scene: null })
            throw new InvalidOperationException($"{Name} cannot leave its scene for {parent.Name}, which is not in one");

        var (position, rotation, scale) = keepWorldPlace ? (Transform.Position, Transform.Rotation, Transform.Scale) : default;
        var scene = parent is null ? Scene : parent.Scene;
        Detach();
        Parent = parent;
        ParentTransform = parent?.Transform;
        if (parent is not null)
            parent._children.Add(this);
        else
            scene?.AddRoot(this);
        if (keepWorldPlace)
            Transform.SetWorld(position, rotation, scale);
        else
            Transform.Invalidate();
        Parent?.Watcher?.OnChildrenChanged();
        EnterScene(scene);
    }

    /// <summary>The index among the children of its parent, or among the roots.</summary>
    public int SiblingIndex
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (IsGone || Siblings is not { } siblings)
                return;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Parent?.Watcher?.OnChildrenChanged();
        }
    }

    /// <summary>Returns the first component of this type on this object, or null.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found)
                return found;
        }
        return null;
    }

    public T Require<T>() where T : class
        => Get<T>() ?? throw new InvalidOperationException($"{Name} has no {typeof(T).Name}");

    /// <summary>Returns the component of this type on this object or the nearest parent that has one.</summary>
    public T? FindAbove<T>() where T : class
    {
        for (var at = this; at is not null; at = at.Parent)
        {
            if (at.Get<T>() is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Whether it is the other object or stands anywhere below it.</summary>
    public bool IsWithin(SceneObject other)
    {
        for (var at = this; at is not null; at = at.Parent)
        {
            if (at == other)
                return true;
        }
        return false;
    }

    /// <summary>Returns the first component of this type here or below, depth first. By default inactive objects are skipped.</summary>
    public T? Find<T>(bool alsoInactive = false) where T : class
    {
        if (!alsoInactive && !_isActive)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (var child in _children)
        {
            if (child.Find<T>(alsoInactive) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Returns all components of this type here and below, depth first. By default inactive objects are skipped.</summary>
    public List<T> FindAll<T>(bool alsoInactive = false) where T : class
    {
        var found = new List<T>();
        FindAll(found, alsoInactive);
        return found;
    }

    public void FindAll<T>(List<T> into, bool alsoInactive = false) where T : class
    {
        if (!alsoInactive && !_isActive)
            return;
        foreach (var component in _components)
        {
            if (component is T found)
                into.Add(found);
        }
        foreach (var child in _children)
            child.FindAll(into, alsoInactive);
    }

    /// <summary>Returns a descendant by its path of names, "a/b/c"; an empty path returns the object itself.</summary>
    public SceneObject? FindPath(string path)
    {
        var at = this;
        foreach (string name in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            at = at._children.Find(child => child.Name == name);
            if (at is null)
                return null;
        }
        return at;
    }

    /// <summary>Returns the first object of this name here or below, active or not.</summary>
    public SceneObject? FindNamed(string name)
    {
        if (Name == name)
            return this;
        foreach (var child in _children)
        {
            if (child.FindNamed(name) is { } found)
                return found;
        }
        return null;
    }

    public void SetTreeLayer(Layers layer)
    {
        Layer = layer;
        foreach (var child in _children)
            child.SetTreeLayer(layer);
    }

    /// <summary>
    /// Destroys the object and everything below it. <see cref="IsGone"/> is true at once; the last hooks run at the end of the step or level.
    /// </summary>
    public void Destroy()
    {
        if (IsGone)
            return;
        var scene = Scene;
        Detach();
        Parent = null;
        // The whole tree is marked before live sets and lifetimes call back, so that no callback can find or change a part of it.
        MarkGone();
        LeaveLiveSets();
        EndLifetimes();
        scene?.ReleaseLater(this);
    }

    internal void EnterScene(Scene? scene)
    {
        bool isNew = Scene != scene;
        if (isNew)
            SetScene(scene);
        RefreshActive();
        if (isNew)
            scene!.Inject(this, scene.Injector);
    }

    internal void RunLastHooks()
    {
        foreach (var component in _components)
        {
            if (component.IsToBeDisabled)
            {
                component.IsToBeDisabled = false;
                Scene!.Guard(component, static c => c.OnDisabled());
            }
        }
        foreach (var component in _components)
        {
            if (component.IsCreated)
                Scene!.Guard(component, static c => c.OnDestroyed());
        }
        foreach (var child in _children)
            child.RunLastHooks();
    }

    /// <summary>Updates whether one component is live.</summary>
    internal void Refresh(Component component)
    {
        bool live = component.IsEnabled && IsActiveInScene;
        if (live == component.IsLive || IsGone)
            return;
        var scene = Scene!;
        if (live)
        {
            Create(component);
            // The hook may have deactivated the object.
            if (!component.IsEnabled || !IsActiveInScene || component.IsLive)
                return;
            component.IsLive = true;
            scene.Register(component);
            scene.Guard(component, static c => c.OnEnabled());
        }
        else
        {
            component.IsLive = false;
            scene.Unregister(component);
            scene.Guard(component, static c => c.OnDisabled());
        }
    }

    private List<SceneObject>? Siblings => Parent?._children ?? Scene?.RootList;

    private void Create(Component component)
    {
        if (component.IsCreated)
            return;
        component.IsCreated = true;
        Scene!.Guard(component, static c => c.OnCreated());
    }

    private void Detach()
    {
        if (Parent is not null)
        {
            Parent._children.Remove(this);
            Parent.Watcher?.OnChildrenChanged();
        }
        else
        {
            Scene?.RootList.Remove(this);
        }
    }

    private void SetScene(Scene? scene)
    {
        if (Scene is not null && scene is not null)
            throw new InvalidOperationException($"{Name} is already in another scene");
        Scene = scene;
        foreach (var child in _children)
            child.SetScene(scene);
    }

    private void RefreshActive()
    {
        bool active = _isActive && !IsGone && Scene is not null && (Parent is null || Parent.IsActiveInScene);
        if (active == IsActiveInScene)
            return;
        IsActiveInScene = active;
        if (active)
        {
            // All components are created before any is enabled, so that they can use each other in any order.
            for (int i = 0; i < _components.Count && IsActiveInScene; i++)
                Create(_components[i]);
        }
        for (int i = 0; i < _components.Count && IsActiveInScene == active; i++)
            Refresh(_components[i]);
        for (int i = 0; i < _children.Count && IsActiveInScene == active; i++)
        {
            var child = _children[i];
            child.RefreshActive();
            if (HasMoved(child, i))
                i = -1;
        }
    }

    /// <summary>Returns the first active object with this tag, here or below.</summary>
    internal SceneObject? FindTagged(string tag)
    {
        if (!IsActive)
            return null;
        if (Tag == tag)
            return this;
        foreach (var child in _children)
        {
            if (child.FindTagged(tag) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>
    /// Whether the child is no longer at this index, because a hook has changed the list during an iteration. The iteration then starts again, which has
    /// no effect on children that were already handled.
    /// </summary>
    internal bool HasMoved(SceneObject child, int index) => index >= _children.Count || _children[index] != child;

    private void MarkGone()
    {
        IsGone = true;
        IsActiveInScene = false;
        foreach (var component in _components)
        {
            component.IsToBeDisabled = component.IsLive;
            component.IsLive = false;
        }
        foreach (var child in _children)
            child.MarkGone();
    }

    private void LeaveLiveSets()
    {
        foreach (var component in _components)
        {
            if (component.IsToBeDisabled)
                Scene!.Unregister(component);
        }
        foreach (var child in _children)
            child.LeaveLiveSets();
    }

    private void EndLifetimes()
    {
        _lifetime?.Dispose();
        foreach (var child in _children)
            child.EndLifetimes();
    }
}
