namespace Keepshore.Game.Economy;

/// <summary>What a counter sells, and how many seconds a sale takes.</summary>
public sealed record CounterLevelData(float ServiceSpeedBot, List<TradeTentResourceLevelData> ResourceLevelData);
