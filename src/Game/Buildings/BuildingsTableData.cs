using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Buildings;

/// <summary>The table of all building levels. The definitions of the buildings take their prices, times and requirements from it.</summary>
public sealed class BuildingsTableData(GameConfig config, Log log) : DataContainerBase
{
    public const string BuildingsKey = "buildings_data";
    public const string UpgradesKey = "buildings_upgrade_data";

    [PageName("BuildingsData"), RemoteKey("buildings_full_data")]
    public List<BuildingScheme> BuildingTable = [];

    /// <summary>Changes to buildings. They come from the remote configuration only.</summary>
    [RemoteKey(BuildingsKey, IsChange = true)]
    public List<BuildingDataJson> Buildings = [];

    /// <inheritdoc cref="Buildings"/>
    [RemoteKey(UpgradesKey, IsChange = true)]
    public List<BuildingUpgradeDataJsonImport> Upgrades = [];

    public override void ApplyData()
    {
        // All records are parsed before anything changes, so that an invalid record leaves all buildings unchanged.
        Action[] changes = [.. Buildings.DistinctBy(static record => record.Id).Select(PrepareChange),
            .. Upgrades.DistinctBy(static record => record.Id).Select(PrepareChange)];
        // The rows come first, so that the records win.
        FillBuildings();
        foreach (var change in changes)
            change();
    }

    /// <summary>A building that no row describes can't be built. Without a price, it would stand there from the start.</summary>
    public override void ImportDataComplete()
    {
        foreach (var building in config.BuildingData.Values)
            building.RequiredBuildings = [config.GetRequiredBuilding("", 1)];
        FillBuildings();
    }

    /// <summary>Returns the present values of all buildings.</summary>
    public List<BuildingDataJson> ReadBuildings() => [.. config.BuildingData.Values.Select(static building => new BuildingDataJson
    {
        Id = building.Id,
        PricesBuild = [.. building.PricesBuild],
        AddCurrencyOnBuild = [.. building.AddCurrencyOnBuild],
        RequiredBuildings = [.. building.RequiredBuildings],
        MaxLevel = building.MaxLevel,
        BuildTime = building.BuildTime,
    })];

    /// <summary>Returns the present values of all upgrades of buildings.</summary>
    public List<BuildingUpgradeDataJsonImport> ReadUpgrades()
        => [.. config.UpgradeBuildings.Values.Select(static building => new BuildingUpgradeDataJsonImport
    {
        Id = building.Id,
        ResourceLevels = building.ResourceLevels.ToDictionary(static upgrade => upgrade.Key, static upgrade => new UpgradeBuildingJson
        {
            BuildTime = upgrade.Value.BuildTime,
            UpgradePrices = [.. upgrade.Value.UpgradePrices],
            RequiredBuildings = [.. upgrade.Value.RequiredBuildings],
        }),
    })];

    private void FillBuildings()
    {
        BuildingTable = [.. config.Index(BuildingTable.Where(static row => row.BuildingID.Length > 0),
            static row => $"{row.BuildingID}, level {row.BuildLV}", nameof(BuildingScheme.BuildLV)).Values];
        foreach (var levels in BuildingTable.GroupBy(static row => row.BuildingID))
        {
            if (config.GetBuildingData(levels.Key) is { } building)
                Fill(building, [.. levels]);
            else
                log.Error($"[BuildingTableData] TryParseBuildingData error not found BuildingData for id = {levels.Key}{Suggest(levels.Key)}");
        }
    }

    public bool TryGetBuildingOverrideData(string id, int level, out BuildingOverrideData data)
    {
        var row = BuildingTable.Find(row => row.BuildingID == id && row.BuildLV == level && row.OverrideDisplayName.Length > 0);
        data = row is null ? default : new BuildingOverrideData(id, row.OverrideDisplayName, row.OverrideDescription, row.OverrideDisplayLv);
        return row is not null;
    }

    public bool TryGetBuildingOverrideDescription(string id, int level, out string key)
    {
        key = BuildingTable.Find(row => row.BuildingID == id && row.BuildLV == level && row.OverrideDescription.Length > 0)?.OverrideDescription ?? "";
        return key.Length > 0;
    }

    public bool HasBuildingInfo(string id, int level) => BuildingTable.Find(row => row.BuildingID == id && row.BuildLV == level)?.ShowInfo == true;

