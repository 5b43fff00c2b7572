using Keepshore.Game.Economy;

namespace Keepshore.Game.Buildings;

/// <summary>One step of a building to its next level.</summary>
/// <param name="BuildTime">In seconds; 0 is at once.</param>
public sealed record UpgradeBuilding(int BuildTime, IReadOnlyList<CurrencyAmount> UpgradePrices, IReadOnlyList<RequiredBuildingData> RequiredBuildings);
