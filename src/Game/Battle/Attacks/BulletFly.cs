using Keepshore.Engine.Objects;

namespace Keepshore.Game.Battle.Attacks;

/// <summary>Something that was shot. It says when it arrives and when nothing of it flies any more; whoever shot it does the rest. Later it flies again.</summary>
public abstract class BulletFly : Component
{
    /// <summary>To which it belongs, while it flies.</summary>
    internal Shot Shot { get; set; } = null!;

    /// <summary>Sends it off from where it is.</summary>
    public abstract void Init(RangeAttackSettingsDto data);

    protected void Hit(in RangeAttackSettingsDto data) => Shot.Weapon.Land(this, data);

    protected void FlyComplete() => Shot.Weapon.End(this);
}
