using Keepshore.Game.Ecs;

namespace Keepshore.Game.Buildings;

/// <summary>The price of a building is fully paid.</summary>
public readonly record struct SignalBuildingBuildPrepare(BuildingView Building);

/// <summary>A building is in use from now on. Its construction may still be presented.</summary>
public readonly record struct SignalBuildingActivate(BuildingView Building);

/// <summary>A building is built, and the player has read what it does.</summary>
public readonly record struct SignalBuildingBuild(BuildingView Building);

/// <summary>A building can be upgraded now.</summary>
public readonly record struct SignalUpgradeAvailable(GameEntity Entity, bool IsDataRestore);

/// <summary>Requests an upgrade of a building by one level.</summary>
public readonly record struct SignalStartBuildingUpgrade(GameEntity Entity);

/// <summary>A building has a new level, reached in play or restored from the save.</summary>
public readonly record struct SignalBuildingLevelUp(BuildingView Building, bool IsRestore);

/// <summary>The new level of a building has been shown to the player.</summary>
public sealed record SignalBuildingUpgrade(BuildingView BuildingView);

/// <summary>An enemy building starts to collapse.</summary>
public readonly record struct SignalBuildingDestroyInProcess(string Guid);

/// <summary>An enemy building has collapsed.</summary>
public readonly record struct SignalBuildingDestroyComplete;

/// <summary>No enemy building is left.</summary>
public readonly record struct SignalBuildingDestroyAllEnemies;

/// <summary>A castle whose fall means victory has been destroyed.</summary>
public readonly record struct SignalBuildingCastleMainDestroy(GameEntity Entity);
