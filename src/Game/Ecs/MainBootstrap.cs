using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Ecs;

/// <summary>Runs the entity systems.</summary>
public interface IBootstrap : IInitializable, IDisposable
{
    /// <summary>Pauses or continues all systems. Changes made during a pause are processed together afterwards.</summary>
    void Pause(bool paused);

    /// <summary>Restarts the systems with empty contexts.</summary>
    void Reset();
}

/// <summary>Owns the entity systems of a level and runs them phase by phase, in the order of their bindings.</summary>
public sealed class MainBootstrap : IBootstrap, ITickable, IFixedTickable, ILateTickable
{
    private readonly Contexts _contexts;
    private readonly IReadOnlyList<IResetable> _resetables;
    private readonly IApplicationState _applicationState;
    private readonly Log _log;
    private readonly Feature _feature;
    private bool _isInitialized;
    private bool _isPaused;

    public MainBootstrap(Contexts contexts, IReadOnlyList<ISystem> systems, IReadOnlyList<IResetable> resetables, IApplicationState applicationState, Log log)
    {
        _contexts = contexts;
        _resetables = resetables;
        _applicationState = applicationState;
        _log = log;
        _feature = new Feature("ECS Systems", log);
        foreach (var system in systems)
            _feature.Add(system);
    }

    public void Initialize()
    {
        if (_isInitialized)
            throw new InvalidOperationException("[MainBootstrap] Bootstrap already is initialized");
        _feature.Initialize();
        _isInitialized = true;
    }

    public void FixedTick()
    {
        if (!_isPaused)
            _feature.FixedUpdate();
    }

    public void Tick()
    {
        if (!_isPaused)
            _feature.Update();
    }

    public void LateTick()
    {
        if (_isPaused)
            return;
        _feature.LateUpdate();
        _feature.Cleanup();
    }

    public void Pause(bool paused) => _isPaused = paused;

    public void Reset()
    {
        _isPaused = true;
        _feature.Deactivate();
        _feature.Clear();
        try
        {
            _contexts.Reset();
        }
        catch (Exception e)
        {
            _log.Info(e.Message);
        }
        foreach (var resetable in _resetables)
            resetable.Reset();
        _feature.Activate();
        _isInitialized = false;
        Initialize();
        _isPaused = false;
    }

    public void Dispose()
    {
        // The program is ending, so nothing has to be cleaned up.
        if (_applicationState.IsApplicationQuit)
            return;
        _feature.TearDown();
        _feature.Deactivate();
        _feature.Clear();
        _contexts.Reset();
    }
}

/// <summary>A service that is reset together with the entities.</summary>
public interface IResetable
{
    void Reset();
}
