using Keepshore.Engine.Timing;

namespace Keepshore.Engine.Devices;

/// <summary>Turns a button that is held into repeated presses.</summary>
/// <param name="every">Seconds between two repeated presses.</param>
internal sealed class Repeat(float every)
{
    /// <summary>Seconds until the first repetition.</summary>
    private const float Delay = .4f;

    private bool _isOn;
    private float _wait;

    /// <summary>Returns whether this step counts as a press. Call it in each step. A button that was held before the first call never repeats.</summary>
    public bool Step(bool isPressed, bool isHeld)
    {
        if (isPressed)
        {
            (_isOn, _wait) = (true, Delay);
            return true;
        }
        _isOn &= isHeld;
        if (!_isOn || (_wait -= Clock.StepLength) > 0)
            return false;
        _wait += every;
        return true;
    }
}
