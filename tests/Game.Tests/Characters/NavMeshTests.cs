/*
 * Checks that the navigation mesh follows the buildings and obstacles in the scene, and how
 * requests to rebuild it are merged and reported. Tests either ask the controller for an update or
 * just change the scene, run the game on, and measure path lengths. The order and number of
 * callbacks and rebuild signals are read from two lists that the tests share with the game.
 */
using System.Numerics;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Navigation;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

public sealed class NavMeshTests : IDisposable
{
    private readonly GameFixture _game = new();
    private readonly List<string> _calls = [];
    private readonly IReadOnlyList<SignalReBuildNavMesh> _signals;
    private readonly INavMeshController _controller;

    public NavMeshTests()
    {
        _game.Arrive();
        // Signals are recorded only after two more steps, so those fired on arrival do not enter
        // the counts.
        _game.Step(2);
        _signals = _game.RecordSignals<SignalReBuildNavMesh>();
        _controller = _game.Get<INavMeshController>();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ABuildCallsBackBeforeItsSignal()
    {
        // The callback notes how many signals had been fired when it ran. Zero there and one after
        // the step prove the order.
        _controller.BuildNavMesh(() => _calls.Add($"built after {_signals.Count} signals"), shouldSkipFrame: true);
        Assert.Empty(_calls);
        _game.Step();
        Assert.Equal(["built after 0 signals"], _calls);
        Assert.Single(_signals);
    }

    [Fact]
    public void PathsLeadRoundABuildingAsSoonAsItStands()
    {
        var (from, to) = (new Vector3(-1, 0, -13), new Vector3(3, 0, -13));
        var navigation = _game.Loop.Navigation;
        float? straight = navigation.PathLength(from, to);
        _game.Loop.Scene.Add(new SceneObject("house", new Obstacle(Shape.Box(new Vector3(1, 3, 4))))).Transform.Position = new Vector3(1, 0, -13);
        _controller.UpdateNavMeshNow(fireSignal: false, complete: null);
        _game.Step();
        // The house stands across the straight line of 4 units. A path that is missing, before or
        // after, has length null, which makes the comparison false and fails the test too.
        Assert.True(navigation.PathLength(from, to) > straight + .5f);
    }

    [Fact]
    public void ObstaclesThatComeAndGoWithoutARequestAreNoticed()
    {
        var (from, to) = (new Vector3(-1, 0, -13), new Vector3(3, 0, -13));
        float? straight = _game.Loop.Navigation.PathLength(from, to);
        var house = _game.Loop.Scene.Add(new SceneObject("house", new Obstacle(Shape.Box(new Vector3(1, 3, 4))))).At(1, 0, -13);
        // Nobody asks the controller here, so the change has to be noticed within 1.5 seconds.
        _game.Wait(1.5f);
        Assert.True(_game.Loop.Navigation.PathLength(from, to) > straight + .5f);
        house.Destroy();
        _game.Wait(1.5f);
        Assert.Equal(straight, _game.Loop.Navigation.PathLength(from, to));
    }

    [Fact]
    public void EveryBuildingCanBeReached()
    {
        var buildings = _game.Loop.Scene.FindAll<BuildingView>();
        // Buildings are raised to level 1 before the update so that the mesh is built around them
        // in that state.
        foreach (var building in buildings)
            building.SetLevel(1);
        _controller.UpdateNavMeshNow(fireSignal: false, complete: null);
        _game.Step();
        // A null length means that no path exists. The names go into the assertion so that a
        // failure tells which building is cut off.
        var unreachable = buildings.Where(building => _game.Loop.Navigation.PathLength(_game.Hero, building.Transform.Position) is null);
        Assert.Empty(unreachable.Select(static building => building.Object.Name));
    }

    [Fact]
    public void RequestsInOneStepCauseOneUpdateAndOnlyTheLatestCallsBack()
    {
        for (int i = 0; i < 3; i++)
            _controller.UpdateNavMeshOnNextFrame();
        Assert.Empty(_signals);
        _game.Step(3);
        Assert.Single(_signals);

        _controller.UpdateNavMeshNow(fireSignal: true, () => _calls.Add("first"));
        // The later request replaces the callback of the first and also its wish for a signal, so
        // the count stays at the one from above.
        _controller.UpdateNavMeshNow(fireSignal: false, () => _calls.Add("second"));
        _game.Step(3);
        Assert.Equal(["second"], _calls);
        Assert.Single(_signals);
    }
}
