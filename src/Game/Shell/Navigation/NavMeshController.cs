using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Shell.Navigation;

/// <summary>Updates the navigation when buildings appear or disappear, and puts the hero back on the ground.</summary>
public interface INavMeshController
{
    /// <summary>Builds the navigation of a new level. The callback runs before the hero is put back, and also in a level without ground.</summary>
    void BuildNavMesh(Action? complete, bool shouldSkipFrame);

    /// <summary>Updates the navigation in the next step, once for all requests, and fires <see cref="SignalReBuildNavMesh"/>.</summary>
    void UpdateNavMeshOnNextFrame();

    /// <summary>Also updates the navigation in the next step. Of several requests only the latest fires its signal and calls back.</summary>
    void UpdateNavMeshNow(bool fireSignal, Action? complete);
}

/// <inheritdoc cref="INavMeshController"/>
public sealed class NavMeshController(
    NavigationSystem navigation,
    SignalBus signals,
    ICharactersController characters,
    Lifetime lifetime,
    Log log) : INavMeshController, ISceneDataLoad
{
    private SceneLoadedDto _sceneData = new();

    /// <summary>The current update; null when there is none.</summary>
    private (bool FireSignal, Action? Complete)? _update;

    public void SetSceneData(SceneLoadedDto sceneData) => _sceneData = sceneData;

    public void BuildNavMesh(Action? complete, bool shouldSkipFrame)
    {
        if (shouldSkipFrame)
            navigation.RebuildNextStep(() => CompleteBuild(complete));
        else
            navigation.RebuildNow(() => CompleteBuild(complete));
    }

    public void UpdateNavMeshOnNextFrame() => UpdateNavMeshNow(fireSignal: true, _update?.Complete);

    public void UpdateNavMeshNow(bool fireSignal, Action? complete)
    {
        if (_update is null)
            navigation.RebuildNextStep(CompleteUpdate);
        _update = (fireSignal, complete);
    }

    private void CompleteBuild(Action? complete)
    {
        if (lifetime.IsOver)
            return;
        bool hasGround = _sceneData.navigationSurfaces.Count > 0;
        if (!hasGround)
            log.Error("[NavigationBakerController] The level has no ground to walk on");
        complete?.Invoke();
        if (hasGround)
            Finish(fireSignal: true);
    }

    private void CompleteUpdate()
    {
        var (fireSignal, complete) = _update.GetValueOrDefault();
        _update = null;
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
