using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Solids;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using R3;

namespace Keepshore.Game.Inventory;

/// <summary>
/// Owns the hero's gear: what he has, what he wears and what that gives him. A list that it answers is good until the next
/// question of its kind. Copies are known by their guids, kinds of items by their ids.
/// </summary>
public interface IInventoryItemsProvider
{
    Observable<Unit> OnSetLoadedData { get; }

    /// <summary>Tells the guid of what is worn, was taken off or became better.</summary>
    Observable<string> OnEquipChange { get; }

    /// <summary>After all who wait for the change have heard of it.</summary>
    Observable<string> OnEquipChangeComplete { get; }

    Observable<string> OnDisassemble { get; }

    Observable<string> OnCreateItem { get; }

    /// <summary>Tells the id, since the copy is gone.</summary>
    Observable<string> OnRemoveItem { get; }

    /// <summary>Tells the id of what came out.</summary>
    Observable<string> OnMerge { get; }

    Observable<string> OnUpgrade { get; }

    /// <summary>Drops items that the table no longer knows.</summary>
    void ClearNullDataItems();

    IReadOnlyList<string> GetItemsId();

    int GetItemCountById(string id);

    Picture? GetIconByItemId(string id);

    void ApplyRewards(IEnumerable<KeyValuePair<string, int>>? lootItems, IEnumerable<CurrencyAmount>? rewardCurrency);

    void AddItems(IEnumerable<string> items);

    /// <summary>Saves nothing; whoever adds several asks for that once.</summary>
    void AddItem(string id, int amount);

    InventoryItemDto CreateItem(string id, bool save);

    /// <summary>Removes the copy that came last.</summary>
    void RemoveItemById(string id, bool save);

    void RemoveItemByGuid(string guid);

    ItemsScheme? GetItemData(string? id);

    IReadOnlyList<InventoryItemDto> GetAvailableItems();

    /// <summary>What could be worn in some slots.</summary>
    IReadOnlyList<InventoryItemDto> GetAvailableItemsBySlots(IReadOnlyCollection<string> slots, bool excludeEquipped);

    IReadOnlyList<InventoryItemDto> GetEquippedItems();

    /// <summary>The id and level of what is worn in each slot.</summary>
    IReadOnlyDictionary<string, object> GetEquipItemsForAnalytics();

    InventoryItemDto? GetItemByGuid(string guid);

    IReadOnlyList<InventoryItemDto> GetInventoryItemsByPredicate(Func<InventoryItemDto, bool> predicate);

    IReadOnlyList<string> GetItemsDataByPredicate(Func<ItemsScheme, bool> predicate);

    IReadOnlyList<string> GetItemsIdByType(string itemType);

    /// <summary>The first item of a family.</summary>
    ItemsScheme? GetItemSchemeByItemType(string itemType);

    InventoryItemDto? GetEquippedBySlot(string slot);

    /// <summary>The weapon that the worn item of this family's slot stands for; empty when there is none.</summary>
    string GetActualWeaponId(string defaultId);

    string? GetEquippedWeaponId();

    bool HasEquip(string guid);

    /// <summary>Puts an item on and takes off what was worn in its slot.</summary>
    void Equip(string guid);

    /// <summary>Whether the hero can do without an item that he wears. Each kind of work needs its tool.</summary>
    bool CanUnEquip(string guid);

    /// <summary>Takes off what can be taken off.</summary>
    void UnEquip(string guid);

    List<CurrencyAmount> GetPriceUpgrade(string id, int level);

    bool CanUpgrade(string guid, out bool levelCondition, out bool priceCondition);

    /// <summary>Pays for a level and gives it. Whoever raises several tells of them once with <see cref="UpgradeFireEvents"/>.</summary>
    void Upgrade(string guid, bool fireEvents);

    void UpgradeFireEvents(string guid);

    void BackUpgradeResources(string guid);

    /// <summary>All that was paid for an item's levels.</summary>
    List<CurrencyAmount>? GetBackUpgradeResources(string guid);

    /// <summary>Gives back what an item's levels cost. The item stays, at level 1.</summary>
    void Disassemble(string guid);

    /// <param name="mergeResultId">The id of the first source; its row names what comes out.</param>
    /// <returns>None when they become nothing; then they stay.</returns>
    InventoryItemDto? Merge(string mergeResultId, IReadOnlyList<string> sourceItemsGuid);

    bool HasMergeItems(IReadOnlyList<InventoryItemDto> inventoryItemDtos);

    /// <summary>Those of a list that may join another one of it.</summary>
    IReadOnlyList<InventoryItemDto> GetMergeItems(IReadOnlyList<InventoryItemDto> inventoryItemDtos);

    /// <summary>How many of a list become the same thing when they are merged.</summary>
    int GetCountByMergeResult(IReadOnlyList<InventoryItemDto> inventoryItemDtos, string mergeResult);

    /// <summary>Whether an item may join others of which the first has this row.</summary>
    bool GetMergePredicate(string targetId, ItemsScheme dataSource, int countMergeResult, bool useCountCondition);

    /// <summary>The rarest first, then by slot and level.</summary>
    List<InventoryItemDto> SortItems(IReadOnlyList<InventoryItemDto> items);

    IReadOnlyDictionary<string, StatValue> GetStatsDataById(string id);

    float GetStatValueCalculate(StatValue statValue, int level);

    /// <summary>The bonuses that an item has, or those that it would gain when it were rarer.</summary>
    IReadOnlyList<StatsBonusItem> GetStatsBonusDataById(string id, bool lockedRarity);

    IReadOnlyDictionary<string, float> GetStatsBonusDataByIdSingleItem(string id);

    /// <summary>What a percentage of a value adds: whole, and at least 1.</summary>
    float GetItemMultPercentValue(float itemValue, float bonusStat);

    /// <summary>What an item adds to a stat.</summary>
    float GetItemModificator(string statType, string equipItemId, int equipItemLevel);

    /// <summary>What the bonuses of an item make of its own value.</summary>
    float GetItemBonusItemModificator(string statType, string equipItemId, float itemValue);

    /// <summary>What an item adds to a stat with its bonuses.</summary>
    float GetInventoryItemsStatWithModificator(string statType, InventoryItemDto inventoryItemDto);

    /// <summary>The part by which an item multiplies a stat, such as 0.1.</summary>
    float GetItemBonusMultModificator(string statType, string equipItemId);

    /// <summary>The factor of all that is worn, 1 when nothing adds to it.</summary>
    float GetInventoryItemsStatModifier(string statType);

    Colour GetStatColor(Colour defaultColor, string itemType, string statData);
}
