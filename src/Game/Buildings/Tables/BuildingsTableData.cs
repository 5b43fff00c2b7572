/*
 * Spreads the imported rows over the building definitions that the config already holds, and
 * answers what a level shows. ImportDataComplete groups the rows by building, and Complete writes
 * the construction and the later steps into BuildingData and UpgradeBuildingData, so both must be
 * in the config before. An id that the config doesn't know is logged and its rows change no
 * definition. The lookups copy nothing: they search BuildingTable by id and level at each call.
 */
using Keepshore.Engine.Logging;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Economy;

namespace Keepshore.Game.Buildings.Tables;

/// <summary>The levels of all buildings. They complete the buildings' definitions; what a level shows is read here.</summary>
public sealed class BuildingsTableData(GameConfig config, Log log) : DataContainerBase
{
    [PageName("BuildingsData")]
    public List<BuildingScheme> BuildingTable = [];

    public override void ImportDataComplete()
    {
        // Removes them from the table itself, so the lookups below don't meet them either.
        BuildingTable.RemoveAll(static row => row.BuildingID.Length == 0);
        foreach (var levels in BuildingTable.GroupBy(static row => row.BuildingID))
        {
            if (config.GetBuildingData(levels.Key) is { } building)
                Complete(building, [.. levels]);
            else
                log.Error($"[BuildingTableData] TryParseBuildingData error not found BuildingData for id = {levels.Key}");
        }
    }

    public bool TryGetBuildingOverrideData(string id, int level, out BuildingOverrideData data)
    {
        // The first row with a name wins. Without one, data is default and its strings are null,
        // so callers must check the result first.
        var row = BuildingTable.Find(row => row.BuildingID == id && row.BuildLV == level && row.OverrideDisplayName.Length > 0);
        data = row is null ? default : new BuildingOverrideData(id, row.OverrideDisplayName, row.OverrideDescription, row.OverrideDisplayLv);
        return row is not null;
    }

    public bool TryGetBuildingOverrideDescription(string id, int level, out string description)
    {
        // Needs no display name: a row with only a description is found here but not by
        // TryGetBuildingOverrideData.
        description = BuildingTable.Find(row => row.BuildingID == id && row.BuildLV == level && row.OverrideDescription.Length > 0)?.OverrideDescription ?? "";
        return description.Length > 0;
    }

    /// <summary>
    /// A level without a row counts as having no page.
    /// </summary>
    public bool HasBuildingInfo(string id, int level) => BuildingTable.Find(row => row.BuildingID == id && row.BuildLV == level)?.ShowInfo == true;

    /// <summary>The highest shown level from this one on, as long as shown levels rise.</summary>
    public int GetMaxOverrideLevel(string id, int level)
    {
        int highest = 0;
        // Goes through the rows in table order, unsorted, so a building's rows must stand in
        // rising order. Shown levels 1, 2, 2, 1 give 2: the repeat is accepted, the fall ends the
        // search. If the first row has no display name, the result is 0.
        foreach (var row in BuildingTable.Where(row => row.BuildingID == id && row.BuildLV >= level))
        {
            if (row.OverrideDisplayName.Length == 0 || row.OverrideDisplayLv < highest)
                break;
            highest = row.OverrideDisplayLv;
        }
        return highest;
    }

    private void Complete(BuildingData building, List<BuildingScheme> levels)
    {
        // Counts rows rather than reading BuildLV, so it is the highest level only if the rows run
        // from 1 without gaps or repeats.
        building.MaxLevel = levels.Count;
        if (levels.Find(static row => row.BuildLV == 1) is { } construction)
        {
            building.BuildTime = construction.BuildTime;
            building.PricesBuild = Prices(construction);
            building.RequiredBuildings = Requirements(construction);
            building.AddCurrencyOnBuild = Amounts((construction.AddCurrency1, construction.AddValue1), (construction.AddCurrency2, construction.AddValue2));
        }
        var steps = levels.Where(static row => row.BuildLV > 1).OrderBy(static row => row.BuildLV).ToList();
        if (steps.Count == 0)
            return;
        if (config.GetUpgradeBuildingData(building.Id) is not { } upgrade)
        {
            log.Error($"[BuildingTableData] TryParseUpgradeBuildingData error not found UpgradeBuildingData for id = {building.Id}");
            return;
        }
        // Without this, a second import would throw in Add, because the keys are already there.
        // Two rows with the same BuildLV above 1 still throw.
        upgrade.ResourceLevels.Clear();
        // Each step is stored under the level it starts from, since upgrades are looked up by the
        // current level: BuildLV 2 goes under key 1.
        foreach (var row in steps)
            upgrade.ResourceLevels.Add(row.BuildLV - 1, new UpgradeBuilding(row.BuildTime, Prices(row), Requirements(row)));
    }

    private List<CurrencyAmount> Prices(BuildingScheme row)
        => Amounts((row.PriceCurrency1, row.PriceValue1), (row.PriceCurrency2, row.PriceValue2), (row.PriceCurrency3, row.PriceValue3));

    private List<CurrencyAmount> Amounts(params ReadOnlySpan<(string Id, int Amount)> pairs)
    {
        var amounts = new List<CurrencyAmount>(pairs.Length);
        foreach (var (id, amount) in pairs)
            config.DeserializeAndAddCurrencyAmount(id, amount, amounts);
        return amounts;
    }

    private List<RequiredBuildingData> Requirements(BuildingScheme row)
    {
        var required = new List<RequiredBuildingData>(4);
        foreach (var (id, level) in (ReadOnlySpan<(string, int)>)[(row.ReqBuilding1, row.ReqLV1), (row.ReqBuilding2, row.ReqLV2), (row.ReqBuilding3, row.ReqLV3), (row.ReqBuilding4, row.ReqLV4)])
        {
            // Level 0 is kept. UpgradeProvider reads it as 1, while
            // UnlockBuildingByRequiredBuildingRule is content if the building is in its list at
            // any level.
            if (id.Length == 0 || level < 0)
                continue;
            // An unknown id is logged, yet the requirement is still added.
            if (config.GetBuildingData(id) is null)
                log.Error($"[BuildingTableData] DeserializeAndAddRequiredBuilding error not found BuildingData for id = {id}");
            required.Add(config.GetRequiredBuilding(id, level));
        }
        return required;
    }
}
