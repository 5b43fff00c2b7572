using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters.Weapons;

/// <summary>Names the weapon that attackers use against this object if they have it.</summary>
public sealed class OcWeaponTarget(WeaponData weaponData) : Role<OcWeaponTarget, WeaponTargetComponent>
{
    public WeaponData WeaponData => weaponData;
}

[Game(50)]
public sealed class WeaponTargetComponent : DataComponent<OcWeaponTarget>;
