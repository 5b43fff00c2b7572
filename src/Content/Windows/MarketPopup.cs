/*
 * Builds the popup in which the player sets an amount to exchange: two boxes for the currencies
 * with an arrow between them, a slider, and buttons to sell and to buy. Make assembles them in a
 * window frame and hands the references to UiExchangePopupView, and Side makes the box of one
 * currency.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Game.Goods.Exchange;

namespace Keepshore.Content.Windows;

/// <summary>The look of the question how much to sell or buy.</summary>
public static class MarketPopup
{
    public static readonly Template<UiExchangePopupView> Template = new(nameof(UiExchangePopupView), Make);

    private static UiExchangePopupView Make()
    {
        var frame = new WindowFrame(800, 640);
        // The argument is the horizontal anchor: 0 puts the given currency at the left edge, 1 the
        // gained one at the right.
        var (given, gained) = (new Side(0), new Side(1));
        frame.Content.Add(given.Object);
        frame.Content.Add(gained.Object);
        frame.Content.Add(new SceneObject("Arrow", Rect.At(.5f, 1, 84, 84, new(0, -110)), Icons.Of(SymbolBook.Becomes)));
        var slider = Bars.WithKnob("Part", Rect.At(.5f, 0, 620, 40, new(0, 172)));
        var missing = Texts.Dark(Texts.Big).Says("exchange_not_enough");
        // The sell and buy buttons share one rectangle, and the text about the missing currency
        // lies over it too, so only one of the three can be shown legibly at a time.
        var sell = Buttons.Wide("Sell", Rect.At(.5f, 0, 380, 112, new(0, 14)), Looks.Green, Texts.Light(Texts.Big).Says("exchange_sell"));
        sell.IsCostly = sell.IsMain = true;
        var buy = Buttons.Wide("Buy", Rect.At(.5f, 0, 380, 112, new(0, 14)), Looks.Green, Texts.Light(Texts.Big).Says("exchange_buy"));
        buy.IsCostly = buy.IsMain = true;
        foreach (var part in (SceneObject[])[slider.Object, sell.Object, buy.Object,
            new SceneObject("Missing", Rect.At(.5f, 0, 640, 160, new(0, 20)), missing)])
            frame.Content.Add(part);
        return frame.Root.Add(new UiExchangePopupView
        {
            Body = frame.Body,
            availableColor = Looks.Ink,
            unavailableColor = Looks.Missing,
            currencySrcImg = given.Icon,
            currencySrcName = given.Name,
            currencySrcAmount = given.Amount,
            currencyDsrImg = gained.Icon,
            currencyDsrName = gained.Name,
            currencyDsrAmount = gained.Amount,
            currencySrcSlider = slider,
            sellBtn = sell,
            buyBtn = buy,
            notEnoughCurrencyText = missing,
            CloseBtn = frame.Close,
            CloseBackgroundBtn = frame.Background,
        });
    }

    /// <summary>One of the two currencies.</summary>
    private sealed class Side
    {
        /// <summary>
        /// The initializers of the properties run before this body, so the icon and both labels
        /// already exist when they are placed here.
        /// </summary>
        public Side(float x)
        {
            Object = new SceneObject("Side", Rect.At(x, 1, 300, 300), new Image(Looks.Hollow));
            Object.Add(new SceneObject("Name", Rect.At(.5f, 1, 270, 54, new(0, -12)), Name));
            Object.Add(new SceneObject("Icon", Rect.At(.5f, .5f, 140, 140, new(0, 2)), Icon));
            Object.Add(new SceneObject("Amount", Rect.At(.5f, 0, 270, 66, new(0, 12)), Amount));
        }

        public SceneObject Object { get; }
        public Image Icon { get; } = Icons.Of(null);
        public Label Name { get; } = Texts.Soft(Texts.Normal);
        public Label Amount { get; } = Texts.Dark(54);
    }
}
