namespace Keepshore.Game.Ui.Widgets;

/// <summary>Counts down to a date. It reads the clock itself, so it stays correct while it is hidden.</summary>
public class UiTimerView : UiView
{
    private readonly Subject<int> _leftChanged = new();
    private Clock _clock = null!;
    private DateTime _completeDateTime;
    private int _totalTime;
    private int _lastLeftTimeSeconds = -1;
    private Action? _complete;

    /// <summary>Fires with the remaining seconds, rounded up.</summary>
    public Observable<int> LeftChanged => _leftChanged;

    public required Label textTimer { get; init; }
    public required Image imageSliderProgress { get; init; }

    public void Construct(Clock clock) => _clock = clock;

    /// <param name="totalTime">Seconds from start to end.</param>
    /// <param name="complete">Called when the time is over, at once if it already is. A hidden timer calls it only after it is shown again.</param>
    public void StartTimer(DateTime completeDateTime, int totalTime, Action complete)
    {
        _completeDateTime = completeDateTime;
        _totalTime = totalTime;
        _complete = complete;
        Count();
    }

    /// <summary>Shows a time that the caller counts.</summary>
    public void ShowLeft(double seconds, int totalTime)
    {
        _complete = null;
        Write(seconds, totalTime);
    }

    protected override void OnUpdate() => Count();

    private void Count()
    {
        if (_complete is null)
            return;
        double left = Math.Max(0, (_completeDateTime - _clock.UtcNow).TotalSeconds);
        Write(left, _totalTime);
        if (left > 0)
            return;
        // Cleared before the call, because the callback may start the timer again.
        var complete = _complete;
        _complete = null;
        complete();
    }

    private void Write(double leftSeconds, int totalTime)
    {
        imageSliderProgress.FillAmount = (float)(1 - leftSeconds / totalTime);
        int left = (int)Math.Ceiling(leftSeconds);
        if (left == _lastLeftTimeSeconds)
            return;
        _lastLeftTimeSeconds = left;
        textTimer.Text = TimeUtils.ToHmsString(left);
        _leftChanged.OnNext(left);
    }
}
