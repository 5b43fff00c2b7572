using Keepshore.Engine.Loop;

namespace Keepshore.Engine.Input;

/// <summary>Makes a row of presses out of something that is held.</summary>
/// <param name="every">Seconds from one press to the next, once it repeats.</param>
internal sealed class Repeat(float every)
{
    /// <summary>Seconds after which it begins.</summary>
    private const float Delay = .4f;

    private bool _isOn;
    private float _wait;

    /// <summary>Asked in each step: true when it counts as pressed. What was held before it was first asked for never repeats.</summary>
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
