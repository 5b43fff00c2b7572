using Keepshore.Game.Economy;

namespace Keepshore.Game.Buildings.Tables;

/// <summary>One kind of building as text tells it.</summary>
public sealed class BuildingDataJson
{
    public string Id = "";
    public List<CurrencyAmount> PricesBuild = [];
    public List<CurrencyAmount> AddCurrencyOnBuild = [];
    public List<RequiredBuildingData> RequiredBuildings = [];
    public int MaxLevel;
    public int BuildTime;
}
