namespace Keepshore.Engine.Objects;

/// <summary>
/// What an object is or does. Hooks run in this order: created, enabled, started, updated, disabled, destroyed. The first two run
/// inside the call that activates the object. They may use components of the same object, but no services: an object that enters
/// a scene active gets those only afterwards.
/// </summary>
public abstract class Component : ISceneItem
{
    private bool _isEnabled = true;
    private SceneObject? _object;

    public SceneObject Object => _object ?? throw new InvalidOperationException($"{GetType().Name} is not on an object yet");
    public Transform Transform => Object.Transform;
    public Scene Scene => Object.Scene ?? throw new InvalidOperationException($"{Object.Name} is not in a scene");
    public bool IsGone => _object is { IsGone: true };

    /// <summary>The component's own switch; <see cref="IsLive"/> also depends on its object.</summary>
    public bool IsEnabled
    {
        get => _isEnabled;
        set
        {
            _isEnabled = value;
            _object?.Refresh(this);
        }
    }

    /// <summary>Whether it is enabled and its object is active in a scene.</summary>
    public bool IsLive { get; internal set; }

    internal bool IsCreated { get; set; }
    internal bool IsInjected { get; set; }

    /// <summary>Whether it was live when its object was destroyed, and <see cref="OnDisabled"/> is still due.</summary>
    internal bool IsToBeDisabled { get; set; }

    internal bool IsStarted { get; set; }

    internal void Attach(SceneObject owner)
    {
        if (_object is not null)
            throw new InvalidOperationException($"{GetType().Name} is already on {_object.Name}");
        _object = owner;
    }

    /// <summary>
    /// Called once, before the component is enabled for the first time. When an object becomes active, all its components are created before any of them
    /// is enabled.
    /// </summary>
    protected internal virtual void OnCreated()
    {
    }

    protected internal virtual void OnEnabled()
    {
    }

    /// <summary>Called once, before the first update.</summary>
    protected internal virtual void OnStarted()
    {
    }

    protected internal virtual void OnUpdate()
    {
    }

    /// <summary>Called after all updates, tweens and clips of the step.</summary>
    protected internal virtual void OnLateUpdate()
    {
    }

    /// <summary>Called in each step once the cameras are in place, for objects that follow the view.</summary>
    protected internal virtual void OnCameraMoved()
    {
    }

    protected internal virtual void OnDisabled()
    {
    }

    /// <summary>Called at the end of the step or level in which the object was destroyed, if <see cref="OnCreated"/> was ever called.</summary>
    protected internal virtual void OnDestroyed()
    {
    }
}
