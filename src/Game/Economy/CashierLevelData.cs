namespace Keepshore.Game.Economy;

/// <summary>How many seconds a payment takes, and how many customers wait for it.</summary>
public readonly record struct CashierLevelData(float ServiceSpeedBot, int MaximumQueueSize);
