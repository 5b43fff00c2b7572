using Keepshore.Game.Ecs;

namespace Keepshore.Game.Buildings;

/// <summary>All that a building costs is paid.</summary>
public readonly record struct SignalBuildingBuildPrepare(BuildingView Building);

/// <summary>A building is in use from now on.</summary>
public readonly record struct SignalBuildingActivate(BuildingView Building);

/// <summary>A building stands, and the player has seen what it is.</summary>
public readonly record struct SignalBuildingBuild(BuildingView Building);

/// <summary>A building may rise to its next level now.</summary>
public readonly record struct SignalUpgradeAvailable(GameEntity Entity, bool IsDataRestore);

/// <summary>Raises a building by a level.</summary>
public readonly record struct SignalStartBuildingUpgrade(GameEntity Entity);

/// <summary>A building has another level, reached in play or restored from the save.</summary>
public readonly record struct SignalBuildingLevelUp(BuildingView Building, bool IsRestore);

/// <summary>The player has seen the new level.</summary>
public sealed record SignalBuildingUpgrade(BuildingView BuildingView);

/// <summary>A building of the enemy begins to fall.</summary>
public readonly record struct SignalBuildingDestroyInProcess(string Guid);

/// <summary>It lies in ruins.</summary>
public readonly record struct SignalBuildingDestroyComplete;

/// <summary>None of the enemy's buildings is left.</summary>
public readonly record struct SignalBuildingDestroyAllEnemies;

/// <summary>A castle has fallen whose fall is a victory.</summary>
public readonly record struct SignalBuildingCastleMainDestroy(GameEntity Entity);
