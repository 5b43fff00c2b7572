using Keepshore.Game.Ecs;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>A building is being built until this time.</summary>
/// <param name="TotalTime">In seconds.</param>
public readonly record struct TimerStartForBuilding(DateTime CompleteDateTime, int TotalTime, GameEntity Entity);
