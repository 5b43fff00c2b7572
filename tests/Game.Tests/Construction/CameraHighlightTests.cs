/*
 * Checks the camera flights that show a building or another target while the player's control of
 * the hero is blocked. Flights are started through the highlight controller, either from its queue
 * of buildings or directly with MoveCameraToTarget, and the camera director carries them out. The
 * callbacks write words into one shared list, so a test can compare what happened and in which
 * order. WaitBuildingHighlightComplete adds the last word once flights and held unlocks are over.
 */
using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Input;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Construction;
using Keepshore.Game.Construction.Presentations;
using Keepshore.Game.Data.Config;
using Xunit;

namespace Keepshore.Game.Tests.Construction;

public sealed class CameraHighlightTests : IDisposable
{
    private readonly GameFixture _game = new();
    private readonly SceneObject _target = new("target");
    private readonly List<string> _events = [];

    public CameraHighlightTests()
    {
        _game.Arrive();
        _game.Wait(1);
        // The target stands 20 away from the hero, so the camera has a real way to go and to
        // return.
        _target.Transform.Position = _game.Hero + new Vector3(0, 0, 20);
        _game.Loop.Scene.Add(_target);
    }

    private ICameraHighlightController Highlights => _game.Get<ICameraHighlightController>();
    private CameraDirector Director => _game.Loop.Director;

    public void Dispose() => _game.Dispose();

    /// <summary>He is held as soon as the camera leaves.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ABuildingIsShownForItsWholeTimeWhateverThePlayerPresses(bool steers)
    {
        var config = _game.Get<GameConfig>();
        var (delay, stay) = (config.delayBeforeMoveToUnlock, config.delayMoveToUnlock);
        var (house, start) = (_game.Building("BuildingHouse1"), _game.Loop.Clock.Realtime);
        // The key stays down for the whole test. The hero can walk during the delay, but must be
        // held from the start of the flight.
        _game.Loop.Input.Frame.SetKey(Key.Down, steers);
        Highlights.AddInQueue(house, _ => _events.Add("shown"));
        _game.StepUntil(() => _game.Get<IInputProvider>().IsMoveBlocked, "the flight");
        Assert.Equal(delay, _game.Loop.Clock.Realtime - start, .1);
        // Measured only now, because with the key down the hero has moved since the start.
        float way = Vector3.Distance(_game.Hero, house.Entity.BuildTrigger.Data.BuildTriggerZone.Transform.Position) / Director.Speed;
        _game.StepUntil(() => _events.Count > 0, "the house");
        // The callback comes halfway through the stay, and the end follows after the rest of it
        // and the way back. With a delay of 1 s, a way of 3 s and a stay of 2 s, these moments
        // would be 1 + 3 + 1 = 5 s and 1 + 3 + 2 + 3 = 9 s.
        Assert.Equal(delay + way + stay / 2, _game.Loop.Clock.Realtime - start, .1);
        _game.StepUntil(() => Director.IsIdle, "the end");
        Assert.Equal(delay + way + stay + way, _game.Loop.Clock.Realtime - start, .1);
    }

    /// <summary>In every case the player regains the hero and the camera. The last callback runs too, unless the owner has ended the flight.</summary>
    [Theory]
    [InlineData("nothing")]
    [InlineData("target gone")]
    [InlineData("hero replaced")]
    [InlineData("camera taken")]
    [InlineData("second flight")]
    [InlineData("owner gone")]
    public void EachFlightReturnsControlToThePlayer(string action)
    {
        // Taken before the flight, because a wide one changes the field of view and has to restore
        // it.
        float normal = _game.Get<CameraSystem>().View.FieldOfView;
        var flight = Highlights.MoveCameraToTarget(_target, 2, () => _events.Add("there"), () => _events.Add("back"), isWide: true);
        // The action below hits the flight during its stay at the target, after the first callback
        // and before the last.
        _game.StepUntil(() => _events.Count > 0, "the target");
        Assert.True(_game.Get<IInputProvider>().IsMoveBlocked);
        IDisposable? token = null;
        switch (action)
        {
            case "target gone":
                _target.Destroy();
                break;
            case "hero replaced":
                _game.Get<ICharactersController>().RespawnMainCharacter();
                break;
            case "camera taken":
                // Another owner takes the camera. The hero must be free again while the token is
                // still held, not just after its release.
                token = _game.Loop.Control.Take(Controls.Camera);
                _game.Wait(.5f);
                Assert.False(_game.Get<IInputProvider>().IsMoveBlocked);
                break;
            case "second flight":
                // The new flight arrives before the callbacks of the way back run, which gives
                // "there there back back".
                Highlights.MoveCameraToTarget(_target, 1, () => _events.Add("there"), () => _events.Add("back"));
                break;
            case "owner gone":
                // Disposing of the flight is how its owner ends it, so "back" must not appear.
                flight.Dispose();
                break;
        }
        token?.Dispose();
        Highlights.WaitBuildingHighlightComplete(() => _events.Add("idle"));
        _game.StepUntil(() => _events.Contains("idle"), "the end");
        // Gives a late or repeated callback time to show up in the list, and the view time to
        // return to normal.
        _game.Wait(1.5f);

        Assert.Equal(action switch
        {
            "second flight" => "there there back back idle",
            "owner gone" => "there idle",
            _ => "there back idle",
        }, string.Join(' ', _events));
        Assert.False(_game.Get<IInputProvider>().IsMoveBlocked);
        Assert.Equal(normal, _game.Get<CameraSystem>().View.FieldOfView, .01f);
        float before = _game.Hero.X;
        // Walking proves that the hero obeys again, and the distance below that the camera follows
        // him.
        _game.WalkTo(before + 2, _game.Hero.Z);
        Assert.True(Vector3.Distance(Director.Focus.Transform.Position, _game.Hero) < .1f);
    }

    [Fact]
    public void EachBuildingIsShownOnceAndHeldUnlocksDelayCallbacks()
    {
        var (one, other) = (_game.Building("BuildingHouse1"), _game.Building("BuildingTradeTent"));
        Assert.True(Highlights.AddInQueue(one, _ => _events.Add("one")));
        // The house is already queued, so the call returns false and its callback is dropped.
        Assert.False(Highlights.AddInQueue(one, _ => _events.Add("twice")));
        Assert.True(Highlights.AddInQueue(other, _ => _events.Add("other")));
        var (first, second) = (_game.Get<IBuildingsController>().HoldUnlocks(), _game.Get<IBuildingsController>().HoldUnlocks());
        Highlights.WaitBuildingHighlightComplete(() => _events.Add("idle"));
        // Long enough for both flights. The camera is idle afterwards, yet "idle" is missing
        // because two holds are still open.
        _game.Wait(8);
        Assert.Equal("one other", string.Join(' ', _events));
        Assert.True(Director.IsIdle);
        first.Dispose();
        // A hold ends only once.
        first.Dispose();
        // If the repeated call released a second hold, "idle" would appear here although the other
        // one is still open.
        _game.Step(2);
        Assert.Equal("one other", string.Join(' ', _events));
        // The last hold ends, and the waiting callback runs within two steps.
        second.Dispose();
        _game.Step(2);
        Assert.Equal("one other idle", string.Join(' ', _events));
    }
}
