namespace Keepshore.Engine.Objects;

/// <summary>
/// What an object is or does. Hooks run in this order: created, enabled, injected, started, updated, disabled, destroyed.
/// The first two run inside the call that switches the object on; they may use siblings, never services.
/// </summary>
public abstract class Component : ISceneItem
{
    private bool _isEnabled = true;
    private SceneObject? _object;

    public SceneObject Object => _object ?? throw new InvalidOperationException($"{GetType().Name} is on no object yet");

    public Transform Transform => Object.Transform;

    public Scene Scene => Object.Scene ?? throw new InvalidOperationException($"{Object.Name} is in no scene");

    public bool IsGone => _object is { IsGone: true };

    /// <summary>The component's own switch.</summary>
    public bool IsEnabled
    {
        get => _isEnabled;
        set
        {
            _isEnabled = value;
            _object?.Refresh(this);
        }
    }

    /// <summary>True while it is switched on, stands in a scene and its object is active there.</summary>
    public bool IsLive { get; internal set; }

    internal bool IsCreated { get; set; }

    internal bool IsInjected { get; set; }

    /// <summary>Was live when its object was destroyed and has not heard of it yet.</summary>
    internal bool IsToBeDisabled { get; set; }

    internal bool IsStarted { get; set; }

    internal void Attach(SceneObject owner)
    {
        if (_object is not null)
            throw new InvalidOperationException($"{GetType().Name} already is on {_object.Name}");
        _object = owner;
    }

    /// <summary>Once, when the object becomes active for the first time.</summary>
    protected internal virtual void OnCreated()
    {
    }

    protected internal virtual void OnEnabled()
    {
    }

    /// <summary>Once, before the first update.</summary>
    protected internal virtual void OnStarted()
    {
    }

    protected internal virtual void OnUpdate()
    {
    }

    /// <summary>After all updates, tweens and clips of the step.</summary>
    protected internal virtual void OnLateUpdate()
    {
    }

    /// <summary>After the cameras have moved; what sticks to the screen follows now.</summary>
    protected internal virtual void OnCameraMoved()
    {
    }

    protected internal virtual void OnDisabled()
    {
    }

    /// <summary>At the end of the step in which the object was destroyed, only if it was ever created.</summary>
    protected internal virtual void OnDestroyed()
    {
    }
}
