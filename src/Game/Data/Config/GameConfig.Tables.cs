using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;
using Keepshore.Engine.Assets;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Battle.Buffs;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Goods.Exchange;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Goods.Production;
using Keepshore.Game.Goods.Trade;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Monetization.Rewarded;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services.Scenes;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Config;

/// <remarks>
/// A new table needs its class, which names the page of its rows and derives data from them, and a method below that returns it.
/// </remarks>
public sealed partial class GameConfig
{
    private static readonly Type[] TableTypes =
        [typeof(GameConfig), .. typeof(GameConfig).GetMethods().Select(static method => method.ReturnType)
            .Where(static type => type.IsSubclassOf(typeof(DataContainerBase)))];

    /// <summary>The replaceable lists of rows, by their remote keys.</summary>
    private static readonly Dictionary<string, FieldInfo> Replaceable = TableTypes.SelectMany(FieldWriter.FieldsOf)
        .Where(static field => field.IsDefined(typeof(RemoteKeyAttribute)))
        .ToDictionary(static field => field.GetCustomAttribute<RemoteKeyAttribute>()!.Key);

    private readonly Dictionary<Type, DataContainerBase> _tables;

    public GameConfig(AssetStore assets, Log log)
    {
        _assets = assets;
        _log = log;
        _writer = new FieldWriter(log);
        _tables = TableTypes.ToDictionary(static type => type, type => type == typeof(GameConfig) ? this : Make(type));
    }

    public static IEnumerable<string> RemoteKeys => Replaceable.Keys;

    public IEnumerable<DataContainerBase> Tables => _tables.Values;

    /// <summary>Returns the name of replaceable rows in the log.</summary>
    public static string LabelOf(string key) => Replaceable[key].GetCustomAttribute<RemoteKeyAttribute>()!.Label;

    /// <summary>Reads the rows of all tables. Needs no content yet.</summary>
    public void ReadTables(ITablePages pages)
    {
        var importer = new SheetImporter(pages, _writer, _log);
        foreach (var table in _tables.Values)
            importer.Import(table);
    }

    /// <summary>Derives the data of all tables from their rows, which also fills in the definitions of buildings, characters and the like.</summary>
    public void ApplyTables()
    {
        foreach (var table in _tables.Values)
            table.ImportDataComplete();
    }

    /// <summary>Returns the present rows under a remote key, in the form in which <see cref="ReplaceTable"/> takes them.</summary>
    public object GetRows(string key) => Replaceable[key].GetValue(_tables[Replaceable[key].DeclaringType!])!;

    /// <summary>Replaces the rows of a table with external ones until the program ends. If that fails, the old rows stay and the error is logged.</summary>
    public void ReplaceTable(string key, string json)
    {
        var rows = Replaceable[key];
        var table = _tables[rows.DeclaringType!];
        object? before = rows.GetValue(table);
        try
        {
            rows.SetValue(table, Read(key, json, rows.FieldType));
            table.ApplyData();
        }
        catch (Exception e)
        {
            _log.Error($"[{nameof(GameConfig)}] {key} was not replaced: {Explain(e)}");
            rows.SetValue(table, before);
            table.ApplyData();
        }
    }

    public AdConfig GetAdConfigData() => Table<AdConfig>();

    public BallistaData GetBallistaData() => Table<BallistaData>();

    public BuffsData GetConfigBuffsData() => Table<BuffsData>();

    public BuildingsTableData GetBuildingsTableData() => Table<BuildingsTableData>();

    public CharactersData GetCharactersTableData() => Table<CharactersData>();

    public ConfigIAP GetConfigIAPData() => Table<ConfigIAP>();

    public ConvertersData GetConvertersTableData() => Table<ConvertersData>();

    public CurrenciesData GetCurrenciesData() => Table<CurrenciesData>();

    public DailyMissionsData GetDailyMissionsData() => Table<DailyMissionsData>();

    public DailyRewardsData GetDailyRewardsTableData() => Table<DailyRewardsData>();

    public HousesData GetHousesTableData() => Table<HousesData>();

    public InteractiveObjectsData GetInteractiveObjectsData() => Table<InteractiveObjectsData>();

    public IslandsData GetIslandsTableData() => Table<IslandsData>();

    public ItemsData GetItemsTableData() => Table<ItemsData>();

    public KeepsData GetKeepsTableData() => Table<KeepsData>();

    public LevelsConfig GetLevelsConfigData() => Table<LevelsConfig>();

    public LootCollectionsData GetLootCollectionsTableData() => Table<LootCollectionsData>();

    public MapData GetMapTableData() => Table<MapData>();

    public MarketOrdersData GetMarketOrdersData() => Table<MarketOrdersData>();

    public MarketsData GetMarketsData() => Table<MarketsData>();

    public MissionsData GetMissionsData() => Table<MissionsData>();

    public OffersData GetConfigOffersData() => Table<OffersData>();

    public RecipesData GetRecipesData() => Table<RecipesData>();

    public RwChestsData GetRwChestData() => Table<RwChestsData>();

    public RwUiOfferData GetRwUiOfferData() => Table<RwUiOfferData>();

    public SkinsData GetSkinsTableData() => Table<SkinsData>();

    public StoreData GetStoreData() => Table<StoreData>();

    public UpgradeSequenceData GetUpgradeSequenceTableData() => Table<UpgradeSequenceData>();

    private T Table<T>() where T : DataContainerBase => (T)_tables[typeof(T)];

    /// <summary>Creates a table. Its constructor may take this object and the log.</summary>
    private DataContainerBase Make(Type type)
    {
        var constructor = type.GetConstructors()[0];
        return (DataContainerBase)constructor.Invoke([.. constructor.GetParameters()
            .Select(parameter => parameter.ParameterType == typeof(Log) ? (object)_log : this)]);
    }

    /// <summary>Returns the message of an exception, with the row and the column instead of a position in the text.</summary>
    private static string Explain(Exception e) => RowPath().Replace(e.Message, static path
        => $"Row {int.Parse(path.Groups[1].Value, CultureInfo.InvariantCulture) + 1}, column {path.Groups[2].Value}");

    [GeneratedRegex(@"Path '\[(\d+)\]\.(.+)', line \d+, position \d+")]
    private static partial Regex RowPath();

    /// <summary>Reads external rows. The log names each column that they have in vain.</summary>
    private object Read(string key, string json, Type type)
    {
        var unknown = new HashSet<string>();
        var settings = new JsonSerializerSettings
        {
            DateParseHandling = DateParseHandling.None, NullValueHandling = NullValueHandling.Ignore, MissingMemberHandling = MissingMemberHandling.Error,
            Error = (_, problem) =>
            {
                var (context, column) = (problem.ErrorContext, problem.ErrorContext.Member as string);
                if (column is null || !context.Error.Message.StartsWith("Could not find member", StringComparison.Ordinal))
                    return;
                context.Handled = true;
                if (context.OriginalObject is { } row && unknown.Add(column))
                {
                    _log.Warning($"[{nameof(GameConfig)}] {key} has an unknown column {column}, which is ignored"
                        + Suggestion.For(column, row.GetType().GetMembers().Select(static member => member.Name)));
                }
            },
        };
        return JsonConvert.DeserializeObject(json, type, settings) is { } rows && !(rows is IList list && list.Contains(null))
            ? rows
            : throw new FormatException("the text or a row of it is empty");
    }
}
