using System.Numerics;
using Keepshore.Game.Ecs;
using Keepshore.Game.Inventory.Tracks;

namespace Keepshore.Game.Buildings;

/// <summary>A building stands, and the player has seen what it is.</summary>
public readonly record struct SignalBuildingBuild(BuildingView Building);

/// <summary>All that a building costs is paid.</summary>
public readonly record struct SignalBuildingBuildPrepare(BuildingView Building);

/// <summary>A building has another level, reached in play or restored from the save.</summary>
public readonly record struct SignalBuildingLevelUp(BuildingView Building, bool IsRestore);

public sealed record SignalBuildingUpgrade(BuildingView BuildingView);

public readonly record struct SignalStartBuildingUpgrade(GameEntity Entity);

public readonly record struct SignalUpgradeAvailable(GameEntity Entity, bool IsDataRestore);

public readonly record struct SignalBuildingActivate(BuildingView Building);

public readonly record struct SignalBuildingDestroyInProcess(string Guid);

public readonly record struct SignalBuildingDestroyComplete;

public readonly record struct SignalBuildingDestroyAllEnemies;

public readonly record struct SignalBuildingCastleMainDestroy(GameEntity Entity);

public readonly record struct SignalShowRequiredPlayerLevel(int RequiredLevel, Vector3 WorldPosition);

public readonly record struct SignalShowRequiredUpgradeLevel(int RequiredLevel, Vector3 WorldPosition, EUpgradeSequenceType UpgradeSequenceType);
