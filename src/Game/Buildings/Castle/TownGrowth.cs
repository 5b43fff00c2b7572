using Keepshore.Game.Buildings.Upgrades;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings.Castle;

/// <summary>Handles a new player level: upgrades the buildings that depend on it, and unlocks those that have waited for it.</summary>
public sealed class TownGrowth(IBuildingsController buildings, IBuildingsProvider provider, IUpgradeProvider upgrades)
{
    public void Grow(int level)
    {
        foreach (var entity in provider.GetUpgradeByCastleLevelUp())
        {
            var role = entity.UpgradeByCastleLevelUp.Data;
            if ((role.ShouldUpgradeEachLevel || role.RequiredLevel == level) && upgrades.CanUpgrade(entity, out _))
                entity.Building.Upgrade();
        }
        buildings.CheckUnlockBuildings();
    }
}

/// <summary>Upgrades the building when the player reaches a certain level, or every level.</summary>
public sealed class OcUpgradeByCastleLevelUp : Role<OcUpgradeByCastleLevelUp, UpgradeByCastleLevelUpComponent>
{
    public int RequiredLevel { get; init; }
    public bool ShouldUpgradeEachLevel { get; init; }
}

[Game(47)]
public sealed class UpgradeByCastleLevelUpComponent : DataComponent<OcUpgradeByCastleLevelUp>;

/// <summary>Marks the building whose level is the player's level.</summary>
public sealed class OcBuildingCharacterLevel : Role<OcBuildingCharacterLevel, BuildingCharacterLevelComponent>;

[Game(2)]
public sealed class BuildingCharacterLevelComponent : DataComponent<OcBuildingCharacterLevel>;
