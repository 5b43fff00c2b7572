using Keepshore.Game.Buildings.Upgrades;

namespace Keepshore.Game.Buildings.Castle;

/// <summary>Answers a new level of the player: raises what grows with it, and opens what has waited for it.</summary>
public sealed class CastleGrowth(IBuildingsController buildings, IBuildingsProvider provider, IUpgradeProvider upgrades)
{
    public void Grow(int level)
    {
        foreach (var entity in provider.GetUpgradeByCastleLevelUp())
        {
            var role = entity.UpgradeByCastleLevelUp.Data;
            if ((role.ShouldUpgradeEachLevel || role.RequiredLevel == level) && upgrades.CanUpgrade(entity, out _))
                entity.BuildingView.BuildingView.Upgrade();
        }
        buildings.CheckUnlockBuildings();
    }
}
