namespace Keepshore.Game.Inventory;

/// <summary>A paid level is being learnt.</summary>
/// <param name="TotalTime">In seconds.</param>
public readonly record struct TimerStartUpgradeData(DateTime CompleteDateTime, int TotalTime, EUpgradeSequenceType UpgradeSequenceType);
