namespace Keepshore.Game.Characters.Attacks;

/// <summary>A reusable projectile. It reports its hit and the end of its flight; the attack that shot it does the rest.</summary>
public abstract class BulletFly : Component
{
    internal Shot Shot { get; set; } = null!;

    /// <summary>Starts the flight from the current position.</summary>
    public abstract void Init(RangeAttackSettingsDto data);

    protected void Hit(in RangeAttackSettingsDto data) => Shot.Attack.Land(this, data);

    protected void FlyComplete() => Shot.Attack.End(this);
}
