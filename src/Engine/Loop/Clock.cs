namespace Keepshore.Engine.Loop;

/// <summary>All time that the game knows. It advances in steps of one sixtieth of a second.</summary>
public sealed class Clock
{
    public const int StepsPerSecond = 60;
    public const float StepLength = 1f / StepsPerSecond;

    /// <summary>Rules that count frames were set for 30 of them a second.</summary>
    private const int StepsPerFrame = 2;

    private static readonly DateTime ManualStart = new(2026, 1, 1, 12, 0, 0, DateTimeKind.Utc);

    private readonly TimeProvider? _wall;
    private double _gameSeconds;
    private TimeSpan _skipped;

    /// <param name="wall">Where <see cref="UtcNow"/> comes from; without it the date follows the steps, as tests need it.</param>
    public Clock(TimeProvider? wall = null) => _wall = wall;

    /// <summary>Timers on this provider follow <see cref="Scale"/> and stand still at 0.</summary>
    public LoopTimeProvider GameTime { get; } = new();

    /// <summary>Timers on this provider run on while game time stands still.</summary>
    public LoopTimeProvider RealTime { get; } = new();

    public LoopFrameProvider Steps { get; } = new();

    public float Scale { get; set; } = 1;

    public float Delta => StepLength * Scale;

    public float UnscaledDelta => StepLength;

    public long Step { get; private set; }

    public int Frame => (int)(Step / StepsPerFrame);

    /// <summary>Seconds of game time since the start.</summary>
    public double Time => _gameSeconds;

    /// <summary>Seconds of play since the start, whatever the scale was.</summary>
    public double Realtime => (double)Step / StepsPerSecond;

    public DateTime UtcNow => (_wall?.GetUtcNow().UtcDateTime ?? ManualStart.AddSeconds(Realtime)) + _skipped;

    /// <summary>True in one step of each <paramref name="frames"/> frames.</summary>
    public bool Every(int frames) => Step % (frames * StepsPerFrame) == 0;

    /// <summary>Moves the date on, as if the player had been away.</summary>
    public void SkipDate(TimeSpan time) => _skipped += time;

    /// <summary>Called by the loop at the start of a step.</summary>
    internal void Advance()
    {
        Step++;
        _gameSeconds += (double)Scale / StepsPerSecond;
    }

    /// <summary>Called by the loop at the step's place for timers.</summary>
    internal void RunTimers()
    {
        GameTime.AdvanceTo(_gameSeconds);
        RealTime.AdvanceTo(Realtime);
    }
}
