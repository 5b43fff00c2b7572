/*
 * Raises items level by level, pays levels back and merges several items into one. SumPrices adds
 * up the steps for both the preview of an upgrade and the refund, so a refund follows the table as
 * it is now. Upgrade can leave its events to UpgradeFireEvents, which lets a caller buy several
 * levels with one report. HasMergeItems, GetMergeItems and GetMergePredicate only tell which items
 * fit together; Merge acts on the sources that it is given.
 */
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Analytics;

namespace Keepshore.Game.Characters.Gear;

/// <remarks>Items gain levels, and several items can be merged into a rarer one.</remarks>
public sealed partial class InventoryItemsProvider
{
    public List<CurrencyAmount> GetPriceUpgrade(string id, int level) => Catalogue.PriceUpgrade(id, level);

    public List<CurrencyAmount> GetPriceUpgradeMax(string guid, out int level)
    {
        var item = _items[guid];
        int highest = GetItemData(item.Id)!.UpgradeMaxLv;
        level = item.Level + 1;
        // Each round tests the whole price from the item's present level. From level 3, with money
        // for two steps, level goes from 4 to 5, the test for 6 fails, and the prices of levels 3
        // and 4 are returned.
        while (level < highest && currency.HasCurrency(SumPrices(item.Id!, item.Level, level + 1)))
            level++;
        return SumPrices(item.Id!, item.Level, level);
    }

    public bool CanUpgrade(string guid, out bool levelCondition, out bool priceCondition)
    {
        var item = _items[guid];
        levelCondition = item.Level < GetItemData(item.Id)!.UpgradeMaxLv;
        priceCondition = currency.HasCurrency(GetPriceUpgrade(item.Id!, item.Level));
        return levelCondition && priceCondition;
    }

