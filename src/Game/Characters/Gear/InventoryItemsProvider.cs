/*
 * Keeps the hero's items in one dictionary by guid, where being worn is a flag on the item and not
 * a second collection. SetLoadedData must run first: it brings in the saved items, drops those
 * without a table row and fills empty slots. After that, Equip and UnEquip change what is worn,
 * and Remove can take a worn item away; a change ends in FireEquipChange, which requests a save
 * and then tells the subscribers. Rows, stats and prices are looked up by item id when they are
 * needed.
 */
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Services.Analytics;

namespace Keepshore.Game.Characters.Gear;

/// <inheritdoc cref="IInventoryItemsProvider"/>
public sealed partial class InventoryItemsProvider(SignalBus signals, GameConfig config, ICurrencyController currency, Log log)
    : IInventoryItemsProvider, ISetLoadedData
{
    private const string WeaponSlot = "Weapon";

    private readonly Subject<string> _onEquipChange = new();
    private readonly Subject<string> _onEquipChangeComplete = new();
    private readonly Subject<string> _onDisassemble = new();
    private readonly Subject<string> _onCreateItem = new();
    private readonly Subject<string> _onRemoveItem = new();
    private readonly Subject<string> _onMerge = new();
    private readonly Subject<string> _onUpgrade = new();
    /// <summary>
    /// Each of these three lists serves one public method and is refilled by it. Sharing one list
    /// would let a call of one method overwrite the result of another.
    /// </summary>
    private readonly List<InventoryItemDto> _availableItems = [];
    private readonly List<InventoryItemDto> _equippedItems = [];
    private readonly List<InventoryItemDto> _itemsOfSlots = [];
    private Dictionary<string, InventoryItemDto> _items = [];

    public Observable<string> OnEquipChange => _onEquipChange;
    public Observable<string> OnEquipChangeComplete => _onEquipChangeComplete;
    public Observable<string> OnDisassemble => _onDisassemble;
    public Observable<string> OnCreateItem => _onCreateItem;
    public Observable<string> OnRemoveItem => _onRemoveItem;
    public Observable<string> OnMerge => _onMerge;
    public Observable<string> OnUpgrade => _onUpgrade;

    /// <summary>Read at each call, because the remote configuration may replace the table.</summary>
    private ItemCatalogue Catalogue => config.GetItemsTableData().Catalogue;

    public void SetLoadedData(GameDataVo data, bool useDefaultData)
    {
        // The loaded dictionary is kept and edited in place, not copied here.
        _items = data.InventoryItems;
        // The table may have lost some items.
        foreach (var (guid, item) in _items)
        {
            // A Dictionary allows removal during its own enumeration, but adding here would throw.
            if (GetItemData(item.Id) is null)
                _items.Remove(guid);
        }
        // This has to follow the clean-up, or an item without a row could take part in the choice.
        FillSlots();
    }

    public IReadOnlyList<string> GetItemsId() => Catalogue.Ids;

    public int GetItemCountById(string id) => _items.Values.Count(item => item.Id == id);

    public Picture? GetIconByItemId(string id)
    {
        if (GetItemData(id) is { } row)
            return config.GetIconItems(row.Icon);
        log.Error($"[{nameof(InventoryItemsProvider)}] GetIconByItemId error data is null; id = {id}");
        return null;
    }

    /// <summary>
    /// Null lists count as empty. The closing save request covers the items that AddItem didn't put
    /// on, as well as the currency.
    /// </summary>
    public void ApplyRewards(IEnumerable<KeyValuePair<string, int>>? lootItems, IEnumerable<CurrencyAmount>? rewardCurrency)
    {
        foreach (var (id, amount) in lootItems ?? [])
            AddItem(id, amount);
        foreach (var amount in rewardCurrency ?? [])
            currency.AddCurrency(amount);
        signals.Fire(new SignalSaveGame());
    }

    public void AddItems(IEnumerable<string> items)
    {
        foreach (string id in items)
            CreateItem(id, save: false);
        signals.Fire(new SignalSaveGame());
    }

    public void AddItem(string id, int amount)
    {
        // Copies are compared one at a time. Three equal items for an empty slot leave the first
        // worn and the other two off, since a tie changes nothing.
        for (int i = 0; i < amount; i++)
            EquipIfBetter(CreateItem(id, save: false).Guid!);
    }

    public InventoryItemDto CreateItem(string id, bool save)
    {
        // The item is stored before the event goes out, so subscribers can already find it by its
        // guid. It isn't worn yet at that point.
        var item = AddToInventory(id);
        _onCreateItem.OnNext(item.Guid!);
        if (save)
            signals.Fire(new SignalSaveGame());
        Report("equip_received", id);
        return item;
    }

    public void RemoveItemById(string id, bool save)
    {
        // The match may be a worn item; Remove then also reports the change of gear. Without a
        // match nothing happens.
        if (_items.Values.LastOrDefault(item => item.Id == id) is { } last)
            Remove(last, save);
    }

    public ItemsScheme? GetItemData(string? id) => Catalogue.Row(id);

    public IReadOnlyList<InventoryItemDto> GetAvailableItems() => Fill(_availableItems, static _ => true);

    public IReadOnlyList<InventoryItemDto> GetAvailableItemsBySlots(IReadOnlyCollection<string> slots, bool excludeEquipped)
        => Fill(_itemsOfSlots, item => slots.Contains(SlotOf(item)) && !(excludeEquipped && item.IsEquip));

    public IReadOnlyList<InventoryItemDto> GetEquippedItems() => Fill(_equippedItems, static item => item.IsEquip);

    /// <summary>
    /// Keeping one item per slot prevents ToDictionary from throwing on a repeated key.
    /// </summary>
    public IReadOnlyDictionary<string, object> GetEquipItemsForAnalytics()
        => GetEquippedItems().DistinctBy(SlotOf).ToDictionary(SlotOf, static item => (object)$"{item.Id}_{item.Level}");

    public InventoryItemDto? GetItemByGuid(string guid) => _items.GetValueOrDefault(guid);

    public IReadOnlyList<InventoryItemDto> GetInventoryItemsByPredicate(Func<InventoryItemDto, bool> predicate) => [.. _items.Values.Where(predicate)];

    public ItemsScheme? GetItemSchemeByItemType(string itemType)
    {
        var ids = GetItemsId();
        for (int i = 0; i < ids.Count; i++)
        {
            if (GetItemData(ids[i]) is { } row && row.ItemType == itemType)
                return row;
        }
        return null;
    }

    /// <summary>
    /// Searches the dictionary directly, so a list returned earlier by GetEquippedItems stays as it
    /// was.
    /// </summary>
    public InventoryItemDto? GetEquippedBySlot(string slot)
    {
        foreach (var item in _items.Values)
        {
            if (item.IsEquip && GetItemData(item.Id)?.Slot == slot)
                return item;
        }
        return null;
    }

    /// <summary>
    /// Goes from the family's first row to its slot, and from there to whatever is worn in it,
    /// which may belong to another family.
    /// </summary>
    public string GetActualWeaponId(string defaultId)
        => GetItemSchemeByItemType(defaultId) is { Slot.Length: > 0 } family ? GetItemData(GetEquippedBySlot(family.Slot)?.Id)?.WeaponVariant ?? "" : "";

    public string? GetEquippedWeaponId() => GetItemData(GetEquippedBySlot(WeaponSlot)?.Id)?.WeaponVariant;

    public void Equip(string guid)
    {
        if (GetItemByGuid(guid) is not { } item)
        {
            log.Error($"[{nameof(InventoryItemsProvider)}] Equip error GetItemByGuid return bull for guid = {guid}");
            return;
        }
        if (GetItemData(item.Id) is not { } row)
        {
            log.Error($"[{nameof(InventoryItemsProvider)}] Equip error GetItemData return bull for guid = {guid}");
            return;
        }
        // The old flag is cleared before the new one is set. In the reverse order, putting on an
        // item that is already worn could take it off. An empty slot is skipped.
        GetEquippedBySlot(row.Slot)?.IsEquip = false;
        item.IsEquip = true;
        Report("equip_wear", row.ItemID);
        FireEquipChange(guid);
    }

    public void EquipIfBetter(string guid)
    {
        // An empty slot takes any item. Otherwise only a strictly higher main stat wins, so an
        // item already worn there isn't put on again.
        if (GetItemByGuid(guid) is { } item && (GetEquippedBySlot(SlotOf(item)) is not { } worn || GetValueOfMainStat(item) > GetValueOfMainStat(worn)))
            Equip(guid);
    }

    public bool CanUnEquip(string guid) => GetItemByGuid(guid) is { IsEquip: true } item && SlotOf(item) == WeaponSlot;

    public void UnEquip(string guid)
    {
        if (!CanUnEquip(guid))
            return;
        // CanUnEquip has just found the item, so this lookup can't fail.
        _items[guid].IsEquip = false;
        FireEquipChange(guid);
    }

    /// <summary>
    /// Fills the slots that the save left empty: with the hero's best tool, or with the table's first item for the slot if he has none. A
    /// weapon that he has may stay off, though.
    /// </summary>
    private void FillSlots()
    {
        foreach (var slot in config.SlotItemData)
        {
            var owned = GetAvailableItemsBySlots([slot.Type], excludeEquipped: false);
            // AddToInventory is used instead of CreateItem so that filling slots during loading
            // raises no event and sends no analytics. If the table has no item for the slot
            // either, MaxBy gets an empty list, returns null, and nothing is set.
            if (owned.Count == 0 && GetItemsId().FirstOrDefault(id => GetItemData(id)!.Slot == slot.Type) is { } first)
                AddToInventory(first).IsEquip = true;
            else if (slot.Type != WeaponSlot && !owned.Any(static item => item.IsEquip))
                owned.MaxBy(GetValueOfMainStat)?.IsEquip = true;
        }
    }

    /// <summary>
    /// The main stat is the first key of the item's stats, so their order in the catalogue decides
    /// which items count as better.
    /// </summary>
    private float GetValueOfMainStat(InventoryItemDto item) => GetInventoryItemsStatWithModificator(GetStatsDataById(item.Id!).Keys.FirstOrDefault(""), item);

    private InventoryItemDto AddToInventory(string id)
    {
        // The key is a new guid because the hero can own several items with the same id. Events
        // and saving are left to the caller.
        string guid = Guid.NewGuid().ToString();
        var item = new InventoryItemDto { Guid = guid, Id = id, Level = 1 };
        _items.Add(guid, item);
        return item;
    }

    private void Remove(InventoryItemDto item, bool save)
    {
        // The item leaves the dictionary before the events, so subscribers see the inventory
        // without it.
        _items.Remove(item.Guid!);
        _onRemoveItem.OnNext(item.Id!);
        if (save)
            signals.Fire(new SignalSaveGame());
        // The flag stays set on the removed item, which is how a worn one is recognised here. Its
        // guid no longer leads to an item when subscribers receive it.
        if (item.IsEquip)
            FireEquipChange(item.Guid!);
    }

    private string SlotOf(InventoryItemDto item) => GetItemData(item.Id)?.Slot ?? "";

    private List<InventoryItemDto> Fill(List<InventoryItemDto> list, Func<InventoryItemDto, bool> predicate)
    {
        // Clearing changes the list handed out by the previous call, so a caller must not call the
        // same method again while looping over its result.
        list.Clear();
        foreach (var item in _items.Values)
        {
            // The table may have been replaced since loading, so items can lack a row even after
            // the clean-up there.
            if (GetItemData(item.Id) is not null && predicate(item))
                list.Add(item);
        }
        return list;
    }

    private void FireEquipChange(string guid)
    {
        // The save request goes out before the subscribers run, so callers must finish changing
        // the item first.
        signals.Fire(new SignalSaveGame());
        _onEquipChange.OnNext(guid);
        _onEquipChangeComplete.OnNext(guid);
    }

    private void Report(string name, string id) => signals.SendAnalytics(name, ("item_id", id));
}
