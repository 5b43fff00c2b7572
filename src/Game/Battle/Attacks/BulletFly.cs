using Keepshore.Engine.Objects;
using R3;

namespace Keepshore.Game.Battle.Attacks;

/// <summary>Something that was shot. It tells when it arrives and when nothing of it flies any more; whoever shot it does the rest.</summary>
public abstract class BulletFly : Component
{
    private readonly Subject<RangeAttackSettingsDto> _onHit = new();
    private readonly Subject<Unit> _onFlyComplete = new();

    public Observable<RangeAttackSettingsDto> OnHit => _onHit;

    public Observable<Unit> OnFlyComplete => _onFlyComplete;

    /// <summary>Sends it off from where it is.</summary>
    public abstract void Init(RangeAttackSettingsDto data);

    protected void Hit(in RangeAttackSettingsDto data) => _onHit.OnNext(data);

    protected void FlyComplete() => _onFlyComplete.OnNext(Unit.Default);
}
