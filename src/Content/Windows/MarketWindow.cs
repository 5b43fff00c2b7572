/*
 * Builds the market window, whose pages to sell and to buy share one place below a row of tabs.
 * Make creates both pages, links each to a toggle of one group and hands them to UiExchangeView.
 * The sell page is a scrolling column with a bar to sell all unused goods and two collections of
 * rows; the buy page is a grid of cards. The collections get the templates SellItem and BuyItem,
 * whose factories make a row or card without a picture or amount, and pass those parts to its
 * view.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Goods.Exchange;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Content.Windows;

/// <summary>The look of the market's window, with a tab to sell and one to buy.</summary>
public static class MarketWindow
{
    private const float TabHeight = 84, RowHeight = 124;

    /// <summary>
    /// Make reads SellItem and BuyItem, which are initialized after this field, so it must not run
    /// before the static fields are set.
    /// </summary>
    public static readonly Template<UiExchangeView> Template = new(nameof(UiExchangeView), Make);

    private static readonly Template<SellCurrencyItemView> SellItem = new(nameof(SellCurrencyItemView), MakeSellItem);

    private static readonly Template<BuyCurrencyItemView> BuyItem = new(nameof(BuyCurrencyItemView), MakeBuyItem);

    private static UiExchangeView Make()
    {
        var frame = new WindowFrame(1080, 880, Texts.Title().Says("exchange_title"));
        var (sell, buy) = (MakeSell(), MakeBuy());
        var group = new ToggleGroup();
        // The tabs are 280 wide and start at 20 and 316, which leaves a gap of 16. ToArray runs
        // the query once; otherwise each pass over it would make new tabs.
        var tabs = new (string Key, UiView View)[] { ("exchange_sell", sell), ("exchange_buy", buy) }.Index().Select(tab
            => Tabs.Make(Rect.At(0, 1, 280, TabHeight, new(20 + tab.Index * 296, 0)), group, () => Texts.Light().Says(tab.Item.Key), tab.Item.View)).ToArray();
        // Has to agree with MakeBuy, which makes its page inactive, so that the window opens with
        // the page to sell.
        tabs[0].Toggle.IsOn = true;
        // The pages come after the tabs, so that they lie over the tabs' lower edges.
        foreach (var part in (SceneObject[])[.. tabs.Select(static tab => tab.Object), sell.Object, buy.Object])
            frame.Content.Add(part);
        return frame.Root.Add(new UiExchangeView
        {
            Body = frame.Body,
            toggleState = tabs,
            sellExchangeTabView = sell,
            buyExchangeTabView = buy,
            CloseBtn = frame.Close,
            CloseBackgroundBtn = frame.Background,
        });
    }

    private static SellExchangeTabView MakeSell()
    {
        // The page starts at 84 - 6 = 78 below the top and so overlaps the tabs by 6, which leaves
        // no gap between them.
        var tab = new SceneObject("Sell", Rect.Filling(0, TabHeight - 6, 0, 0));
        // This column holds the bar, the unused goods and the used ones, so they scroll together.
        // The order in which they are added is their order on the screen.
        var rows = Lists.Rows();
        tab.Add(Lists.Make(Rect.Filling(), rows).Object);
        var unusedRow = rows.Object.Add(new SceneObject("Rest", Rect.Sized(0, RowHeight), new Image(Looks.ChosenCard)));
        unusedRow.Add(new SceneObject("Caption", Rect.Filling(30, 10, 520, 14), Texts.Dark().Says("exchange_unused").ToTheLeft()));
        // The revenue has a fixed coin, so the view gets only its amount, whereas the rows also
        // hand over the icon of their price.
        var revenue = new PriceTag(Icons.Coin);
        unusedRow.Add(new SceneObject("Revenue", Rect.At(1, .5f, 200, 80, new(-300, 2)))).Add(revenue.Object);
        var all = Buttons.Wide("SellAll", Rect.At(1, .5f, 260, 84, new(-22, 2)), Looks.Green, Texts.Light().Says("exchange_sell_all"));
        all.IsCostly = true;
        unusedRow.Add(all.Object);
        var (unused, used) = (MakeRows(), MakeRows());
        rows.Object.Add(unused);
        rows.Object.Add(used);
        // Belongs to the page and not to the column, so it takes no place among the rows.
        var nothing = tab.Add(new SceneObject("Nothing", Rect.Filling(60, 60, 60, 60), Texts.Dark(Texts.Big).Says("exchange_nothing")));
        return tab.Add(new SellExchangeTabView
        {
            unusedItemsRoot = unusedRow,
            itemExchangeNothingRoot = nothing,
            usedItemsCollection = used.Add(new UiCollection<SellCurrencyItemView>(used, SellItem)),
            unusedItemsCollection = unused.Add(new UiCollection<SellCurrencyItemView>(unused, SellItem)),
            totalSoldRevenueText = revenue.Amount,
            sellAllUnusedBtn = all,
        });

        static SceneObject MakeRows()
        {
            // Each part has a column of its own and no fixed height, because the number of its
            // rows isn't known here.
            var part = Lists.Rows();
            return new SceneObject("Part", Rect.Sized(0, null), part);
        }
    }

    private static SellCurrencyItemView MakeSellItem()
    {
        var icon = Icons.Of(null);
        var name = Texts.Dark().ToTheLeft();
        var amount = Texts.Soft(Texts.Normal).ToTheLeft();
        var price = new PriceTag();
        var row = new SceneObject("Good", Rect.Sized(0, RowHeight), new Image(Looks.Card));
        row.Add(new SceneObject("Icon", Rect.At(0, .5f, 96, 96, new(22, 2)), icon));
        // The right margin of 480 keeps the name and the amount clear of the price, which takes
        // 300 to 470 from the right edge, and of the button, which takes 22 to 262.
        row.Add(new SceneObject("Name", Rect.Filling(140, 12, 480, 62), name));
        row.Add(new SceneObject("Amount", Rect.Filling(140, 60, 480, 14), amount));
        row.Add(new SceneObject("Price", Rect.At(1, .5f, 170, 80, new(-300, 2)))).Add(price.Object);
        var sell = Buttons.Wide("Sell", Rect.At(1, .5f, 240, 84, new(-22, 2)), Looks.Green, Texts.Light().Says("exchange_sell"));
        row.Add(sell.Object);
        return row.Add(new SellCurrencyItemView
        {
            currencySrcBigImg = icon, currencySrcName = name, currencySrcAmount = amount, currencyDsrSmallImg = price.Icon,
            currencyDsrAmount = price.Amount, sellBtn = sell,
        });
    }

    private static BuyExchangeTabView MakeBuy()
    {
        var tab = new SceneObject("Buy", Rect.Filling(0, TabHeight - 6, 0, 0)) { IsActive = false };
        // Three columns take 3 * 300 + 2 * 18 = 936, which fits the window's width of 1080; a
        // wider cell or a fourth column needs a wider window.
        var goods = new Grid { CellSize = new(300, 286), Spacing = new(18, 18), Limit = GridLimit.Columns, LimitCount = 3 };
        tab.Add(Lists.Make(Rect.Filling(), goods).Object);
        return tab.Add(new BuyExchangeTabView { itemCollection = tab.Add(new UiCollection<BuyCurrencyItemView>(goods.Object, BuyItem)) });
    }

    private static BuyCurrencyItemView MakeBuyItem()
    {
        // The whole card is the button. Its contents go on the face, while the view goes on the
        // button's own object.
        var (buy, face) = Buttons.Make("Good", new Rect(), Looks.Card, greysOut: false);
        var (icon, price) = (Icons.Of(null), new PriceTag(size: Texts.Big));
        face.Add(new SceneObject("Icon", Rect.At(.5f, 1, 150, 150, new(0, -24)), icon));
        // The price and the lock take the same place at the bottom and both start active; the view
        // gets them as activeView and lockedView to show one of them.
        var (open, locked) = (new SceneObject("Price", Rect.At(.5f, 0, 260, 80, new(0, 22))),
            new SceneObject("Lock", Rect.At(.5f, 0, 88, 88, new(0, 20)), Icons.Of(SymbolBook.Lock)));
        open.Add(price.Object);
        face.Add(open);
        face.Add(locked);
        return buy.Object.Add(new BuyCurrencyItemView
        {
            availableColor = Colour.White, unavailableColor = Looks.Missing, desiredCurrencyIconImg = icon, sourceCurrencyIconImg = price.Icon,
            sourceCurrencyRateText = price.Amount, buyBtn = buy, activeView = open, lockedView = locked,
        });
    }
}