    public void Upgrade(string guid, bool fireEvents)
    {
        var item = _items[guid];
        // The price depends on the present level, so it is spent before the level rises. Without
        // fireEvents no save is requested until UpgradeFireEvents runs.
        currency.SpendCurrencies(GetPriceUpgrade(item.Id!, item.Level), playSound: false);
        item.Level++;
        signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundUpgrade));
        if (fireEvents)
            UpgradeFireEvents(guid);
    }

    public void UpgradeFireEvents(string guid)
    {
        var item = _items[guid];
        signals.SendAnalytics("equip_item_upgrade", ("item_id", item.Id!), ("rank", $"{item.Level}"));
        FireEquipChange(guid);
        _onUpgrade.OnNext(guid);
    }

    public List<CurrencyAmount>? GetBackUpgradeResources(string guid)
    {
        if (GetItemByGuid(guid) is not { } item)
        {
            log.Error($"[{nameof(InventoryItemsProvider)}] BackUpgradeResources error itemDto not found for guid = {guid}");
            return null;
        }
        // An item at level 4 has paid the prices of levels 1, 2 and 3. Level 1 needs its own case,
        // because SumPrices includes the first step even when both levels are equal.
        return item.Level > 1 ? SumPrices(item.Id!, 1, item.Level) : [];
    }

    public void Disassemble(string guid)
    {
        // The refund is worked out from the level, so it must come before the reset to 1.
        PayBack(guid);
        var item = _items[guid];
        item.Level = 1;
        signals.Fire(new SignalSaveGame());
        Report("equip_item_disassemble", item.Id!);
        _onDisassemble.OnNext(guid);
        // A worn item may now add less to the hero's stats.
        if (item.IsEquip)
            FireEquipChange(guid);
    }

    public InventoryItemDto? Merge(string mergeResultId, IReadOnlyList<string> sourceItemsGuid)
    {
        string resultId = GetItemData(mergeResultId)?.MergeResult ?? "";
        if (GetItemData(resultId) is null)
        {
            log.Error($"[{nameof(InventoryItemsProvider)}] Merge error: {mergeResultId} has no merge result");
            return null;
        }
        // The sources are all looked up before any is removed, so an unknown guid throws while the
        // inventory is still whole.
        InventoryItemDto[] sources = [.. sourceItemsGuid.Select(guid => _items[guid])];
        bool isWorn = sources.Any(static source => source.IsEquip);
        foreach (var source in sources)
        {
            // PayBack finds the item by its guid, so it has to run before Remove.
            PayBack(source.Guid!);
            Remove(source, save: false);
        }
        var result = CreateItem(resultId, save: true);
        // Equip doesn't compare stats, so the result of a worn source goes on even if its slot
        // holds something stronger.
        if (isWorn)
            Equip(result.Guid!);
        else
            EquipIfBetter(result.Guid!);
        Report("equip_merge", resultId);
        _onMerge.OnNext(resultId);
        return result;
    }

    public bool HasMergeItems(IReadOnlyList<InventoryItemDto> inventoryItemDtos)
        => inventoryItemDtos.Any(source => FindMerge(source, inventoryItemDtos).Any());

    public IReadOnlyList<InventoryItemDto> GetMergeItems(IReadOnlyList<InventoryItemDto> inventoryItemDtos)
    {
        // Of two matching items each yields the other. The set drops repeats, and the last step
        // restores the order of the given list.
        var partners = inventoryItemDtos.SelectMany(source => FindMerge(source, inventoryItemDtos).Where(target => target != source)).ToHashSet();
        return [.. inventoryItemDtos.Where(partners.Contains)];
    }

    public bool GetMergePredicate(string targetId, ItemsScheme dataSource)
    {
        if (GetItemData(targetId) is not { } target || target.Rarity != dataSource.Rarity)
            return false;
        // Only the rule in dataSource's row counts, so swapping the two items can change the
        // answer. An unknown rule allows no merge.
        return dataSource.MergeTarget switch
        {
            "Item" => target.Slot == dataSource.Slot && target.ItemID == dataSource.ItemID,
            "Slot" => target.Slot == dataSource.Slot,
            "Rarity" => true,
            _ => false,
        };
    }

    public List<InventoryItemDto> SortItems(IReadOnlyList<InventoryItemDto> items)
    {
        // A lookup keeps the order within each group, so sorting by level and id first is enough.
        // Items whose rarity or slot the configuration doesn't list are left out.
        var itemsBySlot = items.OrderByDescending(static item => item.Level).ThenBy(static item => item.Id, StringComparer.Ordinal)
            .ToLookup(item => (GetItemData(item.Id)?.Rarity, GetItemData(item.Id)?.Slot));
        return
        [
            .. from rarity in config.RarityData.Reverse()
               from slot in config.SlotItemData
               from item in itemsBySlot[(rarity.Rarity, slot.Type)]
               select item,
        ];
    }

    /// <summary>Pays the price of an item's levels back into the purse. The item keeps them until the caller removes them.</summary>
    private void PayBack(string guid)
    {
        foreach (var amount in GetBackUpgradeResources(guid) ?? [])
            currency.AddCurrency(amount);
    }

    /// <summary>Returns the price of raising an item from one level to another.</summary>
    private List<CurrencyAmount> SumPrices(string id, int from, int to)
    {
        // The step at the upper level isn't included: from 3 to 5 adds the prices of 3 and 4. The
        // sums are built up in this first list, so its amounts must not be shared with the
        // catalogue.
        var sums = GetPriceUpgrade(id, from);
        for (int level = from + 1; level < to; level++)
        {
            // Prices are paired by position, which needs the same currencies in the same order at
            // each level.
            foreach (var (sum, price) in sums.Zip(GetPriceUpgrade(id, level)))
                sum.AddAmount(price.Amount);
        }
        // Zero amounts go only now, because removing them earlier would shift the pairs above.
        sums.RemoveAll(static sum => sum.Amount == 0);
        return sums;
    }

    /// <summary>Returns the items that can be merged with this one, itself included. Empty unless there are enough of them.</summary>
    private IEnumerable<InventoryItemDto> FindMerge(InventoryItemDto source, IReadOnlyList<InventoryItemDto> all)
        => GetItemData(source.Id) is { MergeTarget.Length: > 0 } row
            && all.Count(item => GetItemData(item.Id)?.MergeResult == row.MergeResult) >= row.MergeCount
                ? all.Where(target => GetMergePredicate(target.Id!, row)) : [];
}
