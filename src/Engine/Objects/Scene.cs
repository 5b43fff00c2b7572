using Keepshore.Engine.Logging;

namespace Keepshore.Engine.Objects;

/// <summary>All objects in the world. One scene lasts for the run; levels are loaded into it.</summary>
public sealed class Scene(Log log)
{
    private readonly Dictionary<Type, ILiveSet> _sets = [];
    private readonly Dictionary<Type, ILiveSet[]> _setsOfKind = [];
    private readonly Dictionary<Type, Hooks> _hooksOfKind = [];
    private readonly LiveSet<Component> _updated = new();
    private readonly LiveSet<Component> _lateUpdated = new();
    private readonly LiveSet<Component> _followers = new();
    private readonly Queue<Component> _toStart = new();

    /// <summary>
    /// All live components in the order of the tree, or empty when they have changed since. Many sets are requested when the whole level
    /// exists, and one search serves them all.
    /// </summary>
    private readonly List<Component> _inOrder = [];

    private readonly List<SceneObject> _toRelease = [];

    [Flags]
    private enum Hooks
    {
        None = 0,
        Start = 1,
        Update = 2,
        LateUpdate = 4,
        CameraMoved = 8,
    }

    public IReadOnlyList<SceneObject> Roots => RootList;

    /// <summary>Injects services into objects that are added. While it is null, they wait for <see cref="InjectAll"/>.</summary>
    public IInjector? Injector { get; set; }

    /// <summary>Cleared when a level ends, before its last save. Tweens and flights without another owner end with it.</summary>
    public Lifetime Level { get; } = new();

    internal List<SceneObject> RootList { get; } = [];

    /// <summary>Adds a tree to the scene. A lasting one stays when the level is unloaded.</summary>
    public T Add<T>(T item, bool lasting = false) where T : class, ISceneItem
    {
        var root = item.Object;
        if (root.Scene is not null || root.Parent is not null)
            throw new InvalidOperationException($"{root.Name} is already in a scene or has a parent");
        root.IsLasting = lasting;
        AddRoot(root);
        root.EnterScene(this);
        return item;
    }

    /// <summary>Returns all live components of one type. The set stays up to date and can be kept.</summary>
    public LiveSet<T> Live<T>() where T : class
    {
        if (_sets.TryGetValue(typeof(T), out var known))
            return (LiveSet<T>)known;
        var set = new LiveSet<T>();
        if (_inOrder.Count == 0)
        {
            foreach (var root in RootList)
                ListLive(root);
        }
        foreach (var component in _inOrder)
        {
            if (component is T)
                ((ILiveSet)set).Add(component);
        }
        _sets.Add(typeof(T), set);
        _setsOfKind.Clear();
        return set;
    }

    /// <summary>Returns the first component of this type, depth first. By default inactive objects are skipped.</summary>
    public T? Find<T>(bool alsoInactive = false) where T : class
    {
        foreach (var root in RootList)
        {
            if (root.Find<T>(alsoInactive) is { } found)
                return found;
        }
        return null;
    }

    public List<T> FindAll<T>(bool alsoInactive = false) where T : class
    {
        var found = new List<T>();
        foreach (var root in RootList)
            root.FindAll(found, alsoInactive);
        return found;
    }

