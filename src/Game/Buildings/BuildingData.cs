using System.Diagnostics.CodeAnalysis;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Economy.Currencies;
using Newtonsoft.Json;

namespace Keepshore.Game.Buildings;

/// <summary>One kind of building: what its first construction costs, asks for and gives.</summary>
public sealed class BuildingData(string id)
{
    /// <summary>Where the assets keep all of them.</summary>
    public const string Folder = "Game/Buildings";

    public string Id => id;

    /// <summary>How it stands there at each level, from the first on.</summary>
    public IReadOnlyList<Picture> Icons { get; init; } = [];

    /// <summary>As it will stand there when it is built.</summary>
    public Picture? Icon => IconAt(1);

    public int MaxLevel { get; set; }

    /// <summary>In seconds; 0 is at once.</summary>
    public int BuildTime { get; set; }

    public IReadOnlyList<CurrencyAmount> PricesBuild { get; set; } = [];

    public IReadOnlyList<CurrencyAmount> AddCurrencyOnBuild { get; set; } = [];

    public IReadOnlyList<RequiredBuildingData> RequiredBuildings { get; set; } = [];

    /// <summary>As it stands there at a level; one that is not built yet as it will.</summary>
    public Picture? IconAt(int level) => Icons.Count > 0 ? Icons[Math.Clamp(level, 1, Icons.Count) - 1] : null;

    public override string ToString() => id;
}

/// <summary>A building that must have reached a level.</summary>
public sealed class RequiredBuildingData(string buildingId, int level)
{
    public string BuildingId => buildingId;

    public int Level => level;

    /// <summary>None when no building has that id.</summary>
    [JsonIgnore]
    public BuildingData? Building { get; init; }

    public override string ToString() => $"BuildingId: {BuildingId}, Level: {Level}";
}

/// <summary>The steps of one kind of building, each under the level it starts from.</summary>
public sealed class UpgradeBuildingData(string buildingId)
{
    public string Id { get; } = buildingId + "UpgradeData";

    public Dictionary<int, UpgradeBuilding> ResourceLevels { get; } = [];

    public bool HasDataForLevel(int level, [NotNullWhen(true)] out UpgradeBuilding? data) => ResourceLevels.TryGetValue(level, out data);

    public UpgradeBuilding GetDataForLevel(int level) => ResourceLevels[level];
}

/// <summary>One step of a building to its next level.</summary>
/// <param name="BuildTime">In seconds; 0 is at once.</param>
public sealed record UpgradeBuilding(int BuildTime, IReadOnlyList<CurrencyAmount> UpgradePrices, IReadOnlyList<RequiredBuildingData> RequiredBuildings);
