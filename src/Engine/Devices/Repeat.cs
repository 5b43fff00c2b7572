using Keepshore.Engine.Timing;

namespace Keepshore.Engine.Devices;

/// <summary>Turns a button that is held into repeated presses.</summary>
/// <param name="interval">Seconds between two repeated presses.</param>
internal sealed class Repeat(float interval)
{
    /// <summary>Seconds from the press to its first repetition.</summary>
    private const float Delay = .4f;

    private bool _mayRepeat;
    private float _wait;

    /// <summary>Returns whether this step counts as a press. Call it in each step: only a press that it has seen repeats.</summary>
    public bool Step(bool isPressed, bool isHeld)
    {
        if (isPressed)
        {
            (_mayRepeat, _wait) = (true, Delay);
            return true;
        }
        _mayRepeat &= isHeld;
        if (!_mayRepeat || (_wait -= Clock.StepLength) > 0)
            return false;
        _wait += interval;
        return true;
    }
}
