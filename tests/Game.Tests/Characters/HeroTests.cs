/*
 * Plays the hero through simulated input and checks how he moves, turns, collides, respawns and
 * idles. A test changes the shared input frame, advances the game by steps or seconds, and then
 * reads the hero's transform, his animator or a service. Keys stay pressed in the frame until a
 * test releases them, so the order of presses, waits and releases decides his path. xUnit creates
 * the class anew for each test case, so each case starts with a freshly arrived hero, and Dispose
 * ends that game.
 */
using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Display;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Ecs;
using Keepshore.Game.Platform;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

public sealed class HeroTests : IDisposable
{
    private readonly GameFixture _game = new();

    public HeroTests() => _game.Arrive();

    /// <summary>
    /// Looked up at each use, so after a respawn it yields the new hero. A test that needs the old
    /// one has to keep its own reference.
    /// </summary>
    private CharacterView Hero => _game.Get<ICharactersController>().PlayerMain!;
    private InputFrame Input => _game.Loop.Input.Frame;

    /// <summary>
    /// Each action runs once per step. The finger needs two steps: the first presses at x 400, and
    /// later ones find the pointer down and hold it at x 500, which makes a drag of 100 to the
    /// right.
    /// </summary>
    public static TheoryData<string, Action<InputFrame>> Devices => new()
    {
        { "keys", static input => input.SetKey(Key.D, true) },
        { "a gamepad", static input => input.PadStick = new Vector2(1, 0) },
        { "a finger", static input => input.SetPointer(0, input.IsPointerDown ? new Vector2(500, 300) : new Vector2(400, 300), true) },
    };

    [Theory]
    [MemberData(nameof(Devices))]
    public void TheHeroCanBeSteeredWith(string device, Action<InputFrame> steer)
    {
        float start = Hero.Transform.Position.X;
        for (int i = 0; i < 30; i++)
        {
            steer(Input);
            _game.Step();
        }
        Assert.True(Hero.Transform.Position.X > start + 3.5f, device);
        // Yaw 90 faces along positive X. He turns gradually, so the range leaves room for the last
        // degrees.
        Assert.InRange(Hero.Transform.Yaw, 80, 91);
        Assert.True(Hero.Animator!.IsPlaying("Run"));
    }

    /// <summary>The camera looks down, which shortens the part of the direction that leads towards it.</summary>
    [Fact]
    public void DiagonalInputMovesTheHeroAsTheCameraSeesIt()
    {
        var start = Hero.Transform.Position;
        Input.SetKey(Key.D, true);
        Input.SetKey(Key.S, true);
        _game.Wait(.3f);
        var offset = Hero.Transform.Position - start;
        // Right is positive X and towards the camera is negative Z. With a pitch of 60 degrees,
        // for example, the cosine is .5, and 2 units to the right go with 1 unit towards the
        // camera.
        Assert.Equal(offset.X * MathF.Cos(float.DegreesToRadians(Viewpoint.NormalAngles.X)), -offset.Z, .05f);
        // A hero who stood still would satisfy the equation above with zeros.
        Assert.True(offset.X > 1);
    }

    [Fact]
    public void TheHeroSoonRunsAtAConstantSpeedAndStopsAtOnce()
    {
        Input.SetKey(Key.D, true);
        float before = Hero.Transform.Yaw;
        for (int i = 0; i < 30; i++)
        {
            float step = MeasureNextStep();
            Assert.True(step > 0);
            // In the first 12 steps he only has to move. From then on each step must cover his
            // speed times the step length.
            if (i >= 12)
                Assert.Equal(Hero.SpeedMove * Clock.StepLength, step, .001f);
            // The yaw is compared with that of the step before, so he may turn by at most 15
            // degrees a step and not back.
            Assert.InRange(Hero.Transform.Yaw - before, 0, 15);
            before = Hero.Transform.Yaw;
        }
        Input.SetKey(Key.D, false);
        // The first step after the release must already cover no distance, while the animation
        // gets another .3 seconds to end.
        Assert.Equal(0, MeasureNextStep());
        _game.Wait(.3f);
        Assert.False(Hero.Animator!.IsPlaying("Run"));
    }

    [Fact]
    public void TheHeroSlidesAlongAWallAndStopsInFrontOfIt()
    {
        // In front of the castle.
        _game.WalkTo(0, -1.5f);
        Input.SetKey(Key.W, true);
        _game.Wait(.5f);
        Assert.Equal(0, MeasureNextStep());

        // W stays pressed, so the input is now diagonal. The wall stops the part that leads into
        // it, and the rest must still move him, though not faster than his normal speed.
        Input.SetKey(Key.D, true);
        for (int i = 0; i < 15; i++)
            Assert.InRange(MeasureNextStep(), .05f, Hero.SpeedMove * Clock.StepLength + .001f);
    }

