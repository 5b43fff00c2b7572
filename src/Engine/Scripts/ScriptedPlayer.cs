using System.Numerics;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Scripts;

/// <summary>
/// Plays as a person does, with a finger and keys, looking only at what stands in the scene. Each call lets the game run until it is
/// done, in a window or without one.
/// </summary>
/// <param name="heroTag">Whom the stick steers.</param>
/// <param name="run">One frame of a window, or one step without.</param>
public sealed partial class ScriptedPlayer(GameLoop loop, string heroTag, Action run)
{
    /// <summary>Seconds in which a window answers.</summary>
    private const float Promptly = 2;

    /// <summary>Seconds after which what opened by itself has closed again.</summary>
    private const float UntilPagesAreRead = 15;

    /// <summary>Seconds for what takes its time in the game.</summary>
    private const float Patience = 60;

    public GameLoop Loop => loop;

    public SceneObject Hero => loop.Scene.FindTagged(heroTag) ?? throw new ScriptException("There is no hero");

    /// <summary>Seconds of real time, also while the game stands still.</summary>
    public void Wait(float seconds)
    {
        double end = loop.Clock.Realtime + seconds;
        while (loop.Clock.Realtime < end)
            run();
    }

    /// <summary>What holds only once the time is over still counts.</summary>
    /// <param name="timeout">In seconds of real time.</param>
    public void WaitFor(ICondition condition, float timeout = Promptly)
    {
        double start = loop.Clock.Realtime;
        while (!condition.Satisfied())
        {
            if (loop.Clock.Realtime - start > timeout)
                throw new ScriptException($"Operation timed out ({timeout}s): {condition}");
            run();
        }
    }

    /// <param name="description">Said when it does not come in time.</param>
    public void WaitUntil(Func<bool> condition, string description, float timeout = Patience) => WaitFor(new BoolCondition(condition, description), timeout);

    /// <inheritdoc cref="WaitUntil"/>
    public void WaitWhile(Func<bool> condition, string description, float timeout = Patience) => WaitUntil(() => !condition(), description, timeout);

    /// <summary>Presses the middle of a control, as soon as it stands in the scene.</summary>
    public void Press(Func<SceneObject?> control, string description)
    {
        WaitUntil(() => control() is { IsActiveInScene: true }, description);
        Press(control()!);
    }

    /// <summary>Presses the middle of a control. While something else lies over it, he waits for that to go.</summary>
    public void Press(SceneObject control)
    {
        WaitFor(new ComponentAccessible<Widget>(control));
        var widget = control.Require<Widget>();
        WaitFor(new ControlInReach(loop.Canvases, widget), UntilPagesAreRead);
        loop.Log.Info($"{widget.GetType().Name} pressed: {control.Name}");
        Press(loop.Canvases.ToScreen(widget.Rect));
    }

    /// <summary>A finger that lands on the screen and is lifted again.</summary>
    public void Press(Vector2 place)
    {
        Drag(place);
        run();
        LetGo();
    }
}

/// <summary>What a script waited for did not come.</summary>
public sealed class ScriptException(string message) : Exception(message);