    /// <summary>Returns the first active object with this tag.</summary>
    public SceneObject? FindTagged(string tag)
    {
        foreach (var root in RootList)
        {
            if (root.FindTagged(tag) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Injects services into everything that has none yet.</summary>
    public void InjectAll()
    {
        foreach (var root in RootList.ToArray())
            Inject(root, Injector);
    }

    /// <summary>Destroys the level: everything but the lasting trees.</summary>
    public void Unload(bool alsoLasting = false)
    {
        foreach (var root in RootList.ToArray())
        {
            if (alsoLasting || !root.IsLasting)
                root.Destroy();
        }
        Release();
    }

    public void Update()
    {
        // Components that become live in a start or an update start in the next step.
        for (int left = _toStart.Count; left > 0; left--)
        {
            var component = _toStart.Dequeue();
            if (!component.IsLive || component.IsStarted)
                continue;
            component.IsStarted = true;
            Guard(component, static c => c.OnStarted());
        }
        foreach (var component in _updated)
        {
            if (component.IsStarted)
                Guard(component, static c => c.OnUpdate());
        }
    }

    public void LateUpdate()
    {
        foreach (var component in _lateUpdated)
            Guard(component, static c => c.OnLateUpdate());
    }

    public void FollowCamera()
    {
        foreach (var component in _followers)
            Guard(component, static c => c.OnCameraMoved());
    }

    /// <summary>Runs the last hooks of destroyed objects, and closes the gaps in the live sets.</summary>
    public void Release()
    {
        for (int i = 0; i < _toRelease.Count; i++)
            _toRelease[i].RunLastHooks();
        _toRelease.Clear();
        foreach (var set in _sets.Values)
            set.Compact();
        ((ILiveSet)_updated).Compact();
        ((ILiveSet)_lateUpdated).Compact();
        ((ILiveSet)_followers).Compact();
    }

    internal void AddRoot(SceneObject root) => RootList.Add(root);

    internal void ReleaseLater(SceneObject item) => _toRelease.Add(item);

    /// <summary>Injects services into an object and everything below it that has none yet.</summary>
    internal void Inject(SceneObject item, IInjector? injector)
    {
        if (injector is null || item.IsGone)
            return;
        item.IsInjected = true;
        for (int i = 0; i < item.Components.Count; i++)
            Inject(item.Components[i], injector);
        for (int i = 0; i < item.Children.Count; i++)
        {
            var child = item.Children[i];
            Inject(child, injector);
            if (item.HasMoved(child, i))
                i = -1;
        }
    }

    internal void Inject(Component component, IInjector injector)
    {
        if (component.IsInjected)
            return;
        component.IsInjected = true;
        try
        {
            injector.Inject(component);
        }
        catch (Exception e)
        {
            log.Exception(component, e);
        }
    }

    internal void Register(Component component)
    {
        _inOrder.Clear();
        var kind = component.GetType();
        var hooks = HooksOf(kind);
        if (!hooks.HasFlag(Hooks.Start))
            component.IsStarted = true;
        else if (!component.IsStarted)
            _toStart.Enqueue(component);
        if (hooks.HasFlag(Hooks.Update))
            ((ILiveSet)_updated).Add(component);
        if (hooks.HasFlag(Hooks.LateUpdate))
            ((ILiveSet)_lateUpdated).Add(component);
        if (hooks.HasFlag(Hooks.CameraMoved))
            ((ILiveSet)_followers).Add(component);
        foreach (var set in SetsOf(kind))
            set.Add(component);
    }

    internal void Unregister(Component component)
    {
        _inOrder.Clear();
        ((ILiveSet)_updated).Remove(component);
        ((ILiveSet)_lateUpdated).Remove(component);
        ((ILiveSet)_followers).Remove(component);
        foreach (var set in SetsOf(component.GetType()))
            set.Remove(component);
    }

    internal void Guard(Component component, Action<Component> hook) => log.Guard(hook, component, component);

    private void ListLive(SceneObject item)
    {
        foreach (var component in item.Components)
        {
            if (component.IsLive)
                _inOrder.Add(component);
        }
        foreach (var child in item.Children)
            ListLive(child);
    }

    private ILiveSet[] SetsOf(Type kind)
    {
        if (_setsOfKind.TryGetValue(kind, out var sets))
            return sets;
        sets = [.. _sets.Values.Where(set => set.Accepts(kind))];
        _setsOfKind.Add(kind, sets);
        return sets;
    }

    private Hooks HooksOf(Type kind)
    {
        if (_hooksOfKind.TryGetValue(kind, out var hooks))
            return hooks;
        hooks = Hook(nameof(Component.OnStarted), Hooks.Start) | Hook(nameof(Component.OnUpdate), Hooks.Update)
            | Hook(nameof(Component.OnLateUpdate), Hooks.LateUpdate) | Hook(nameof(Component.OnCameraMoved), Hooks.CameraMoved);
        _hooksOfKind.Add(kind, hooks);
        return hooks;

        // Hooks that a class doesn't override cost nothing in a step.
        Hooks Hook(string name, Hooks hook)
        {
            var method = kind.GetMethod(name,
                System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Public, []);
            return method!.DeclaringType == typeof(Component) ? Hooks.None : hook;
        }
    }
}

/// <summary>Injects services into components that enter a scene, including inactive ones, once each.</summary>
public interface IInjector
{
    void Inject(Component component);
}