    /// <summary>
    /// Returns the highest level number that a building displays from the given level on, or 0 if this level displays no name of its own. The
    /// search ends at the first level without such a name or with a lower number than the one before.
    /// </summary>
    public int GetMaxOverrideLevel(string id, int level)
    {
        int highest = 0;
        foreach (var row in BuildingTable.Where(row => row.BuildingID == id && row.BuildLV >= level))
        {
            if (row.OverrideDisplayName.Length == 0 || row.OverrideDisplayLv < highest)
                break;
            highest = row.OverrideDisplayLv;
        }
        return highest;
    }

    private Action PrepareChange(BuildingDataJson record)
    {
        var (prices, rewards, required) = (Resolve(record.PricesBuild), Resolve(record.AddCurrencyOnBuild), Resolve(record.RequiredBuildings));
        return () =>
        {
            if (config.GetBuildingData(record.Id) is not { } building)
                return;
            building.PricesBuild = prices ?? building.PricesBuild;
            building.AddCurrencyOnBuild = rewards ?? building.AddCurrencyOnBuild;
            building.RequiredBuildings = required ?? building.RequiredBuildings;
            building.MaxLevel = record.MaxLevel ?? building.MaxLevel;
            building.BuildTime = record.BuildTime ?? building.BuildTime;
        };
    }

    private Action PrepareChange(BuildingUpgradeDataJsonImport record)
    {
        var upgrades = record.ResourceLevels?.ToDictionary(static upgrade => upgrade.Key, upgrade => new UpgradeBuilding(
            upgrade.Value.BuildTime, Resolve(upgrade.Value.UpgradePrices) ?? [], Resolve(upgrade.Value.RequiredBuildings) ?? []));
        return () =>
        {
            if (upgrades is null || config.UpgradeBuildings.GetValueOrDefault(record.Id) is not { } definition)
                return;
            definition.ResourceLevels.Clear();
            foreach (var (level, upgrade) in upgrades)
                definition.ResourceLevels.Add(level, upgrade);
        };
    }

    private string Suggest(string id) => Suggestion.For(id, config.BuildingData.Keys);

    private List<CurrencyAmount>? Resolve(List<CurrencyAmount>? amounts) => amounts is null ? null : config.DeserializeCurrencyAmounts(amounts);

    private List<RequiredBuildingData>? Resolve(List<RequiredBuildingData>? required)
        => required?.ConvertAll(each => config.GetRequiredBuilding(each.BuildingId, each.Level));

    private void Fill(BuildingData building, List<BuildingScheme> levels)
    {
        building.MaxLevel = levels.Count;
        if (levels.Find(static row => row.BuildLV == 1) is { } construction && Prices(construction) is { } constructionPrices)
        {
            building.BuildTime = construction.BuildTime;
            building.PricesBuild = constructionPrices;
            building.RequiredBuildings = Requirements(construction);
            building.AddCurrencyOnBuild = Amounts((construction.AddCurrency1, construction.AddValue1), (construction.AddCurrency2, construction.AddValue2));
        }
        var upgradeRows = levels.Where(static row => row.BuildLV > 1).OrderBy(static row => row.BuildLV).ToList();
        if (upgradeRows.Count == 0)
            return;
        if (config.GetUpgradeBuildingData(building.Id) is not { } upgrades)
        {
            log.Error($"[BuildingTableData] TryParseUpgradeBuildingData error not found UpgradeBuildingData for id = {building.Id}; "
                + $"find for templateId = {building.Id}UpgradeData");
            return;
        }
        upgrades.ResourceLevels.Clear();
        foreach (var row in upgradeRows)
        {
            if (Prices(row) is { } prices)
                upgrades.ResourceLevels.Add(row.BuildLV - 1, new UpgradeBuilding(row.BuildTime, prices, Requirements(row)));
        }
    }

    /// <summary>Returns null if nothing is left of a price because all of it is wrong. The level is left out then, since it would be free.</summary>
    private List<CurrencyAmount>? Prices(BuildingScheme row)
    {
        (string Id, int Amount)[] pairs = [(row.PriceCurrency1, row.PriceValue1), (row.PriceCurrency2, row.PriceValue2), (row.PriceCurrency3, row.PriceValue3)];
        var prices = Amounts(pairs);
        if (prices.Exists(static price => price.Amount > 0) || Array.TrueForAll(pairs, static pair => pair is { Id: "", Amount: 0 }))
            return prices;
        config.Report(row, null, $"{row.BuildingID} can't get level {row.BuildLV}, because its price is wrong");
        return null;
    }

