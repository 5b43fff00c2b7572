/*
 * Takes JSON text for one table at a time and puts it in force in the running program. Most
 * methods go through Replace, which parses the text with Read, swaps the rows into the table's own
 * field and lets the table derive its data again, going back to the old rows if that throws. The
 * data and the upgrades of buildings take another path: their records are written into building
 * definitions that already exist, found by id. Text that Read turns down is logged and leaves the
 * rows as they are.
 */
using System.Collections;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Tables;
using Keepshore.Game.Data.Config.Sheets;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Config;

/// <remarks>Tables can be replaced by a text from outside, as a whole or not at all. That lasts until the program ends.</remarks>
public sealed partial class GameConfig
{
    /// <summary>
    /// Text that looks like a date stays a string. A null member is skipped, so the field keeps its
    /// initial value, but a null row in a list still comes through, and Read checks for that.
    /// </summary>
    private static readonly JsonSerializerSettings Json = new() { DateParseHandling = DateParseHandling.None, NullValueHandling = NullValueHandling.Ignore };

    public void ApplyBuildingsFullData(string json) => Replace(json, "BuildingsFullData", ref _buildings.BuildingTable, _buildings);

    public void ApplyBuildingsData(string json)
    {
        // Of several records with one id the first counts. If Read returns null, the loop has
        // nothing to go through.
        foreach (var record in Read<List<BuildingDataJson>>(json, "BuildingsData")?.DistinctBy(static record => record.Id) ?? [])
        {
            // A record whose id has no building is passed over without a log line.
            if (GetBuildingData(record.Id) is { } building)
                ApplyBuildingData(building, record);
        }
    }

    public void ApplyBuildingsUpgradeData(string json)
    {
        foreach (var record in Read<List<BuildingUpgradeDataJsonImport>>(json, "BuildingsUpgradeData")?.DistinctBy(static record => record.Id) ?? [])
        {
            if (UpgradeBuildings.GetValueOrDefault(record.Id) is { } building)
                ApplyBuildingUpgradeData(building, record);
        }
    }

    public void ApplyMissionsData(string json)
    {
        Replace(json, "MissionsData", ref _missions.MissionsDatas, _missions);
        // Captions kept from earlier rows must not outlive them. This also runs when the text was
        // turned down, which only drops the kept ones.
        _missionCaptions = null;
    }

    public void ApplyMarketsData(string json) => Replace(json, "MarketsData", ref _markets.MarketsTableData, _markets);

    public void ApplyRwChestData(string json) => Replace(json, "RwChestData", ref _rwChests.RwChestsTableData, _rwChests);

    public void ApplyAdConfigData(string json) => Replace(json, "AdsData", ref _ads.AdConfigTableData, _ads);

    public void ApplyConfigIAPData(string json) => Replace(json, "IapData", ref _iap.ConfigIAPTableData, _iap);

    /// <summary>
    /// Here the table is this object itself, so its own ApplyData runs on the new rows.
    /// </summary>
    public void ApplyGameConfigData(string json) => Replace(json, "GameData", ref ConfigTableData, this);

    public void ApplyUiOfferData(string json) => Replace(json, "RwUiOfferData", ref _rwUiOffer.RwUiOfferTableData, _rwUiOffer);

    public void ApplyBallistaData(string json) => Replace(json, "BallistaData", ref _ballista.BallistaTableData, _ballista);

    public void ApplyLevelsConfig(string json) => Replace(json, "LevelsData", ref _levels.LevelsConfigData, _levels);

    public void ApplyIslandsData(string json) => Replace(json, "IslandsData", ref _islands.TableData, _islands);

    public void ApplyMapData(string json) => Replace(json, "MapData", ref _map.TableData, _map);

    public void ApplyCharactersData(string json) => Replace(json, "CharactersData", ref _characters.TableData, _characters);

    public void ApplyKeepsData(string json) => Replace(json, "KeepsData", ref _keeps.KeepsTableData, _keeps);

    public void ApplyHousesData(string json) => Replace(json, "HousesData", ref _houses.HousesTableData, _houses);

    public void ApplyConvertersData(string json) => Replace(json, "ConvertersData", ref _converters.ConvertersTableData, _converters);

    public void ApplyItemsData(string json) => Replace(json, "ItemsData", ref _items.TableData, _items);

    /// <summary>
    /// Shares its container with ItemsData: replacing either list applies the container again, with
    /// the other list as it stands.
    /// </summary>
    public void ApplyItemsUpgradeData(string json) => Replace(json, "ItemsUpgradeData", ref _items.TableDataItemUpgrade, _items);

    public void ApplyLootCollectionsData(string json) => Replace(json, "LootCollectionsData", ref _lootCollections.TableData, _lootCollections);

