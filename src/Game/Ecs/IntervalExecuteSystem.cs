/*
 * Turns frame updates into runs at a fixed interval by adding up clock time.
 */
using Keepshore.Engine.Entities.Systems;

namespace Keepshore.Game.Ecs;

/// <summary>Runs once for each full interval of game time.</summary>
public abstract class IntervalExecuteSystem : IInitializeSystem, IUpdateSystem
{
    private float _accumulator;
    private float _interval;

    protected IntervalExecuteSystem(Clock clock, float interval)
    {
        Clock = clock;
        Interval = interval;
    }

    protected Clock Clock { get; }

    /// <summary>Time between two runs, in seconds.</summary>
    public float Interval
    {
        get => _interval;
        set
        {
            if (value <= 0)
                throw new ArgumentOutOfRangeException(nameof(value), $"[{GetType().Name}] Interval must be greater then zero");
            _interval = value;
        }
    }

    /// <summary>
    /// An override must call this, or time gathered earlier carries over.
    /// </summary>
    public virtual void Initialize() => _accumulator = 0;

    public void Update()
    {
        _accumulator += Clock.Delta;
        // Catches up after a long frame: with interval 0.5 and delta 1.2 it runs twice and keeps
        // 0.2. An interval above zero lets the loop end.
        while (_accumulator >= _interval)
        {
            _accumulator -= _interval;
            UpdateInterval();
        }
    }

    protected abstract void UpdateInterval();
}