    [Fact]
    public void TurningBackInsideAZoneDoesNotActivateIt()
    {
        const float Seconds = .5f;
        var (zone, stops) = (new TriggerZone(), 0);
        // The centre of the zone lies as far away as he walks in half a second. The first D ends
        // in the zone, A leads back to the start and the second D ends in the zone again.
        var place = Hero.Transform.Position + new Vector3(Hero.SpeedMove * Seconds, 0, 0);
        _game.Loop.Scene.Add(new SceneObject("Zone", new TriggerVolume(Shape.Box(new Vector3(2))), zone)).Transform.Position = place;
        zone.OnActivate.Subscribe(_ => stops++);
        foreach (var key in (ReadOnlySpan<Key>)[Key.D, Key.A, Key.D])
        {
            Input.SetKey(key, true);
            _game.Wait(Seconds);
            Input.SetKey(key, false);
        }
        // Nothing may have counted up to the last release. Standing in the zone afterwards,
        // without input, brings the one activation.
        Assert.Equal(0, stops);
        _game.StepUntil(() => stops == 1, "the stop in the zone");
    }

    [Fact]
    public void ABlockedHeroNeitherMovesNorTurns()
    {
        var (place, yaw) = (Hero.Transform.Position, Hero.Transform.Yaw);
        _game.Get<IInputProvider>().SetMoveBlocked(true);
        Input.SetKey(Key.A, true);
        _game.Wait(.5f);
        Assert.Equal((place, yaw), (Hero.Transform.Position, Hero.Transform.Yaw));

        // A is still held, so lifting the block sets him going without a new key press.
        _game.Get<IInputProvider>().SetMoveBlocked(false);
        _game.Wait(.5f);
        Assert.True(Hero.Transform.Position.X < place.X - 4);
    }

    [Fact]
    public void ARespawnedHeroStandsWhereTheOldOneWasAndReplacesHimEverywhere()
    {
        var former = Hero;
        var reborn = new List<CharacterView>();
        _game.Get<ICharactersController>().OnRespawnMainCharacter.Subscribe(reborn.Add);
        _game.WalkTo(-3, -1.5f);
        var place = Hero.Transform.Position;
        _game.Get<ICharactersController>().RespawnMainCharacter();
        _game.Wait(1);

        Assert.True(former.IsGone && Hero != former);
        // The respawn must be announced once, and the controller and the context must agree on the
        // new hero. A leftover would show up as a second player or as another entity.
        Assert.Equal([Hero], reborn);
        Assert.Equal([Hero], _game.Get<ICharactersController>().Players);
        Assert.Same(Hero.Entity, _game.Get<GameContext>().PlayerEntity);
        Assert.InRange(Vector3.Distance(place, Hero.Transform.Position), 0, .1f);
        var camera = _game.Get<CameraSystem>().Active!;
        Assert.True(Vector3.Distance(camera.Transform.Position, Hero.Transform.Position + camera.Offset) < .1f);
    }

    [Fact]
    public void ACopyInAWindowIsNotTheHero()
    {
        var (hero, root) = (Hero, _game.Loop.Scene.Add(new SceneObject("Window")));
        var copy = _game.Get<ICharactersController>().CreateCharacterMainFor3dView("Keeper", root, new Vector3(0, 50, 0))!;
        // The input is meant for the hero alone: the copy has to stay at its height of 50, outside
        // the list of players.
        Input.SetKey(Key.D, true);
        _game.Wait(.5f);
        Assert.Equal(new Vector3(0, 50, 0), copy.Transform.Position);
        Assert.False(copy.IsMainPlayer);
        Assert.Equal(Layers.Preview, copy.Object.Layer);
        Assert.Same(hero.Entity, _game.Get<GameContext>().PlayerEntity);
        Assert.Equal([hero], _game.Get<ICharactersController>().Players);
    }

    [Fact]
    public void AdvertsAreRequestedRepeatedlyWhileThePlayerIsIdle()
    {
        var adverts = _game.RecordSignals<SignalShowInterstitial>();
        const float Interval = 90;
        _game.Get<GameConfig>().GetAdConfigData().AdEventInactivityTime = Interval;
        // The countdown begins again after each input.
        Input.SetKey(Key.D, true);
        _game.Step();
        Input.SetKey(Key.D, false);
        // After 91 idle seconds there is one advert, and after 182 there are two. An advert does
        // not reset the idle time, which is why it then exceeds 180.
        _game.Wait(Interval + 1);
        Assert.Single(adverts);
        _game.Wait(Interval + 1);
        Assert.Equal("ad_interstitial_event_inactivity", adverts[1].Place);
        Assert.True(_game.Get<IInputProvider>().InactivityDelayS > 2 * Interval);

        Input.SetKey(Key.D, true);
        _game.Step();
        // A single step with a key down sets the idle time back to zero and ends the countdown.
        Assert.Equal(0, _game.Get<IInputProvider>().InactivityDelayS);
        Assert.Null(_game.Get<IInputProvider>().EventInactivityTween);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Runs one step and returns the distance that the hero moved.</summary>
    private float MeasureNextStep()
    {
        var before = Hero.Transform.Position;
        _game.Step();
        // Height is left out, so only movement across the ground counts.
        return Vector2.Distance(new(before.X, before.Z), new(Hero.Transform.Position.X, Hero.Transform.Position.Z));
    }
}
