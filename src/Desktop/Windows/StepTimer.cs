using System.Diagnostics;
using Keepshore.Engine.Timing;

namespace Keepshore.Desktop.Windows;

/// <summary>Computes the number of steps for each frame.</summary>
internal sealed class StepTimer(bool isScripted)
{
    /// <summary>Maximum number of steps per frame. On a machine that would need more, the game runs slower.</summary>
    private const int MaxSteps = 6;

    /// <summary>Number of steps in each frame of a script, however long it takes.</summary>
    private const int ScriptedSteps = 2;

    private long _last = Stopwatch.GetTimestamp();

    /// <summary>Number of steps that are due, including a part of the next one.</summary>
    private double _due;

    public int CountSteps()
    {
        long now = Stopwatch.GetTimestamp();
        double passed = Stopwatch.GetElapsedTime(_last, now).TotalSeconds * Clock.StepsPerSecond;
        _last = now;
        if (isScripted)
            return ScriptedSteps;
        // A frame that is slightly early or late still counts as one step; otherwise movement would stutter.
        _due += Math.Abs(passed - 1) < .2 ? 1 : passed;
        int steps = Math.Min((int)_due, MaxSteps);
        _due = Math.Min(_due - steps, 1);
        return steps;
    }

    /// <summary>Skips the time since the last frame, in which the game was paused.</summary>
    public void Skip()
    {
        _last = Stopwatch.GetTimestamp();
        _due = 0;
    }
}
