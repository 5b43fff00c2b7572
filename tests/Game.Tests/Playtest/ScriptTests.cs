/*
 * Checks the scripted player and the conditions it waits for on a bare stage, without the game.
 * The player advances the stage only through the callback given to it in the constructor, which
 * notes the finger and then steps the loop. Waits, presses and pushes therefore run in simulated
 * steps, and the tests can compare exact fault texts, numbers of checks and places of the finger.
 */
using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Input;
using Keepshore.Playtest.Harness;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Playtest;

public sealed class ScriptTests
{
    private readonly Stage _stage = new();

    /// <summary>Place of the finger in each step; null while it is lifted.</summary>
    private readonly List<Vector2?> _fingers = [];
    private readonly ScriptedPlayer _player;

    /// <summary>
    /// The finger is noted before the loop steps, so an entry is the input which that step gets.
    /// Only a single pointer that is down gives a place; no pointer, a lifted one or several give
    /// null.
    /// </summary>
    public ScriptTests() => _player = new ScriptedPlayer(_stage.Loop, "Hero", () =>
    {
        _fingers.Add(_stage.Loop.Input.Frame.Pointers is [{ IsDown: true } finger] ? finger.Position : null);
        _stage.Loop.Step();
    });

    [Fact]
    public void EachConditionSaysWhyItDoesNotHold()
    {
        // Slightly more than .3, to show that the comparison with .3 has a tolerance while the
        // fault text prints the exact value.
        var slider = new Slider { Value = .3000001f };
        var sign = Stage.Box("Sign", 0, 0, 10, 10);
        var window = Stage.Box("Window", 0, 0, 10, 10);
        window.Add(Stage.Box("Caption", 0, 0, 10, 10, new Label("Build")));
        window.Add(Stage.Box("Switch", 0, 0, 10, 10, new Toggle { IsOn = true }));
        window.Add(Stage.Box("Volume", 0, 0, 10, 10, slider));
        // The object exists but is inactive. So it counts as disappeared, and the label condition
        // calls it inactive instead of missing.
        window.Add(Stage.Box("Hidden", 0, 0, 10, 10)).IsActive = false;
        _stage.Canvas.Add(window);
        _stage.Canvas.Add(sign);
        var scene = _stage.Loop.Scene;
        // Each row pairs a condition with the text it must give when it does not hold; null means
        // that it holds. The condition is evaluated before its text is asked for, because the text
        // can contain the actual value found.
        foreach (var (condition, fault) in ((ICondition, string?)[])
        [
            (new ObjectAppeared(scene, "Window/Caption"), null),
            (new ObjectAppeared(scene, "Sign/Caption"), "ObjectAppeared(Sign/Caption)"),
            (new ObjectAppeared(scene, "Hidden"), "ObjectAppeared(Hidden)"),
            (new ObjectDisappeared(scene, "Hidden"), null),
            (new ObjectDisappeared(scene, "Caption"), "ObjectDisappeared(Caption)"),
            (new ObjectAppeared<Slider>(scene), null),
            (new ObjectDisappeared<Slider>(scene), "ObjectDisappeared(Slider)"),
            (new LabelTextAppeared(scene, "Caption", "Build"), null),
            (new LabelTextAppeared(scene, "Caption", "build"), "Label Caption\n text expected: build,\n actual: Build"),
            (new LabelTextAppeared(scene, "Nothing", "Build"), "Label object Nothing does not exist"),
            (new LabelTextAppeared(scene, "Hidden", "Build"), "Label object Hidden is inactive"),
            (new LabelTextAppeared(scene, "Switch", "Build"), "Label object Switch has no Text attached"),
            (new ToggleValueAppeared(scene, "Switch", true), null),
            (new ToggleValueAppeared(scene, "Switch", false), "Toggle Switch\n value expected: False,\n actual: True"),
            (new AssertSliderValue(scene, "Volume", .3f), null),
            (new AssertSliderValue(scene, "Volume", .4f), "Slider Volume\n value expected: 0.4,\n actual: 0.3000001"),
            (new ComponentAccessible<Button>(window), "The scene object Window does not have a Button component attached"),
            (new ComponentAccessible<Button>(null), "The scene object was not found"),
        ])
        {
            Assert.Equal(fault, condition.Satisfied() ? null : $"{condition}");
        }
        // Both ends of the interval belong to it. Angles are compared as directions of a full
        // turn: -345 is the same as 15 and lies within 10 to 20, while -15 is the same as 345 and
        // does not.
        foreach (var (degrees, isWithin) in ((float, bool)[])[(10, true), (20, true), (20.5f, false), (-345, true), (-15, false)])
        {
            sign.Transform.LocalAngles = new Vector3(0, 0, degrees);
            var turned = new ObjectRotationZCondition(scene, "Sign", new Interval(10, 20));
            Assert.Equal((degrees, isWithin), (degrees, turned.Satisfied()));
            Assert.Equal(!isWithin, $"{turned}".Contains("Origin: 10, End: 20"));
        }
    }

