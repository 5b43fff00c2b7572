using Keepshore.Engine.Solids;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Characters.Gear;

/// <summary>
/// The items' table, indexed by item id. Each list of an item begins in the row with its id, and ends before the first empty cell of its column.
/// </summary>
internal sealed class ItemCatalogue
{
    /// <summary>Maximum number of stats, bonuses or upgrade currencies of one item.</summary>
    private const int MaxEntries = 10;

    private static readonly Dictionary<string, StatValue> NoStats = [];
    private static readonly Dictionary<string, float> NoBonuses = [];

    private readonly Dictionary<string, ItemsScheme> _rows;
    private readonly Dictionary<string, Dictionary<string, StatValue>> _stats;
    private readonly Dictionary<string, Dictionary<string, float>> _bonuses;
    private readonly Dictionary<string, List<CurrencyData>> _priceCurrencies;
    private readonly Dictionary<int, int[]> _priceAmounts;
    private readonly int[] _lastPriceAmounts;

    /// <param name="table">Its rows, in which no id is repeated.</param>
    /// <param name="upgrades">The rows of the prices, by level.</param>
    public ItemCatalogue(List<ItemsScheme> table, Dictionary<int, ItemsUpgradeScheme> upgrades, GameConfig config)
    {
        _rows = table.Where(static row => row.ItemID.Length > 0).ToDictionary(static row => row.ItemID);
        Ids = [.. _rows.Keys];
        // Leaves out misspelt stats, which no window could show.
        string[] stats = Enum.GetNames<EUpgradeSequenceType>();
        _stats = Read(table, static row => row.Stats, rows => config
            .Index(rows.Where(row => stats.Contains(row.Stats)), static row => row.Stats, nameof(ItemsScheme.Stats))
            .ToDictionary(static stat => stat.Key, static stat => new StatValue(stat.Value.StatsValue, stat.Value.UpgradeValue)));
        _bonuses = Read(table, static row => row.BonusStat, rows => config.Index(rows, static row => row.BonusStat, nameof(ItemsScheme.BonusStat))
            .ToDictionary(static bonus => bonus.Key, static bonus => bonus.Value.BonusStatValue));
        _priceCurrencies = Read(table, static row => row.UpgradeCurrency,
            rows => rows.Select(row => config.GetCurrencyData(row.UpgradeCurrency)).OfType<CurrencyData>().ToList());
        _priceAmounts = upgrades.ToDictionary(static row => row.Key, static row => new[] { row.Value.Currency1_Value, row.Value.Currency2_Value });
        _lastPriceAmounts = _priceAmounts.Values.LastOrDefault([0, 0]);
    }

    public IReadOnlyList<string> Ids { get; }

    public ItemsScheme? Row(string? id) => id is null ? null : _rows.GetValueOrDefault(id);

    public IReadOnlyDictionary<string, StatValue> Stats(string id) => _stats.GetValueOrDefault(id, NoStats);

    public IReadOnlyDictionary<string, float> Bonuses(string id) => _bonuses.GetValueOrDefault(id, NoBonuses);

    /// <summary>Returns the price for raising an item by one level. Levels beyond the table cost the same as its last row.</summary>
    public List<CurrencyAmount> PriceUpgrade(string id, int level)
    {
        int[] amounts = _priceAmounts.GetValueOrDefault(level, _lastPriceAmounts);
        // The table has one column for each of two currencies.
        return [.. _priceCurrencies.GetValueOrDefault(id, []).Zip(amounts, static (currency, amount) => new CurrencyAmount(currency, amount))];
    }

    private static Dictionary<string, T> Read<T>(List<ItemsScheme> table, Func<ItemsScheme, string> column, Func<List<ItemsScheme>, T> read)
        => GameConfig.GetParseGroups(table, static row => row.ItemID, column, MaxEntries).ToDictionary(static item => item.Key, item => read(item.Value));
}

/// <summary>A degree of rarity and its colour.</summary>
public sealed record RarityItemData(string Rarity, Colour Color)
{
    /// <summary>The asset folder of all rarities.</summary>
    public const string Folder = "Game/Rarities";
}

/// <summary>A slot for one item of the hero's gear.</summary>
public sealed record SlotItemData(string Type)
{
    /// <summary>The asset folder of all slots.</summary>
    public const string Folder = "Game/Slots";
}

/// <summary>A bonus of gear that strengthens one stat of a group of soldiers. Its id is the bonus's name in the items' table.</summary>
public sealed record ItemInventorySkillData(string Id, CharacterGroupData CharacterGroup, EUpgradeSequenceType UpgradeSequenceType)
{
    /// <summary>The asset folder of all such bonuses.</summary>
    public const string Folder = "Game/ItemsInventory";
}

/// <summary>Finds what describes gear.</summary>
public static class GearDefinitionsExtensions
{
    extension(GameConfig config)
    {
        /// <summary>All rarities, from the lowest to the highest.</summary>
        public IReadOnlyList<RarityItemData> RarityData => config.Once(static config => config.Assets.LoadAll<RarityItemData>(RarityItemData.Folder));

        /// <summary>All slots. Items of the same rarity are listed in this order.</summary>
        public IReadOnlyList<SlotItemData> SlotItemData => config.Once(static config => config.Assets.LoadAll<SlotItemData>(Gear.SlotItemData.Folder));

        public RarityItemData? GetRarityData(string rarity) => config.RarityData.FirstOrDefault(data => data.Rarity == rarity);

        public int GetRarityIndex(string rarity)
            => config.RarityData.Index().Where(data => data.Item.Rarity == rarity).Select(static data => data.Index).FirstOrDefault(-1);

        public SlotItemData? GetSlotItemData(string slot) => config.SlotItemData.FirstOrDefault(data => data.Type == slot);

        public IReadOnlyDictionary<string, ItemInventorySkillData> GetItemInventorySkillData()
            => config.Once(static config => config.ById<ItemInventorySkillData>(ItemInventorySkillData.Folder, static data => data.Id));

        public ItemInventorySkillData? GetItemInventorySkillData(string id)
        {
            if (config.GetItemInventorySkillData().TryGetValue(id, out var skill))
                return skill;
            config.Log.Error($"[GameConfig] GetItemInventorySkillData error : not found for id =  {id}");
            return null;
        }
    }
}

/// <summary>What an item adds to a stat at level 1, and the increase per further level.</summary>
public readonly record struct StatValue(float StatsValue, float UpgradeValue);

/// <summary>A bonus of an item, with the colour of the rarity that brings it.</summary>
/// <param name="Stat">Name of the bonus in the items' table.</param>
/// <param name="Value">In percent.</param>
public readonly record struct StatsBonusItem(string Stat, float Value, Colour Color);
