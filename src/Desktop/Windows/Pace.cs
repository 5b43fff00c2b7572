using System.Diagnostics;
using Keepshore.Engine.Loop;

namespace Keepshore.Desktop.Windows;

/// <summary>Tells how many steps a frame owes.</summary>
internal sealed class Pace(bool isScripted)
{
    private const int MostSteps = 6;
    private const int ScriptedSteps = 2;

    private long _last = Stopwatch.GetTimestamp();
    private double _owed;

    public int StepsOfThisFrame()
    {
        long now = Stopwatch.GetTimestamp();
        double passed = Stopwatch.GetElapsedTime(_last, now).TotalSeconds * Clock.StepsPerSecond;
        _last = now;
        if (isScripted)
            return ScriptedSteps;
        // A frame that comes a little early or late is still one step; else walking would stutter.
        _owed += Math.Abs(passed - 1) < .2 ? 1 : passed;
        int steps = Math.Min((int)_owed, MostSteps);
        _owed = Math.Min(_owed - steps, 1);
        return steps;
    }

    /// <summary>Time that passed without the game is forgotten.</summary>
    public void Skip()
    {
        _last = Stopwatch.GetTimestamp();
        _owed = 0;
    }
}
