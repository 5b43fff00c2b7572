using Keepshore.Game.Ecs.Views;
using R3;

namespace Keepshore.Game.Ecs.World;

/// <summary>How near and how long the hero must stay to collect the object, and how long he has.</summary>
public sealed class DestroyWhenPlayerStayTimeValues : CpViewHolder<DestroyWhenPlayerStayTimeCv>
{
    public float triggerRadius = 1.5f;
    public float timeoutS = 2;

    private readonly ReactiveProperty<float> _progress = new(0);
    private float _timeElapsedS;

    public float TriggerRadiusSqr => triggerRadius * triggerRadius;

    public bool IsElapsed => timeoutS < _timeElapsedS;

    public float TimeElapsedS
    {
        get => _timeElapsedS;
        set
        {
            _timeElapsedS = value;
            // Without a time to stay nothing is 0 of it, and anything is all of it.
            _progress.Value = value > 0 ? Math.Min(1, value / timeoutS) : 0;
        }
    }

    /// <summary>From 0 to 1.</summary>
    public ReadOnlyReactiveProperty<float> Progress => _progress;

    public ReactiveProperty<bool> IsPlayerNearby { get; } = new(false);

    public override void Dispose()
    {
        _progress.Dispose();
        IsPlayerNearby.Dispose();
        base.Dispose();
    }
}
