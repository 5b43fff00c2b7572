using System.Diagnostics.CodeAnalysis;
using Keepshore.Game.Buildings;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Construction.Upgrades;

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

    public bool CheckRequiredBuildings(GameEntity entity, [NotNullWhen(false)] out RequiredBuildingData? requiredBuildingData)
    {
        var building = entity.Building;
        requiredBuildingData = building.UpgradeData?.ResourceLevels.GetValueOrDefault(building.Level) is { } upgrade
            ? buildings.FindMissing(upgrade.RequiredBuildings) : null;
        return requiredBuildingData is null;
    }
}
