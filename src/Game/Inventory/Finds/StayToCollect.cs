using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Inventory.Finds;

/// <summary>Collects objects when the hero has stayed near them for long enough. He does not fight in the meantime.</summary>
public sealed class DestroyWhenPlayerStayTimeSystem(GameContext context, Clock clock, IMainPlayerProvider characters) : IUpdateSystem
{
    private readonly Group<GameEntity> _group = context.GetGroup(
        GameMatcher.AllOf(GameMatcher.DestroyWhenPlayerStayTime).AndNoneOf(GameMatcher.Destroyed));

    private CharacterView? _busyHero;
    private IDisposable? _ban;

    public void Update()
    {
        if (characters.PlayerMain is not { } hero)
            return;
        bool isAnyNear = false;
        foreach (var entity in _group)
            isAnyNear |= Stay(entity, hero.Transform.Position);
        if (isAnyNear == (_busyHero == hero))
            return;
        _ban?.Dispose();
        (_busyHero, _ban) = isAnyNear ? (hero, hero.BanBattle()) : default;
    }

    /// <summary>Counts the hero's time near an object and collects it in the end. Returns whether he has to stay longer.</summary>
    private bool Stay(GameEntity entity, Vector3 heroPosition)
    {
        var values = entity.DestroyWhenPlayerStayTime.Values;
        bool wasNear = values.IsPlayerNearby.Value;
        // An inactive object isn't there for the player.
        if (!entity.GetObject().IsActiveInScene || Vector3.DistanceSquared(heroPosition, entity.GetPosition()) >= values.TriggerRadiusSqr)
        {
            if (wasNear)
            {
                values.IsPlayerNearby.Value = false;
                values.TimeElapsedS = 0;
            }
            return false;
        }
        if (!wasNear)
            values.IsPlayerNearby.Value = true;
        else if (values.IsElapsed)
            entity.IsDestroyed = true;
        else
            values.TimeElapsedS += clock.Delta;
        return !entity.IsDestroyed;
    }
}

[Game(62)]
public sealed class DestroyWhenPlayerStayTimeComponent : EpComponent<DestroyWhenPlayerStayTimeValues>
{
    public override string ToString() => "DestroyWhenPlayerStayTime";
}

/// <summary>How near and how long the hero has to stay to collect the object, and how long he has been there.</summary>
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
            // The timeout may be 0, and 0 / 0 isn't a number.
            _progress.Value = value > 0 ? Math.Min(1, value / timeoutS) : 0;
        }
    }

    /// <summary>Progress from 0 to 1.</summary>
    public ReadOnlyReactiveProperty<float> Progress => _progress;

    public ReactiveProperty<bool> IsPlayerNearby { get; } = new(false);

    public override void Dispose()
    {
        _progress.Dispose();
        IsPlayerNearby.Dispose();
        base.Dispose();
    }
}

/// <summary>Shows the progress of collecting an object.</summary>
public sealed class DestroyWhenPlayerStayTimeCv : GameCpView<DestroyWhenPlayerStayTimeComponent, DestroyWhenPlayerStayTimeValues>, IDisposable
{
    /// <summary>If null, nothing is shown and the callbacks are not called.</summary>
    public AProgressView? progressView;
    public Action? onPlayerNearby;
    public Action? onPlayerFar;

    private IDisposable _nearby = Disposable.Empty;
    private IDisposable _progress = Disposable.Empty;

    public void Dispose()
    {
        _nearby.Dispose();
        _progress.Dispose();
    }

    protected override void Subscribe(GameEntity entity)
    {
        _nearby = Value.IsPlayerNearby.Subscribe(OnPlayerNearbyChanged);
        _progress = Value.Progress.Subscribe(OnProgressChanged);
    }

    private void OnPlayerNearbyChanged(bool isNear)
    {
        if (progressView is null)
            return;
        progressView.SetActive(isNear);
        (isNear ? onPlayerNearby : onPlayerFar)?.Invoke();
    }

    private void OnProgressChanged(float value) => progressView?.SetProgress(value);
}
