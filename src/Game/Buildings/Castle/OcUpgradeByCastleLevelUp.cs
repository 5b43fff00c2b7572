/*
 * Holds the rule by which CastleGrowth picks the buildings to upgrade at a new player level.
 */
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings.Castle;

/// <summary>Upgrades the building when the castle grows.</summary>
public sealed class OcUpgradeByCastleLevelUp : Role<OcUpgradeByCastleLevelUp, UpgradeByCastleLevelUpComponent>
{
    /// <summary>
    /// Compared for equality, and ignored when ShouldUpgradeEachLevel is set.
    /// </summary>
    public int RequiredLevel { get; init; }

    public bool ShouldUpgradeEachLevel { get; init; }
}

[Game(47)]
public sealed class UpgradeByCastleLevelUpComponent : DataComponent<OcUpgradeByCastleLevelUp>;
