using System.Diagnostics.CodeAnalysis;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Buildings.Upgrades;

/// <summary>Says whether a building may be raised now.</summary>
public interface IUpgradeProvider
{
    /// <param name="hasNextLevel">There is a next level, whatever it asks for.</param>
    bool CanUpgrade(GameEntity entity, out bool hasNextLevel);

    bool HasNextLevel(GameEntity entity);

    /// <param name="requiredBuildingData">The first requirement that is not met.</param>
    bool CheckRequiredBuildings(GameEntity entity, [NotNullWhen(false)] out RequiredBuildingData? requiredBuildingData);
}

/// <inheritdoc cref="IUpgradeProvider"/>
public sealed class UpgradeProvider(IBuildingsProvider buildings) : IUpgradeProvider
{
    public bool CanUpgrade(GameEntity entity, out bool hasNextLevel)
    {
        hasNextLevel = entity.BuildingView.BuildingView.Level > 0 && HasNextLevel(entity);
        return hasNextLevel && CheckRequiredBuildings(entity, out _);
    }

    public bool HasNextLevel(GameEntity entity)
    {
        var building = entity.BuildingView.BuildingView;
        return building.Level < building.BuildingData.MaxLevel && building.UpgradeData?.HasDataForLevel(building.Level, out _) == true;
    }

    /// <summary>A building that does not stand in the level never blocks; of several alike all must be high enough.</summary>
    public bool CheckRequiredBuildings(GameEntity entity, [NotNullWhen(false)] out RequiredBuildingData? requiredBuildingData)
    {
        var building = entity.BuildingView.BuildingView;
        requiredBuildingData = null;
        if (building.UpgradeData?.ResourceLevels.GetValueOrDefault(building.Level) is not { } step)
            return true;
        foreach (var other in buildings.GetAllBuildings())
        {
            var view = other.BuildingView.BuildingView;
            if (view.IsEnemy)
                continue;
            requiredBuildingData = step.RequiredBuildings.FirstOrDefault(required => required.BuildingId == view.BuildingData.Id && view.Level < Math.Max(1, required.Level));
            if (requiredBuildingData is not null)
                return false;
        }
        return true;
    }
}
