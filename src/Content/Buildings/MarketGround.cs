using System.Numerics;
using Keepshore.Content.Signs;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Economy.Exchange;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Content.Buildings;

/// <summary>The places round the market. Goods are sold on the right, at first without a window and later in one; iron becomes gems on the left.</summary>
public static class MarketGround
{
    private const float Near = 13;

    private static readonly Vector2 Trade = new(4.7f, -1), Swap = new(-4.7f, -1);

    private static readonly Template<UiCurrencySellItem> Price = new(nameof(UiCurrencySellItem), MakePrice);

    public static Component[] Make(SceneObject market)
    {
        var near = BuildingSite.MakeZone("Near market", default, Near, new TriggerZone { stopToActivate = false });
        market.Add(near.Object);
        var panel = MakePanel();
        market.Add(panel.Object);
        return
        [
            new OcResourcesDispose { activateUiTriggerZone = near, dropTriggerZone = Spots.Add(market, "Sell", Trade, SignBook.Sell), uiResourcesDisposeView = panel },
            new OcCurrenciesExchange { component = { triggerZone = Spots.Add(market, "Trade", Trade, SignBook.Shop) } },
            new OcResourceExchanger
            {
                ActivateTriggerZone = Spots.Add(market, "Swap", Swap, SignBook.Swap), ResourceExchangeData = [new ResourceExchangeData("Iron", "Gem", .05m)],
            },
        ];
    }

    private static UiResourcesDisposeView MakePanel()
    {
        var panel = WorldSigns.Upright("Prices", 760, 330, 5);
        panel.Add(new SceneObject("Plate", Rect.Filling(), new Image(Looks.Tip)));
        var prices = panel.Add(new SceneObject("Goods", Rect.Filling(16, 16, 16, 80), new Grid { CellSize = new(236, 100), Spacing = new(8, 8), Limit = GridLimit.Columns, LimitCount = 3 }));
        var words = Texts.Light("", Texts.Normal);
        var empty = panel.Add(new SceneObject("Nothing", Rect.At(.5f, 0, 720, 64, new(0, 14)), words, new LocalizationHelper([new LocalizationItem(words, "exchange_nothing")])));
        return panel.Add(new UiResourcesDisposeView { collectionUiCurrencySellItem = prices.Add(new UiCollection<UiCurrencySellItem>(prices, Price)), rootIsEmpty = empty });
    }

    private static UiCurrencySellItem MakePrice()
    {
        var line = new SceneObject("Good", new Rect(), new Row { Spacing = 14 });
        var (from, to) = (MakeSide(line), MakeSide(line));
        return line.Add(new UiCurrencySellItem { uiCurrencyViewFrom = from, uiCurrencyViewTo = to });
    }

    private static UiCurrencyView MakeSide(SceneObject line)
    {
        var tag = new PriceTag(null, "", 50);
        line.Add(new SceneObject("Side", new Rect { SizeDelta = new(108, 90) })).Add(tag.Object);
        return tag.Object.Add(new UiCurrencyView { icon = tag.Icon, textAmount = tag.Amount });
    }
}
