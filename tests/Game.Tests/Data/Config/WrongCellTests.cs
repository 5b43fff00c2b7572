/*
 * Starts the game's configuration with one cell of the shipped tables changed and checks what is
 * logged, what is left out and what remains. Each test passes its pages to Start, which reads and
 * applies them in a new GameConfig and collects the messages of that start in a shared list.
 * Single edits come from EditedTable, while the test that goes through whole tables uses
 * ChangedPage, which replaces the text of one page and serves the shipped text for the others.
 */
using Keepshore.Content;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Logging;
using Keepshore.Game.Buildings;
using Keepshore.Game.Composition;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Goods.Exchange;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Monetization.Offers;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Data.Config;

/// <summary>A wrong cell is named and left out, and the game starts.</summary>
public sealed class WrongCellTests
{
    private readonly AssetStore _assets = new();
    /// <summary>
    /// Holds the messages of the latest Start only, so a test has to look at them before it starts
    /// again.
    /// </summary>
    private readonly List<string> _messages = [];

    /// <summary>
    /// The assets are added once for each test and then shared by all its starts.
    /// </summary>
    public WrongCellTests() => ContentAssets.AddTo(_assets);

    /// <summary>Only a table that is useless without the cell may end the start, with a line that begins with its name.</summary>
    [Fact]
    public void NoMistypedCellStopsTheGameWithoutNamingItsTable()
    {
        // The first start, with unchanged tables, only serves to list the pages.
        foreach (string page in Start(TableFolder.Shipped).Tables.SelectMany(ImportQueue.PagesOf))
        {
            string[] lines = TableFolder.Shipped.Read(page)!.TrimEnd('\n').Split('\n');
            for (int i = 1; i < lines.Length; i++)
            {
                string line = lines[i];
                // An "x" goes before one comma at a time: "Wood,5,2" becomes "Woodx,5,2" and then
                // "Wood,5x,2". The search runs over the unchanged line, so the mistakes don't add
                // up.
                for (int end = line.IndexOf(','); end >= 0; end = line.IndexOf(',', end + 1))
                {
                    lines[i] = line.Insert(end, "x");
                    try
                    {
                        // A start that succeeds needs no further check. An exception of another
                        // type than InvalidDataException isn't caught and fails the test.
                        Start(new ChangedPage(page, string.Join('\n', lines)));
                    }
                    catch (InvalidDataException e)
                    {
                        Assert.StartsWith(page + ".csv", e.Message);
                    }
                }
                // Puts the line back, or the next lines would be tested together with this
                // mistake.
                lines[i] = line;
            }
        }
    }

    [Theory]
    [InlineData("GameData", "playerStackMaxHeight", "Value", "4m", "'4m' is no value for playerStackMaxHeight. Write a whole number, such as 12. It stays 10")]
    [InlineData("OffersData", "yes,offer_captain", "Type", "Itm",
        "the offer offer_captain is left out, since 'Itm' is none of Custom, Currency, Item, Skin, LootCollection; did you mean Item?")]
    [InlineData("ConvertersData", "Wood", "CurrencyExchange", "Coins", "there is no 'Coins'. The market doesn't trade Wood")]
    [InlineData("MarketOrdersData", "1", "OrdersChain", "Simpel", "'Simpel' is none of Simple, Medium, Hard; did you mean Simple?")]
    [InlineData("BuildingsData", "BuildingHouse1,2", "BuildLV", "1", "'BuildingHouse1, level 1' is already in BuildingsData.csv, line 33, which counts")]
    [InlineData("CurrenciesData", "Stone", "CurrencyID", "Wood", "'Wood' is already in CurrenciesData.csv, line 8, which counts")]
    public void WhatIsLeftOutIsNamedWithItsPlace(string table, string start, string column, string value, string fault)
    {
        var edited = new EditedTable(table, start, column, value);
        Start(edited);
        // The line number comes from the edited table, so rows can be added to the shipped one
        // without a change here.
        Assert.Contains($"{table}.csv, line {edited.Line}, column {column}: {fault}", _messages);
    }

    [Fact]
    public void OnlyTheWrongEntryIsLeftOut()
    {
        // The row of wood also holds a setting.
        var market = Start(new EditedTable("ConvertersData", "Wood", "SellPrice", "")).GetConvertersTableData();
        Assert.Equal(3, market.FullUIFromLevel);
        Assert.Null(market.GetConvertByCurrencyId("Wood"));
        Assert.NotNull(market.GetConvertByCurrencyId("Stone"));

        var offers = Start(new EditedTable("OffersData", "yes,offer_captain", "Type", "Itm")).GetConfigOffersData().Offers;
        Assert.DoesNotContain(offers, offer => offer.Id == "offer_captain");
        Assert.Contains(offers, offer => offer.Id == "offer_builder");

        // A level that lacks a group of orders has those of the level below.
        var bands = Start(new EditedTable("MarketOrdersData", "4", "HardOrders", "")).GetMarketOrdersData().config.orderByLevel;
        // The edit empties the group in the second band only, so the first must still have all
        // three.
        Assert.DoesNotContain(bands[1].groups, group => group.type == EOrderGroupType.Hard);
        Assert.Equal(3, bands[0].groups.Length);
    }

    /// <summary>A building without a price stands there from the start.</summary>
    [Theory]
    [InlineData("PriceCurrency1", "")]
    [InlineData("PriceCurrency1", "Wodo")]
    [InlineData("PriceValue1", "-15")]
    [InlineData("PriceValue1", "")]
    [InlineData("BuildingID", "BuildingHuose1")]
    public void AWrongPriceMakesNoFreeBuilding(string column, string value)
    {
        // Each of these mistakes must leave exactly one requirement, whose Building is null. A
        // misspelt BuildingID spoils only the line of level 1, so the house itself is still found
        // through its other lines.
        var house = Start(new EditedTable("BuildingsData", "BuildingHouse1,1", column, value)).GetBuildingData("BuildingHouse1")!;
        // No such building exists, so the requirement can't be met.
        Assert.Null(Assert.Single(house.RequiredBuildings).Building);
    }

    /// <summary>
    /// The subscription comes before ReadTables, because reading already logs faults, and
    /// ApplyTables needs the tables that were read. The list is cleared rather than replaced, so
    /// that it has nothing of an earlier start.
    /// </summary>
    private GameConfig Start(ITablePages pages)
    {
        var log = new Log();
        _messages.Clear();
        log.Entries.Subscribe(entry => _messages.Add(entry.Text));
        var config = new GameConfig(_assets, log, GameTables.All);
        config.ReadTables(pages);
        config.ApplyTables();
        return config;
    }

    private sealed class ChangedPage(string page, string text) : ITablePages
    {
        /// <summary>
        /// Static, since a new ChangedPage is made for each mistyped cell and the shipped pages
        /// would otherwise be read again for each of those starts.
        /// </summary>
        private static readonly Dictionary<string, string?> Shipped = [];

        public string? Read(string name)
        {
            // Asks for the key and not for the value, since a page that doesn't exist is
            // remembered as null.
            if (!Shipped.ContainsKey(name))
                Shipped[name] = TableFolder.Shipped.Read(name);
            return name == page ? text : Shipped[name];
        }
    }
}
