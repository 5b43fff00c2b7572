using Keepshore.Engine.Assets;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Services.Remote;

namespace Keepshore.Content.Tables;

/// <summary>
/// The rules for the rows of each table. To add one, add it to the rules of its table, in the file for the town, for people or for gains;
/// <see cref="Rows{T}"/> has the kinds of rules. What is written here is what several tables need.
/// </summary>
internal sealed partial class TableRules(GameConfig config, AssetStore assets, Faults faults)
{
    /// <summary>Stands for the player's level among the buildings.</summary>
    public const string PlayerLevel = "CharacterLevel";

    private const string Unpayable = "nobody can pay with";

    private readonly HashSet<string> _currencies = [.. config.CurrencyData.Keys];

    /// <summary>Currencies that become others as soon as the player gets them.</summary>
    private readonly HashSet<string> _neverHeld = [.. config.CurrencyData.Where(static currency => currency.Value.convertOnPickup)
        .Select(static currency => currency.Key)];

    private readonly HashSet<string> _buildings = [.. config.BuildingData.Keys];
    private readonly HashSet<string> _icons = [.. assets.NamesIn(GameConfig.Icons)];
    private readonly HashSet<string> _onMap = [.. assets.NamesIn(UiMap2DViewPresenter.Folder)];
    private readonly OpenNames _words = new(Words.Shipped.Of(Words.SourceLanguage).Keys, "add it to content/languages/English.json");
    private readonly HashSet<string> _items = Cells<ItemsScheme>(config, static row => row.ItemID);
    private readonly HashSet<string> _skins = Cells<SkinsScheme>(config, static row => row.SkinID);
    private readonly HashSet<string> _loot = Cells<LootCollectionsScheme>(config, static row => row.LootCollection);
    private readonly OpenNames _products = new(Cells<StoreProduct>(config, static row => row.ProductId), "add a line for it to StoreData.csv");
    private readonly ExternalRows _external = new(config, faults);

    public void Check()
    {
        CheckBuildings();
        CheckSettings();
        CheckGoods();
        CheckTrade();
        CheckOrders();
        CheckGear();
        CheckLessons();
        CheckBattles();
        CheckGoals();
        CheckGifts();
        CheckShop();
    }

    private Rows<T> Rows<T>() where T : class => new Rows<T>([.. config.RowsRead<T>()], row => config.PlaceOf(row), faults).NotNegative();

    private static HashSet<string> Cells<T>(GameConfig config, Func<T, string> column)
        => [.. config.RowsRead<T>().Select(column).Where(static cell => cell.Length > 0)];

    private static HashSet<string> Names<T>() where T : struct, Enum => [.. Enum.GetNames<T>()];

    /// <summary>Returns the highest level of a building, or 0 if its rows have a fault.</summary>
    private int Levels(string building) => faults.Has("BuildingsData.csv") ? 0 : config.GetBuildingData(building)?.MaxLevel ?? 0;

    /// <summary>Says that the player never reaches a level.</summary>
    private string? TooHigh(int level) => TooHigh(PlayerLevel, level);

    private string? TooHigh(string building, int level)
        => Levels(building) is > 0 and var last && level > last ? $"the last level of {building} is {last}" : null;

    private string? MissingWords(params ReadOnlySpan<string> keys)
    {
        foreach (string key in keys)
        {
            if (!_words.Contains(key))
                return $"the languages have no text {key}; {_words.Way}";
        }
        return null;
    }
}
