using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Battle;

/// <summary>Names the weapon that something is hit with.</summary>
public sealed class OcWeaponTarget(WeaponData weaponData) : ObjectComponent
{
    public WeaponData WeaponData => weaponData;

    protected override void Init()
    {
        base.Init();
        Entity.AddWeaponTarget(this);
    }
}
