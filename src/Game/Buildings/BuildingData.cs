using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Economy;

namespace Keepshore.Game.Buildings;

/// <summary>One kind of building: what its first construction costs, asks for and gives.</summary>
public sealed class BuildingData(string id)
{
    /// <summary>Where the assets keep all of them.</summary>
    public const string Folder = "Game/Buildings";

    public string Id => id;

    public Picture? Icon { get; init; }

    public int MaxLevel { get; set; }

    /// <summary>In seconds; 0 is at once.</summary>
    public int BuildTime { get; set; }

    public IReadOnlyList<CurrencyAmount> PricesBuild { get; set; } = [];

    public IReadOnlyList<CurrencyAmount> AddCurrencyOnBuild { get; set; } = [];

    public IReadOnlyList<RequiredBuildingData> RequiredBuildings { get; set; } = [];

    public override string ToString() => id;
}
