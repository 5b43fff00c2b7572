/*
 * Checks the order of camera flights, their callbacks and the control they take from the player.
 * Show requests a flight that logs its arrival, its showing and its return in _calls; the tests
 * step the loop, disturb the flight or take the camera, and then step until the director is idle.
 * At 60 steps a second, a flight from Show waits 60 steps by default and then covers 25 m a
 * second.
 */
using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Input;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Xunit;

namespace Keepshore.Engine.Tests.Cameras;

public sealed class CameraDirectorTests
{
    private readonly GameLoop _loop = new(seed: 1);
    private readonly SceneObject _hero = new("hero");
    private readonly List<string> _calls = [];

    public CameraDirectorTests()
    {
        _loop.Scene.Add(_hero);
        _loop.Director.Hero = _hero;
        _loop.Step();
    }

    private CameraDirector Director => _loop.Director;

    [Fact]
    public void FlightsRunInTurnBeforeTheCameraReturnsToTheHero()
    {
        Show("a", 25);
        Show("b", 50);
        // These 58 steps lie within the delay of 60, so the player may still move. With 66 more it
        // is step 124: the camera has taken 60 steps to reach x = 25 and stays there.
        _loop.Step(58);
        Assert.True(_loop.Control.IsFree(Controls.Movement));
        _loop.Step(66);
        Assert.Equal(25, Director.Focus.Transform.Position.X, 0);
        Assert.False(_loop.Control.IsFree(Controls.Movement));

        // A flight that is requested while the camera returns begins after the return.
        _loop.Step(200);
        Show("c", 10);
        StepUntilIdle();

        // The returned calls wait until the camera is back at the hero, so a and b get theirs one
        // after the other, before c sets off.
        Assert.Equal("a there, a shown, b there, b shown, a returned, b returned, c there, c shown, c returned", string.Join(", ", _calls));
        AssertPlayerHasControl();
    }

    /// <summary>
    /// Step 70 is on the way to a, 125 during the stay there and 330 on the way back. A lost target
    /// or hero does not cut the callbacks short, a disposed flight gets none, and clearing the
    /// level drops both flights. If the camera is taken on the way, a ends with its callbacks,
    /// while b flies once the camera is free.
    /// </summary>
    [Theory]
    [InlineData("target gone on the way", 70, "a there, a shown, b there, b shown, a returned, b returned")]
    [InlineData("target gone during the stay", 125, "a there, a shown, b there, b shown, a returned, b returned")]
    [InlineData("hero gone", 70, "a there, a shown, b there, b shown, a returned, b returned")]
    [InlineData("flight disposed", 70, "b there, b shown, b returned")]
    [InlineData("camera taken during the delay", 10, "a there, a shown, b there, b shown, a returned, b returned")]
    [InlineData("camera taken on the way", 70, "a there, a shown, a returned, b there, b shown, b returned")]
    [InlineData("camera taken on the way back", 330, "a there, a shown, b there, b shown, a returned, b returned")]
    [InlineData("level ends", 70, "")]
    public void EveryFlightEndsAndReturnsControl(string incident, int step, string expected)
    {
        var (target, flight) = Show("a", 25);
        Show("b", 50);
        _loop.Step(step);
        IDisposable? token = null;

        switch (incident)
        {
            case "hero gone": _hero.Destroy(); break;
            case "flight disposed": flight.Dispose(); break;
            case "level ends": _loop.Scene.Level.Clear(); break;
            case var taken when taken.StartsWith("camera"): token = _loop.Control.Take(Controls.Camera); break;
            default: target.Destroy(); break;
        }
        if (token is not null)
        {
            _loop.Step(100);
            // The director has let go of its own controls, and it leaves the focus where another
            // holder of the camera puts it.
            Assert.Equal(Controls.Camera, _loop.Control.Taken);
            Director.Focus.Transform.Position = new Vector3(0, 0, 90);
            _loop.Step(100);
            Assert.Equal(90, Director.Focus.Transform.Position.Z);
            token.Dispose();
        }
        StepUntilIdle();

        Assert.Equal(expected, string.Join(", ", _calls));
        AssertPlayerHasControl();
    }

    [Theory]
    [InlineData(null, 25)]
    [InlineData(50f, 50)]
    public void AFlightMayHaveItsOwnSpeed(float? speed, float metres)
    {
        Director.Fly(new CameraFlight(_loop.Scene.Add(new SceneObject("far").At(90, 0, 0))) { Speed = speed });
        // One step starts the flight and 60 make a second; 90 m is too far to arrive in that time,
        // so the distance equals the speed.
        _loop.Step(1 + 60);
        Assert.Equal(metres, Director.Focus.Transform.Position.X, 0);
    }

    [Fact]
    public void AFlightWithoutDelayEndsTheDelayOfTheOthers()
    {
        Show("a", 25);
        _loop.Step(10);
        Assert.True(_loop.Control.IsFree(Controls.Movement));
        // The delay of a has 50 steps left, but b ends it at once; a still goes first because it
        // was requested first.
        Show("b", 50, delay: 0);
        _loop.Step();
        Assert.False(_loop.Control.IsFree(Controls.Movement));
        StepUntilIdle();
        Assert.Equal("a there, a shown, b there, b shown, a returned, b returned", string.Join(", ", _calls));
    }

    [Fact]
    public void IdleCallbacksWaitForFlightsAndMayRegisterOthers()
    {
        Director.WhenIdle(() =>
        {
            _calls.Add("first");
            Director.WhenIdle(() => _calls.Add("second"));
        });
        Assert.Empty(_calls);
        _loop.Step(2);
        Assert.Equal(["first", "second"], _calls);

        _calls.Clear();
        Show("a", 25);
        Director.WhenIdle(() => _calls.Add("idle"));
        StepUntilIdle();
        Assert.Equal(["a there", "a shown", "a returned", "idle"], _calls);
    }

    [Fact]
    public void ControlReturnsWhenNoTokenIsLeft()
    {
        var first = _loop.Control.Take(Controls.Movement | Controls.Input);
        var second = _loop.Control.Take(Controls.Movement);
        first.Dispose();
        // A second Dispose of the same token must not release the movement that the other token
        // still holds.
        first.Dispose();
        Assert.Equal(Controls.Movement, _loop.Control.Taken);
        second.Dispose();
        Assert.Equal(Controls.None, _loop.Control.Taken);
    }

    private (SceneObject Target, CameraFlight Flight) Show(string name, float x, float delay = 1)
    {
        var target = _loop.Scene.Add(new SceneObject(name));
        target.Transform.Position = new Vector3(x, 0, 0);
        return (target, Director.Fly(new CameraFlight(target)
        {
            Delay = delay,
            Arrived = () => _calls.Add($"{name} there"),
            Shown = () => _calls.Add($"{name} shown"),
            Returned = () => _calls.Add($"{name} returned"),
        }));
    }

    private void AssertPlayerHasControl()
    {
        Assert.Equal(Controls.None, _loop.Control.Taken);
        if (!_hero.IsGone)
            Assert.Equal(_hero.Transform.Position, Director.Focus.Transform.Position);
    }

    private void StepUntilIdle()
    {
        // The limit of 1500 steps, 25 s, makes a flight that never ends fail the test rather than
        // hang it. The director must then stay idle for one more step.
        for (int i = 0; i < 1500 && !Director.IsIdle; i++)
            _loop.Step();
        _loop.Step();
        Assert.True(Director.IsIdle);
    }
}
