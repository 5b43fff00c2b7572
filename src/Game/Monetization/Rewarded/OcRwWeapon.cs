using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>Lends the hero a better weapon and more strength for one island.</summary>
/// <param name="weaponId">Id of a weapon that the hero can hold.</param>
public sealed class OcRwWeapon(string weaponId) : Role<OcRwWeapon, RwWeaponComponent>
{
    private GameConfig _config = null!;

    public required TriggerZone ActivateTriggerZone { get; init; }
    public float attackIncrementPercent { get; init; } = 50;
    public float healthIncrementPercent { get; init; } = 100;
    public WeaponData WeaponData => _config.GetWeaponData(weaponId) ?? throw new InvalidOperationException($"There is no weapon {weaponId}");

    /// <summary>Whether the weapon was taken on this island.</summary>
    public bool HasReward { get; set; }

    public void Construct(GameConfig config) => _config = config;
}

[Game(38)]
public sealed class RwWeaponComponent : DataComponent<OcRwWeapon>;
