using Keepshore.Engine.Navigation;

namespace Keepshore.Game.Characters.Navigation;

/// <summary>
/// Updates the navigation on request, and then puts the hero back on the ground. Also updates it for obstacles that change without a request, such as
/// those that grow with a zone or go while a save is restored.
/// </summary>
public interface INavMeshController
{
    /// <summary>Builds the navigation of a new level and fires <see cref="SignalReBuildNavMesh"/>.</summary>
    /// <param name="complete">Called before the hero is put back, even in a level without ground.</param>
    /// <param name="shouldSkipFrame">Whether to build it in the next step instead of at once.</param>
    void BuildNavMesh(Action? complete, bool shouldSkipFrame);

    /// <summary>
    /// Updates the navigation in the next step, once for all requests, and fires <see cref="SignalReBuildNavMesh"/>. The callback of an earlier request
    /// still runs. Take this one unless you need a callback.
    /// </summary>
    void UpdateNavMeshOnNextFrame();

    /// <summary>
    /// Also updates the navigation in the next step, for a caller that waits for it or wants no signal. This request replaces the signal and the callback of
    /// earlier ones.
    /// </summary>
    void UpdateNavMeshNow(bool fireSignal, Action? complete);
}

/// <inheritdoc cref="INavMeshController"/>
public sealed class NavMeshController(
    NavigationSystem navigation, SignalBus signals, ICharactersController characters, Lifetime lifetime, Clock clock, Log log)
    : INavMeshController, ISceneDataLoad, ITickable
{
    /// <summary>Interval between two searches for changed obstacles, in frames of 1/30 second.</summary>
    private const int CheckInterval = 30;

    private SceneLoadedDto _sceneData = new();

    /// <summary>What follows the requested update; null when none is requested.</summary>
    private (bool FireSignal, Action? Complete)? _request;

    public void SetSceneData(SceneLoadedDto sceneData) => _sceneData = sceneData;

    public void BuildNavMesh(Action? complete, bool shouldSkipFrame)
    {
        if (shouldSkipFrame)
            navigation.RebuildNextStep(() => CompleteBuild(complete));
        else
            navigation.RebuildNow(() => CompleteBuild(complete));
    }

    public void UpdateNavMeshOnNextFrame() => UpdateNavMeshNow(fireSignal: true, _request?.Complete);

    public void UpdateNavMeshNow(bool fireSignal, Action? complete)
    {
        if (_request is null)
            navigation.RebuildNextStep(CompleteUpdate);
        _request = (fireSignal, complete);
    }

    public void Tick()
    {
        if (clock.Every(CheckInterval) && _request is null && navigation.HaveObstaclesChanged())
            UpdateNavMeshNow(fireSignal: false, complete: null);
    }

    private void CompleteBuild(Action? complete)
    {
        if (lifetime.IsOver)
            return;
        bool hasGround = _sceneData.navigationSurfaces.Count > 0;
        // In the log, this class has the name in brackets.
        if (!hasGround)
            log.Error("[NavigationBakerController] The level has no ground to walk on");
        complete?.Invoke();
        if (hasGround)
            Finish(fireSignal: true);
    }

    private void CompleteUpdate()
    {
        var (fireSignal, complete) = _request.GetValueOrDefault();
        _request = null;
        if (lifetime.IsOver || _sceneData.navigationSurfaces.Count == 0)
            return;
        Finish(fireSignal);
        complete?.Invoke();
    }

    private void Finish(bool fireSignal)
    {
        characters.ReapplyMainPlayerNavmeshPosition();
        if (fireSignal)
            signals.Fire(new SignalReBuildNavMesh());
    }
}

public sealed record SignalReBuildNavMesh;