    public void ApplySkinsData(string json) => Replace(json, "SkinsData", ref _skins.TableData, _skins);

    public void ApplyUpgradeSequenceData(string json) => Replace(json, "UpgradeSequenceData", ref _upgradeSequence.TableData, _upgradeSequence);

    public void ApplyOffersData(string json) => Replace(json, "OffersData", ref _offers.Offers, _offers);

    public void ApplyDailyRewardsData(string json) => Replace(json, "DailyRewardsData", ref _dailyRewards.TableData, _dailyRewards);

    public void ApplyBuffsData(string json) => Replace(json, "BuffsData", ref _buffs.Buffs, _buffs);

    public void ApplyInteractiveObjectsData(string json) => Replace(json, "InteractiveObjectsData", ref _interactiveObjects.TableData, _interactiveObjects);

    public void ApplyRecipesData(string json) => Replace(json, "RecipesData", ref _recipes.TableData, _recipes);

    public void ApplyMarketOrdersData(string json) => Replace(json, "MarketOrdersData", ref _marketOrders.config, _marketOrders);

    public void ApplyCurrenciesData(string json) => Replace(json, "CurrenciesData", ref _currencies.TableData, _currencies);

    public void ApplyDailyMissionsData(string json)
    {
        Replace(json, "DailyMissionsData", ref _dailyMissions.TableData, _dailyMissions);
        _missionCaptions = null;
    }

    private void ApplyBuildingData(BuildingData building, BuildingDataJson record)
    {
        // All of it is read before anything changes: a record without sense leaves its building whole.
        var (prices, added, required) = (DeserializeCurrencyAmounts(record.PricesBuild), DeserializeCurrencyAmounts(record.AddCurrencyOnBuild), Bound(record.RequiredBuildings));
        // The lists are exchanged, not edited, so whoever still holds an old list sees the old
        // content.
        building.PricesBuild = prices;
        building.AddCurrencyOnBuild = added;
        building.RequiredBuildings = required;
        building.MaxLevel = record.MaxLevel;
        building.BuildTime = record.BuildTime;
    }

    private void ApplyBuildingUpgradeData(UpgradeBuildingData building, BuildingUpgradeDataJsonImport record)
    {
        // Built completely before the clearing below, so an exception while converting a step
        // leaves the present levels untouched.
        var steps = record.ResourceLevels.ToDictionary(static step => step.Key,
            step => new UpgradeBuilding(step.Value.BuildTime, DeserializeCurrencyAmounts(step.Value.UpgradePrices), Bound(step.Value.RequiredBuildings)));
        // The same dictionary is emptied and refilled, so references to it stay valid. Levels that
        // the record lacks disappear: with 1 to 3 present and only 1 and 2 in the record, 3 is
        // gone.
        building.ResourceLevels.Clear();
        foreach (var (level, step) in steps)
            building.ResourceLevels[level] = step;
    }

    /// <summary>
    /// Passes each pair of id and level through GetRequiredBuilding, and keeps number and order of
    /// the entries.
    /// </summary>
    private List<RequiredBuildingData> Bound(List<RequiredBuildingData> required) => required.ConvertAll(each => GetRequiredBuilding(each.BuildingId, each.Level));

    /// <summary>
    /// The field comes by reference because ApplyData takes no rows and has to find the new ones in
    /// the table. So the field must belong to the table passed with it.
    /// </summary>
    private void Replace<T>(string json, string name, ref T rows, DataContainerBase table) where T : class
    {
        if (Read<T>(json, name) is not { } replacement)
            return;
        var before = rows;
        rows = replacement;
        try
        {
            table.ApplyData();
        }
        catch (Exception e)
        {
            _log.Error($"[GameConfig] {name} stays as it was: {e.Message}");
            // ApplyData may have stopped halfway, so restoring the rows is not enough: the data is
            // derived from them once more. An exception from this second run reaches the caller.
            rows = before;
            table.ApplyData();
        }
    }

    /// <summary>None, with a line in the log, when the text does not read as a whole.</summary>
    private T? Read<T>(string json, string name) where T : class
    {
        // Stays the reason when nothing is thrown but the result is null or a list with a null
        // row.
        string reason = "the text is empty";
        try
        {
            // A list without rows passes: "[]" replaces the table by an empty one, while "[null]"
            // is turned down.
            if (JsonConvert.DeserializeObject<T>(json, Json) is { } rows && !(rows is IList list && list.Contains(null)))
                return rows;
        }
        catch (Exception e) when (e is JsonException or OverflowException)
        {
            // Covers malformed text, values that don't fit their field, and numbers out of range.
            // Other exceptions pass through to the caller.
            reason = e.Message;
        }
        _log.Error($"[GameConfig] {name} stays as it was: {reason}");
        return null;
    }
}
