/*
 * Builds the window that offers to shorten a wait, either for an advert or ticket or for currency.
 * Make draws the remaining time as a bar, lets TwoWays create both choices, and passes the parts
 * to UiTimerSpeedUpPopupView. The bar has a UiTimerView of its own, which owns the text and the
 * fill.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Content.Windows;

/// <summary>The look of the window that shortens a waiting time.</summary>
public static class SpeedUpWindow
{
    public static readonly Template<UiTimerSpeedUpPopupView> Template = new(nameof(UiTimerSpeedUpPopupView), Make);

    private static UiTimerSpeedUpPopupView Make()
    {
        var frame = new WindowFrame(860, 610, Texts.Title().Says("ui_popupSpeedUp_title"));
        var time = Texts.Light(Texts.Big);
        var fill = new Image(Looks.GreenFill) { Fill = Fill.FromLeft };
        // The children are drawn in the order in which they are added: the time must follow the
        // fill to stay readable on it.
        var bar = frame.Content.Add(new SceneObject("Wait", Rect.At(.5f, 1, 620, 74, new(20, -6)), new Image(Looks.DarkTrack)));
        bar.Add(new SceneObject("Fill", Rect.Filling(7, 7, 7, 7), fill));
        bar.Add(new SceneObject("Time", Rect.Filling(), time));
        // Larger than the bar on purpose: it sticks out by 52 on the left and by (116 - 74) / 2 =
        // 21 above and below. The bar sits 20 to the right to make up for some of that.
        bar.Add(new SceneObject("Clock", Rect.At(0, .5f, 116, 116, new(-52, 0)), Icons.Of(SymbolBook.Clock)));

        var ways = new TwoWays(frame.Content, "ui_popupSpeedUp_skip");
        ways.AdvertCard.Icon.Picture = ways.CurrencyCard.Icon.Picture = SymbolBook.Clock;
        return frame.Root.Add(new UiTimerSpeedUpPopupView
        {
            Body = frame.Body,
            timer = bar.Add(new UiTimerView { textTimer = time, imageSliderProgress = fill }),
            textSkipCountRw = ways.AdvertCard.Text,
            textSkipCountCurrency = ways.CurrencyCard.Text,
            buttonClose = frame.Close,
            buttonCloseBack = frame.Background,
            buttonRewardClaim = ways.Advert,
            buttonTicketsClaim = ways.Ticket,
            buttonCurrencyClaim = ways.Buy,
            uiCurrencyViewButtonCurrencyClaim = ways.Price.AddView(),
        });
    }
}