    /// <summary>
    /// The condition is checked before the first step, after each step, and once more after the time is over. Even then the wait can succeed.
    /// </summary>
    [Theory]
    [InlineData(1, 2, 122)]
    [InlineData(0, 2, 122)]
    [InlineData(1, 0, 2)]
    public void AWaitEndsInRealTime(float scale, float timeout, int checks)
    {
        // The scale must not matter: with scale 0 the game's time stands still, but the wait still
        // ends after as many checks. Two seconds at 60 steps each give 1 + 120 + 1 = 122 checks,
        // and a timeout of 0 gives 1 + 0 + 1 = 2.
        _stage.Loop.Clock.Scale = scale;
        int count = 0;
        // This would hold only at check number checks + 1, which never comes, so the count stops
        // at exactly the expected number.
        var fault = Assert.Throws<ScriptException>(() => _player.WaitUntil(() => ++count > checks, "the end", timeout));
        Assert.Equal(($"Operation timed out ({timeout}s): BoolCondition(the end)", checks), (fault.Message, count));
        count = 0;
        // Now the condition holds at the very last check, after the time is over, and the wait
        // must not throw.
        _player.WaitUntil(() => ++count == checks, "the end", timeout);
        count = 0;
        _player.WaitWhile(() => ++count < checks, "the beginning", timeout);
    }

    [Fact]
    public void APressWaitsUntilNothingCoversTheControl()
    {
        int clicks = 0;
        var button = new Button();
        button.Clicked.Subscribe(_ => clicks++);
        _stage.Canvas.Add(Stage.Box("Buy", 100, 100, 50, 50, button, new Image()));
        _player.Press(button.Object);
        Assert.Equal(1, clicks);
        var cover = _stage.Canvas.Add(Stage.Box("Cover", 0, 0, 500, 500, new Image()));
        Assert.Equal("Operation timed out (15s): Buy lies under Cover of Canvas", Assert.Throws<ScriptException>(() => _player.Press(button.Object)).Message);
        // The cover goes away after 3 seconds, well within the 15 that a press waits, so the same
        // press that failed before now succeeds. The total of two clicks also shows that the
        // failed press did not click.
        _stage.Loop.Tweens.RealDelay(3, cover.Destroy);
        _player.Press(button.Object);
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void AFingerPushesTheStickForTheGivenTime()
    {
        // Half a second is 30 steps. One more entry, null, comes from lifting the finger.
        _player.MoveEvent(EMoveDirection.Forward, .5f);
        var (centre, offset) = (_player.JoystickCenterPoint, new Vector2(0, Joystick.Radius));
        // Of 30 steps, the first one only puts the finger down.
        Assert.Equal([centre, .. Enumerable.Repeat<Vector2?>(centre + offset, 29), null], _fingers);
        _fingers.Clear();
        _player.MoveOnPlace();
        // Only the last two of the four directions, right and left, move the finger sideways.
        Assert.Equal([0, 0, 0, 0, 0, 0, 0, Joystick.Radius, Joystick.Radius, Joystick.Radius, -Joystick.Radius, -Joystick.Radius, -Joystick.Radius],
            _fingers.SkipLast(1).Select(finger => finger!.Value.X - centre.X), static (one, other) => MathF.Abs(one - other) < .01f);
        // A number outside the four directions is refused instead of leaving the stick at rest.
        Assert.Throws<ArgumentOutOfRangeException>(() => _player.MoveEvent((EMoveDirection)4, 1));
    }
}
