using System.Numerics;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;

namespace Keepshore.Playtest.Harness;

/// <summary>
/// Plays like a person, with a finger and keys. Each call lets the game run until it is done, with or without a window.
/// </summary>
/// <param name="heroTag">Tag of the object that the stick steers.</param>
/// <param name="run">Runs one frame with a window, or one step without.</param>
public sealed partial class ScriptedPlayer(GameLoop loop, string heroTag, Action run)
{
    /// <summary>Time in which the game must respond to the player, in seconds.</summary>
    private const float ResponseTimeout = 2;

    /// <summary>Time in which a covered control must become free, in seconds.</summary>
    private const float CoverTimeout = 15;

    /// <summary>Time in which a longer event of the game must happen, in seconds.</summary>
    private const float EventTimeout = 60;

    public GameLoop Loop => loop;
    public SceneObject Hero => loop.Scene.FindTagged(heroTag) ?? throw new ScriptException("There is no hero");

    /// <summary>Lets the game run for some seconds of real time.</summary>
    public void Wait(float seconds)
    {
        double end = loop.Clock.Realtime + seconds;
        while (loop.Clock.Realtime < end)
            run();
    }

    /// <summary>Waits for a condition. It is tested once more after the time is over.</summary>
    /// <param name="timeout">In seconds of real time.</param>
    public void WaitFor(ICondition condition, float timeout = ResponseTimeout)
    {
        double start = loop.Clock.Realtime;
        while (!condition.Satisfied())
        {
            if (loop.Clock.Realtime - start > timeout)
                throw new ScriptException($"Operation timed out ({timeout}s): {condition}");
            run();
        }
    }

    /// <param name="description">Names what the player waits for, in case it does not happen in time.</param>
    public void WaitUntil(Func<bool> condition, string description, float timeout = EventTimeout)
        => WaitFor(new BoolCondition(condition, description), timeout);

    /// <inheritdoc cref="WaitUntil"/>
    public void WaitWhile(Func<bool> condition, string description, float timeout = EventTimeout) => WaitUntil(() => !condition(), description, timeout);

    /// <summary>Presses the centre of a control as soon as it is visible.</summary>
    public void Press(Func<SceneObject?> control, string description)
    {
        WaitUntil(() => control() is { IsActiveInScene: true }, description);
        Press(control()!);
    }

    /// <summary>Presses the centre of a control. While something covers it, he waits until that is gone.</summary>
    public void Press(SceneObject control)
    {
        WaitFor(new ComponentAccessible<Widget>(control));
        var widget = control.Require<Widget>();
        WaitFor(new ControlInReach(loop.Canvases, widget), CoverTimeout);
        loop.Log.Info($"{widget.GetType().Name} pressed: {control.Name}");
        Press(loop.Canvases.ToScreen(widget.Rect));
    }

    /// <summary>Touches the screen and lifts the finger again.</summary>
    public void Press(Vector2 place)
    {
        TouchForFrame(place);
        run();
        ReleaseStick();
    }
}

/// <summary>A script can't go on, or has found a fault.</summary>
public sealed class ScriptException(string message) : Exception(message);
