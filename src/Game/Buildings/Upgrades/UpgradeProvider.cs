using System.Diagnostics.CodeAnalysis;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Buildings.Upgrades;

/// <summary>Decides whether a building can be upgraded.</summary>
public interface IUpgradeProvider
{
    /// <param name="hasNextLevel">Whether the building is built and has a next level, regardless of the requirements.</param>
    bool CanUpgrade(GameEntity entity, out bool hasNextLevel);

    bool HasNextLevel(GameEntity entity);

    /// <param name="requiredBuildingData">An unmet requirement; null if all are met.</param>
    bool CheckRequiredBuildings(GameEntity entity, [NotNullWhen(false)] out RequiredBuildingData? requiredBuildingData);
}

/// <inheritdoc cref="IUpgradeProvider"/>
public sealed class UpgradeProvider(IBuildingsProvider buildings) : IUpgradeProvider
{
    public bool CanUpgrade(GameEntity entity, out bool hasNextLevel)
    {
        hasNextLevel = entity.Building.Level > 0 && HasNextLevel(entity);
        return hasNextLevel && CheckRequiredBuildings(entity, out _);
    }

    public bool HasNextLevel(GameEntity entity)
    {
        var building = entity.Building;
        return building.Level < building.BuildingData.MaxLevel && building.UpgradeData?.HasDataForLevel(building.Level, out _) == true;
    }

    /// <summary>A requirement for a building that does not exist here counts as met. If there are several of one kind, all of them must meet it.</summary>
    public bool CheckRequiredBuildings(GameEntity entity, [NotNullWhen(false)] out RequiredBuildingData? requiredBuildingData)
    {
        var building = entity.Building;
        requiredBuildingData = null;
        if (building.UpgradeData?.ResourceLevels.GetValueOrDefault(building.Level) is not { } upgrade)
            return true;
        foreach (var other in buildings.GetAllBuildings())
        {
            var view = other.Building;
            if (view.IsEnemy)
                continue;
            requiredBuildingData = upgrade.RequiredBuildings.FirstOrDefault(required => required.BuildingId == view.BuildingData.Id
                && view.Level < Math.Max(1, required.Level));
            if (requiredBuildingData is not null)
                return false;
        }
        return true;
    }
}
