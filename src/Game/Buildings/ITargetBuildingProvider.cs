using Keepshore.Game.Battle;

namespace Keepshore.Game.Buildings;

/// <summary>Lists the buildings that can be attacked. A list is good until the next question of its kind.</summary>
public interface ITargetBuildingProvider
{
    /// <summary>Those of one side that can fall.</summary>
    IReadOnlyList<OcBuildingTarget> GetEnemyTarget(bool isEnemy);

    /// <summary>Those of one side that are attacked first.</summary>
    IReadOnlyList<OcBuildingTarget> GetNearestPriorityBuildings(bool isEnemy);
}
