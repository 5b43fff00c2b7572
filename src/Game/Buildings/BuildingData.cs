using System.Diagnostics.CodeAnalysis;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Newtonsoft.Json;

namespace Keepshore.Game.Buildings;

/// <summary>One type of building: the price, the requirements and the reward of its construction.</summary>
public sealed class BuildingData(string id)
{
    /// <summary>Asset folder of all building types and their upgrades.</summary>
    public const string Folder = "Game/Buildings";

    public string Id => id;

    /// <summary>Pictures of the building at each level, starting with level 1.</summary>
    public IReadOnlyList<Picture> Icons { get; init; } = [];

    public Picture? Icon => IconAt(1);
    public int MaxLevel { get; set; }

    /// <summary>Construction time in seconds; 0 means at once.</summary>
    public int BuildTime { get; set; }

    public IReadOnlyList<CurrencyAmount> PricesBuild { get; set; } = [];
    public IReadOnlyList<CurrencyAmount> AddCurrencyOnBuild { get; set; } = [];
    public IReadOnlyList<RequiredBuildingData> RequiredBuildings { get; set; } = [];

    /// <summary>Returns the picture of a level, or that of level 1 for a building that is not built yet.</summary>
    public Picture? IconAt(int level) => Icons.Count > 0 ? Icons[Math.Clamp(level, 1, Icons.Count) - 1] : null;

    public override string ToString() => id;
}

/// <summary>A building that must have reached a certain level.</summary>
public sealed class RequiredBuildingData(string buildingId, int level)
{
    public string BuildingId => buildingId;
    public int Level => level;

    /// <summary>The definition of the required building. Null unless the configuration has found it.</summary>
    [JsonIgnore]
    public BuildingData? Building { get; init; }

    public override string ToString() => $"BuildingId: {BuildingId}, Level: {Level}";
}

/// <summary>All upgrades of one type of building, by the level that they start from.</summary>
public sealed class UpgradeBuildingData(string buildingId)
{
    public string Id { get; } = buildingId + "UpgradeData";
    public Dictionary<int, UpgradeBuilding> ResourceLevels { get; } = [];

    public bool HasDataForLevel(int level, [NotNullWhen(true)] out UpgradeBuilding? data) => ResourceLevels.TryGetValue(level, out data);

    public UpgradeBuilding GetDataForLevel(int level) => ResourceLevels[level];
}

/// <summary>Finds the types of buildings and their upgrades.</summary>
public static class BuildingDataExtensions
{
    extension(GameConfig config)
    {
        public IReadOnlyDictionary<string, BuildingData> BuildingData
            => config.Once(static config => config.ById<BuildingData>(Buildings.BuildingData.Folder, static data => data.Id));

        /// <summary>Data of the levels of buildings. A key is the id of the building, followed by "UpgradeData".</summary>
        public IReadOnlyDictionary<string, UpgradeBuildingData> UpgradeBuildings
            => config.Once(static config => config.ById<UpgradeBuildingData>(Buildings.BuildingData.Folder, static data => data.Id));

        public BuildingData? GetBuildingData(string id) => config.BuildingData.GetValueOrDefault(id);

        /// <summary>Returns null if the building has only one level.</summary>
        public UpgradeBuildingData? GetUpgradeBuildingData(string buildingId) => config.UpgradeBuildings.GetValueOrDefault(buildingId + "UpgradeData");

        /// <summary>Returns a requirement with its building, which is null for an unknown id.</summary>
        public RequiredBuildingData GetRequiredBuilding(string id, int level) => new(id, level) { Building = config.GetBuildingData(id) };
    }
}

/// <summary>One upgrade of a building to its next level.</summary>
/// <param name="BuildTime">In seconds; 0 means at once.</param>
public sealed record UpgradeBuilding(int BuildTime, IReadOnlyList<CurrencyAmount> UpgradePrices, IReadOnlyList<RequiredBuildingData> RequiredBuildings);
