using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Characters.Gear;

/// <summary>
/// Owns the hero's gear: the items that he has, the ones that he wears, and what they add to his stats. Each item of his has a guid,
/// which events emit unless noted otherwise; its id is that of its row in the table. A returned list is valid until the next call of the
/// same method.
/// </summary>
public interface IInventoryItemsProvider
{
    /// <summary>
    /// Emits the guid of an item that was put on, taken off without a replacement or upgraded, or of a worn one that was disassembled or removed.
    /// </summary>
    Observable<string> OnEquipChange { get; }

    /// <summary>Emits the same guid after all subscribers of <see cref="OnEquipChange"/> were called.</summary>
    Observable<string> OnEquipChangeComplete { get; }

    Observable<string> OnDisassemble { get; }

    Observable<string> OnCreateItem { get; }

    /// <summary>Emits the id, because the item itself no longer exists.</summary>
    Observable<string> OnRemoveItem { get; }

    /// <summary>Emits the id of the result.</summary>
    Observable<string> OnMerge { get; }

    Observable<string> OnUpgrade { get; }

    /// <summary>Returns the ids of all items in the table.</summary>
    IReadOnlyList<string> GetItemsId();

    /// <summary>Returns how many items with this id the hero has.</summary>
    int GetItemCountById(string id);

    Picture? GetIconByItemId(string id);

    void ApplyRewards(IEnumerable<KeyValuePair<string, int>>? lootItems, IEnumerable<CurrencyAmount>? rewardCurrency);

    void AddItems(IEnumerable<string> items);

    /// <summary>
    /// Adds several items with the same id, and puts one on if it is better than the worn one. It doesn't save, so that the caller can do so once for all
    /// additions.
    /// </summary>
    void AddItem(string id, int amount);

    InventoryItemDto CreateItem(string id, bool save);

    /// <summary>Removes one item with this id.</summary>
    void RemoveItemById(string id, bool save);

    ItemsScheme? GetItemData(string? id);

    /// <summary>Returns all items that the hero has.</summary>
    IReadOnlyList<InventoryItemDto> GetAvailableItems();

    /// <summary>Returns the hero's items for these slots.</summary>
    IReadOnlyList<InventoryItemDto> GetAvailableItemsBySlots(IReadOnlyCollection<string> slots, bool excludeEquipped);

    IReadOnlyList<InventoryItemDto> GetEquippedItems();

    /// <summary>Returns the worn items by slot, each as a text with its id and level.</summary>
    IReadOnlyDictionary<string, object> GetEquipItemsForAnalytics();

    InventoryItemDto? GetItemByGuid(string guid);

    IReadOnlyList<InventoryItemDto> GetInventoryItemsByPredicate(Func<InventoryItemDto, bool> predicate);

    /// <summary>Returns the table's first item of a family.</summary>
    ItemsScheme? GetItemSchemeByItemType(string itemType);

    InventoryItemDto? GetEquippedBySlot(string slot);

    /// <summary>
    /// Returns the id of the weapon that replaces a default one: the <see cref="ItemsScheme.WeaponVariant"/> of the item worn in its slot. Empty when
    /// there is none.
    /// </summary>
    /// <param name="defaultId">The id of the default weapon, which is also the name of its family of items.</param>
    string GetActualWeaponId(string defaultId);

    string? GetEquippedWeaponId();

    /// <summary>Puts an item on, and takes off the one that was worn in its slot.</summary>
    void Equip(string guid);

    /// <summary>Puts an item on if its main stat is higher than that of the item worn in its slot.</summary>
    void EquipIfBetter(string guid);

    /// <summary>Whether a worn item may be taken off. Tools may not, because each kind of work needs its tool.</summary>
    bool CanUnEquip(string guid);

    /// <summary>Takes an item off if that is allowed.</summary>
    void UnEquip(string guid);

    /// <summary>Returns the price of raising an item from this level to the next.</summary>
    List<CurrencyAmount> GetPriceUpgrade(string id, int level);

    /// <summary>Returns the price of as many levels as the player can pay for, or of the next one if he can't pay for any.</summary>
    /// <param name="level">The level that the item then has.</param>
    List<CurrencyAmount> GetPriceUpgradeMax(string guid, out int level);

    bool CanUpgrade(string guid, out bool levelCondition, out bool priceCondition);

    /// <summary>Pays for one more level and adds it. To raise several levels, pass false and call <see cref="UpgradeFireEvents"/> once at the end.</summary>
    void Upgrade(string guid, bool fireEvents);

    void UpgradeFireEvents(string guid);

    /// <summary>Returns the sum of the prices paid for an item's levels, or null if the hero doesn't have the item.</summary>
    List<CurrencyAmount>? GetBackUpgradeResources(string guid);

    /// <summary>Pays back the price of an item's levels. The item stays, at level 1.</summary>
    void Disassemble(string guid);

    /// <summary>Makes a better item of several. The hero wears it if he wore a source, or if it is better than what he wears.</summary>
    /// <param name="mergeResultId">The id of the first source; its row names the result.</param>
    /// <returns>Null when the table has no result; the sources then stay.</returns>
    InventoryItemDto? Merge(string mergeResultId, IReadOnlyList<string> sourceItemsGuid);

    bool HasMergeItems(IReadOnlyList<InventoryItemDto> inventoryItemDtos);

    /// <summary>Returns the items of a list that can be merged with another one in it.</summary>
    IReadOnlyList<InventoryItemDto> GetMergeItems(IReadOnlyList<InventoryItemDto> inventoryItemDtos);

    /// <summary>Whether an item fits to another one, which has this row of the table, for a merge.</summary>
    bool GetMergePredicate(string targetId, ItemsScheme dataSource);

    /// <summary>Returns the items sorted by rarity from the highest down, then by slot, then by level from the highest down.</summary>
    List<InventoryItemDto> SortItems(IReadOnlyList<InventoryItemDto> items);

    IReadOnlyDictionary<string, StatValue> GetStatsDataById(string id);

    /// <summary>Returns the bonuses that an item has, or those that it would gain at higher rarities.</summary>
    IReadOnlyList<StatsBonusItem> GetStatsBonusDataById(string id, bool lockedRarity);

    /// <summary>Returns the given percentage of a value, rounded up to a whole number and at least 1.</summary>
    float GetItemMultPercentValue(float itemValue, float bonusStat);

    /// <summary>Returns what an item adds to a stat at a level, without bonuses.</summary>
    float GetItemModificator(string statType, string equipItemId, int equipItemLevel);

    /// <summary>Returns what an item adds to a stat, including its bonuses to its own value.</summary>
    float GetInventoryItemsStatWithModificator(string statType, InventoryItemDto inventoryItemDto);

    /// <summary>Returns the factor by which all worn gear multiplies a stat; 1 when there is no bonus.</summary>
    float GetInventoryItemsStatModifier(string statType);
}
