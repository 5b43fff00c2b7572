using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Battle.Weapons;

/// <summary>Names the weapon that something is hit with.</summary>
public sealed class OcWeaponTarget(WeaponData weaponData) : Role<OcWeaponTarget, WeaponTargetComponent>
{
    public WeaponData WeaponData => weaponData;
}

[Game(50)]
public sealed class WeaponTargetComponent : DataComponent<OcWeaponTarget>;
