using Keepshore.Game.Ecs;

namespace Keepshore.Game.Buildings;

/// <summary>A building that the camera presents is fully paid.</summary>
public readonly record struct SignalBuildingBuildPrepare(BuildingView Building);

/// <summary>A building is in use from now on. Its construction may still be presented.</summary>
public readonly record struct SignalBuildingActivate(BuildingView Building);

/// <summary>A building is built, and the page about it, if it has one, is closed.</summary>
public readonly record struct SignalBuildingBuild(BuildingView Building);

/// <summary>A building can be upgraded now.</summary>
public readonly record struct SignalUpgradeAvailable(GameEntity Entity, bool IsDataRestore);

/// <summary>Requests an upgrade of a building by one level.</summary>
public readonly record struct SignalStartBuildingUpgrade(GameEntity Entity);

/// <summary>A building has a new level, reached in play or restored from the save.</summary>
public readonly record struct SignalBuildingLevelUp(BuildingView Building, bool IsRestore);

/// <summary>A building falls. Its loot and its ruin appear after this signal.</summary>
public readonly record struct SignalBuildingDestroyInProcess(string Guid);

/// <summary>A building has fallen. Its loot and its ruin are in place.</summary>
public readonly record struct SignalBuildingDestroyComplete;

/// <summary>The enemy's keep has fallen, which wins the battle.</summary>
public readonly record struct SignalBuildingCastleMainDestroy(GameEntity Entity);
