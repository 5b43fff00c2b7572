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