    /// <summary>Returns the amounts of known currencies, without negative ones.</summary>
    private List<CurrencyAmount> Amounts(params ReadOnlySpan<(string Id, int Amount)> pairs)
    {
        var amounts = new List<CurrencyAmount>(pairs.Length);
        foreach (var (id, amount) in pairs)
        {
            if (config.DeserializeCurrencyAmount(id, amount) is { Amount: >= 0 } known)
                amounts.Add(known);
        }
        return amounts;
    }

    private List<RequiredBuildingData> Requirements(BuildingScheme row)
    {
        var required = new List<RequiredBuildingData>(4);
        foreach (var (id, level) in (ReadOnlySpan<(string, int)>)[(row.ReqBuilding1, row.ReqLV1), (row.ReqBuilding2, row.ReqLV2),
            (row.ReqBuilding3, row.ReqLV3), (row.ReqBuilding4, row.ReqLV4)])
        {
            if (id.Length == 0 || level < 0)
                continue;
            if (config.GetBuildingData(id) is null)
                log.Error($"[BuildingTableData] DeserializeAndAddRequiredBuilding error not found BuildingData for id = {id}{Suggest(id)}");
            required.Add(config.GetRequiredBuilding(id, level));
        }
        return required;
    }
}

/// <summary>Finds the table.</summary>
public static class BuildingsTableDataExtensions
{
    public static BuildingsTableData GetBuildingsTableData(this GameConfig config) => config.Table<BuildingsTableData>();
}

/// <summary>One level of a building. Level 1 is its construction.</summary>
[Columns(Needed = [nameof(BuildingID), nameof(BuildLV), nameof(PriceCurrency1), nameof(PriceValue1)], Optional = [nameof(ReqBuilding3), nameof(ReqLV3),
    nameof(ReqBuilding4), nameof(ReqLV4)])]
public sealed class BuildingScheme
{
    public string BuildingID = "";
    public int BuildLV;
    public string PriceCurrency1 = "";
    public int PriceValue1;
    public string PriceCurrency2 = "";
    public int PriceValue2;
    public string PriceCurrency3 = "";
    public int PriceValue3;
    public int BuildTime;
    public string ReqBuilding1 = "";
    public int ReqLV1;
    public string ReqBuilding2 = "";
    public int ReqLV2;
    public string ReqBuilding3 = "";
    public int ReqLV3;
    public string ReqBuilding4 = "";
    public int ReqLV4;

    /// <summary>The first of two rewards for the construction.</summary>
    public string AddCurrency1 = "";
    public int AddValue1;
    public string AddCurrency2 = "";
    public int AddValue2;

    public string OverrideDisplayName = "";
    public int OverrideDisplayLv;
    public string OverrideDescription = "";
    public bool ShowInfo;
}

/// <summary>The keys of the name and the description, and the level number, that a building displays at one of its levels instead of its own.</summary>
public readonly record struct BuildingOverrideData(string Id, string DisplayName, string Description, int Level);

/// <summary>One type of building in JSON. What is missing stays as it is.</summary>
public sealed class BuildingDataJson
{
    public string Id = "";
    public List<CurrencyAmount>? PricesBuild;
    public List<CurrencyAmount>? AddCurrencyOnBuild;
    public List<RequiredBuildingData>? RequiredBuildings;
    public int? MaxLevel;
    public int? BuildTime;
}

/// <summary>All upgrades of one type of building in JSON. Levels that are missing are removed.</summary>
public sealed class BuildingUpgradeDataJsonImport
{
    public string Id = "";
    public Dictionary<int, UpgradeBuildingJson>? ResourceLevels;
}

/// <summary>One upgrade of a building in JSON. Without a time, a price or requirements, it has none.</summary>
public sealed class UpgradeBuildingJson
{
    public int BuildTime;
    public List<CurrencyAmount>? UpgradePrices;
    public List<RequiredBuildingData>? RequiredBuildings;
}
