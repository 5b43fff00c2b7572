namespace Keepshore.Game.Economy;

/// <summary>What a trade tent sells at one of its levels, and how fast.</summary>
public sealed record TradeTentLevelData(string BuildingID, int BuildingLevel, IReadOnlyList<TradeTentResourceLevelData> ResourceLevelData,
    float ServiceSpeedPlayer, float ServiceSpeedBot, int MaximumQueueSize);
