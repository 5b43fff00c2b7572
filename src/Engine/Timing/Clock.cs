namespace Keepshore.Engine.Timing;

/// <summary>The time of the game. It advances in steps of 1/60 s.</summary>
public sealed class Clock
{
    public const int StepsPerSecond = 60;
    public const float StepLength = 1f / StepsPerSecond;

    /// <summary>Frames are counted at 30 per second, since rules that count them were balanced for that rate.</summary>
    private const int StepsPerFrame = 2;

    private static readonly DateTime ManualStart = new(2026, 1, 1, 12, 0, 0, DateTimeKind.Utc);

    private readonly TimeProvider? _wall;
    private double _gameSeconds;
    private TimeSpan _skipped;

    /// <param name="wall">Source of <see cref="UtcNow"/>; without it the date follows the steps, as tests need it.</param>
    public Clock(TimeProvider? wall = null) => _wall = wall;

    /// <summary>Timers in game time: they slow down and stop with it.</summary>
    public LoopTimeProvider GameTimers { get; } = new();

    /// <summary>Timers in real time, which never slow down or stop.</summary>
    public LoopTimeProvider RealTimers { get; } = new();

    /// <summary>Speed of the game as a share of the normal one; 0 while it is paused.</summary>
    public float Scale { get; set; } = 1;

    public float Delta => StepLength * Scale;
    public float UnscaledDelta => StepLength;
    public long Step { get; private set; }
    public int Frame => (int)(Step / StepsPerFrame);

    /// <summary>Game time since the start, in seconds.</summary>
    public double Time => _gameSeconds;

    /// <summary>Time since the start in seconds, regardless of the scale.</summary>
    public double Realtime => (double)Step / StepsPerSecond;

    public DateTime UtcNow => (_wall?.GetUtcNow().UtcDateTime ?? ManualStart.AddSeconds(Realtime)) + _skipped;

    /// <summary>True in one step of every <paramref name="frames"/> frames, for periodic work.</summary>
    public bool Every(int frames) => Step % (frames * StepsPerFrame) == 0;

    /// <summary>Moves the date forward, as if the player had been away.</summary>
    public void SkipDate(TimeSpan time) => _skipped += time;

    /// <summary>Starts a step.</summary>
    internal void Advance()
    {
        Step++;
        _gameSeconds += (double)Scale / StepsPerSecond;
    }

    internal void RunTimers()
    {
        GameTimers.AdvanceTo(_gameSeconds);
        RealTimers.AdvanceTo(Realtime);
    }
}
