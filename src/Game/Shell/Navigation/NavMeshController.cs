using Keepshore.Engine.Composition;
using Keepshore.Engine.Navigation;
using Keepshore.Game.Characters;
using Keepshore.Game.Shell.Signals;

namespace Keepshore.Game.Shell.Navigation;

/// <inheritdoc cref="INavMeshController"/>
public sealed class NavMeshController(NavigationSystem navigation, SignalBus signals, ICharactersController characters) : INavMeshController
{
    private bool _isAsked;

    public void BuildNavMesh(Action? complete, bool shouldSkipFrame)
    {
        if (shouldSkipFrame)
            navigation.RebuildNextStep(() => Finish(fireSignal: true, complete));
        else
            UpdateNavMeshNow(fireSignal: true, complete);
    }

    public void UpdateNavMeshOnNextFrame()
    {
        if (_isAsked)
            return;
        _isAsked = true;
        navigation.RebuildNextStep(() =>
        {
            _isAsked = false;
            Finish(fireSignal: true, complete: null);
        });
    }

    public void UpdateNavMeshNow(bool fireSignal, Action? complete) => navigation.RebuildNow(() => Finish(fireSignal, complete));

    private void Finish(bool fireSignal, Action? complete)
    {
        characters.ReapplyMainPlayerNavmeshPosition();
        if (fireSignal)
            signals.Fire(new SignalReBuildNavMesh());
        complete?.Invoke();
    }
}
