using Keepshore.Game.Economy;

namespace Keepshore.Game.Buildings.Tables;

/// <summary>One step of a building as text tells it.</summary>
public sealed class UpgradeBuildingJson
{
    public int BuildTime;
    public List<CurrencyAmount> UpgradePrices = [];
    public List<RequiredBuildingData> RequiredBuildings = [];
}
