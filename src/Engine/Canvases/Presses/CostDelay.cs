using Keepshore.Engine.Timing;

namespace Keepshore.Engine.Canvases.Presses;

/// <summary>
/// Tells when a key may cost the player something: a moment after his last press, and after he could see where the focus is, unless he has moved it there
/// himself.
/// </summary>
internal sealed class CostDelay
{
    /// <summary>Seconds after which the player has surely seen where the focus has gone by itself.</summary>
    private const float LookTime = 1;

    /// <summary>
    /// Minimum time between two presses of a player who looks at what he presses, in seconds. Short enough to buy several levels of something in a row.
    /// </summary>
    private const float PressPause = .6f;

    /// <summary>The same after a press that came too soon. It is longer, since somebody who presses in a slow rhythm doesn't look either.</summary>
    private const float RefusalPause = .8f;

    /// <summary>Maximum time from a press to the window that it opens, in seconds. One that opens by itself takes no keys for longer than that.</summary>
    private const float OpeningTime = .3f;

    private float _left;

    /// <summary>Seconds since the last window or panel opened, and since the last press that had an effect.</summary>
    private float _sinceOpening, _sincePress = float.PositiveInfinity;

    /// <summary>Whether the player has opened the last window by a key, so that he expects what it offers.</summary>
    public bool IsWindowWanted { get; private set; }

    public bool IsOver => _left <= 0;

    /// <summary>The part that is left, from 1 to 0.</summary>
    public float Share => _left / LookTime;

    public void Step()
    {
        _left = MathF.Max(_left - Clock.StepLength, 0);
        _sinceOpening += Clock.StepLength;
        _sincePress += Clock.StepLength;
    }

    /// <summary>Called when a window, or a panel that invites the player, has opened.</summary>
    public void WindowOpened() => (IsWindowWanted, _sinceOpening) = (_sincePress < OpeningTime, 0);

    /// <summary>Called when the focus has moved by itself.</summary>
    /// <param name="isStart">Whether it is where the window starts.</param>
    public void FocusMoved(bool isStart = false) => _left = isStart && IsWindowWanted ? PressPause : LookTime;

    /// <summary>Called when the player has moved the focus. If a window has just opened by itself, his key may still be meant for something else.</summary>
    public void FocusChosen(bool isInWindow) => _left = isInWindow && !IsWindowWanted ? MathF.Max(LookTime - _sinceOpening, 0) : 0;

    /// <summary>Called for each press, whatever it reaches.</summary>
    /// <param name="isTooSoon">Whether it would have cost something before the end of the delay.</param>
    public void Pressed(bool isTooSoon) => _left = MathF.Max(_left, isTooSoon ? RefusalPause : PressPause);

    /// <summary>Called when a press has an effect, which may be a window.</summary>
    public void Acted() => _sincePress = 0;
}
