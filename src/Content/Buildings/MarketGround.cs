/*
 * Builds the trading spots at the market and the sign that lists goods and their prices. Make is
 * the way in: it hangs the sign on the market and returns the roles, each already wired to its
 * zones. MakeSign lays out the sign and hands its pieces to the view, whose collection gets one
 * line per good from the Price template. MakePrice builds such a line, and Shelf reads the line's
 * second child to choose the grid, so these two must change together.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Goods.Exchange;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Content.Buildings;

/// <summary>
/// The zones beside the market. On the right the hero sells goods, at higher levels in a window where he can also buy them; on the left he exchanges iron
/// for gems.
/// </summary>
public static class MarketGround
{
    /// <summary>Side of the zone round the market in which its sign is visible, in metres.</summary>
    private const float PriceZoneSize = 13;

    /// <summary>Widths on the sign, in units of its canvas.</summary>
    private const float SideWidth = 108, ArrowWidth = 44, SideSpacing = 8, PaySize = 96;

    /// <summary>Positions of the zones, relative to the market's middle.</summary>
    private static readonly Vector2 Trade = new(4.7f, -1), Swap = new(-4.7f, -1);

    private static readonly Template<UiCurrencySellItem> Price = new(nameof(UiCurrencySellItem), MakePrice);

    /// <summary>
    /// Adds the sign and the zones to the market at once, but only returns the roles, so the caller
    /// has to attach them. The selling zone and the zone of the exchange window lie on the same
    /// spot, Trade.
    /// </summary>
    public static Component[] Make(SceneObject market)
    {
        var sign = MakeSign();
        market.Add(sign.Object);
        return
        [
            new OcResourcesDispose
            {
                activateUiTriggerZone = Spots.AddNear(market, "Near market", new Vector2(PriceZoneSize)),
                dropTriggerZone = Spots.AddPaid(market, "Sell", Trade, GroundMarks.Take(SymbolBook.Trade, Spots.Size), Spots.Size, Delays.Sale),
                uiResourcesDisposeView = sign,
            },
            new OcCurrenciesExchange { component = { triggerZone = Spots.Add(market, "Trade", Trade, SymbolBook.Trade) } },
            new OcResourceExchanger
            {
                ActivateTriggerZone = Spots.Add(market, "Swap", Swap, SymbolBook.Swap), ResourceExchangeData = [new ResourceExchangeData("Iron", "Gem", .05m)],
            },
        ];
    }

    private static UiResourcesDisposeView MakeSign()
    {
        var sign = WorldSigns.AtBuilding("Prices", 690, 380, 3.7f);
        var plate = sign.Add(new SceneObject("Plate", Rect.At(.5f, 0, null, null), new Image(Looks.Tip),
            new Column { Padding = new Edges(14, 12, 14, 16), Spacing = 6 }));
        var total = new PriceTag(size: 52);
        // The words and the total take 350 + 18 + 190 = 558 of the 560 units, so a wider text
        // needs a wider row.
        var all = plate.Add(new SceneObject("All", Rect.Sized(560, 70), new Row { Spacing = 18 }));
        all.Add(new SceneObject("Words", Rect.Sized(350, 70), Texts.Light(52).Says("exchange_sell_all"), new LocalizationHelper()));
        all.Add(new SceneObject("Total", Rect.Sized(190, 70))).Add(total.Object);
        // Has no fixed size, because the grid inside grows with the number of goods.
        var goods = plate.Add(new SceneObject("Trade", new Rect { FitsWidth = true, FitsHeight = true }, new Row { Spacing = 20 }));
        var prices = goods.Add(new SceneObject("Goods", new Rect { FitsWidth = true, FitsHeight = true },
            new Shelf { Spacing = new(20, 6), Limit = GridLimit.Columns }));
        var coin = Icons.Of(null);
        var pay = goods.Add(new SceneObject("Pay", Rect.Sized(2 * PaySize, PaySize)));
        pay.Add(new SceneObject("Arrow", Rect.At(0, .5f, PaySize * .8f, PaySize * .8f), Icons.Of(SymbolBook.Becomes)));
        pay.Add(new SceneObject("Coin", Rect.At(1, .5f, PaySize, PaySize), coin));
        var empty = plate.Add(new SceneObject("Nothing", Rect.Sized(560, 58), Texts.Light().Says("exchange_nothing"), new LocalizationHelper()));
        // The collection puts its lines under the shelf object, which is where Shelf finds them as
        // its items.
        return sign.Add(new UiResourcesDisposeView
        {
            collectionUiCurrencySellItem = prices.Add(new UiCollection<UiCurrencySellItem>(prices, Price)), rootIsEmpty = empty,
            rootTotal = all, total = total.AddView(), rootCurrencyExchange = pay, imageCurrencyExchange = coin,
        });
    }

    private static UiCurrencySellItem MakePrice()
    {
        var line = new SceneObject("Good", new Rect(), new Row { Spacing = SideSpacing });
        // The order counts: the side made second becomes child 1 of the line, which Shelf checks.
        // Only that side is widened, to 108 + 44 = 152, to make room for the arrow.
        var (from, to) = (MakeSide(line, 0), MakeSide(line, ArrowWidth));
        // The arrow belongs to the second side, not to the line, so it disappears along with the
        // price.
        to.Object.Add(new SceneObject("Arrow", Rect.At(0, .5f, ArrowWidth, ArrowWidth), Icons.Of(SymbolBook.Becomes)));
        return line.Add(new UiCurrencySellItem { uiCurrencyViewFrom = from, uiCurrencyViewTo = to });
    }

    /// <param name="left">Width to leave free on the left.</param>
    private static UiCurrencyView MakeSide(SceneObject line, float left)
    {
        var tag = new PriceTag(size: 48);
        var side = line.Add(new SceneObject("Side", Rect.Sized(SideWidth + left, 80)));
        side.Add(new SceneObject("Goods", Rect.Filling(left, 0, 0, 0))).Add(tag.Object);
        return tag.AddView(side);
    }

    /// <summary>Lays goods out in a grid: two beside each other with their prices, or three without.</summary>
    private sealed class Shelf : Grid
    {
        protected override void OnLayout(Axis axis)
        {
            // The first line decides for the whole grid. With a price, a cell is 2 * 108 + 44 + 8
            // = 268 wide, exactly both sides and their spacing; without one, or with no lines at
            // all, it is 108.
            bool isPriced = !Items.IsEmpty && Items[0].Object.Children[1].IsActive;
            (CellSize, LimitCount) = (new Vector2(isPriced ? 2 * SideWidth + ArrowWidth + SideSpacing : SideWidth, 84), isPriced ? 2 : 3);
        }
    }
}
