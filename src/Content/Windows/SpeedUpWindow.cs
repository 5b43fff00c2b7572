using Keepshore.Content.Signs;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Monetization;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Content.Windows;

/// <summary>The look of the window that shortens a wait.</summary>
public static class SpeedUpWindow
{
    private const float CardWidth = 350;

    public static readonly Template<UiTimerSpeedUpPopupView> Template = new(nameof(UiTimerSpeedUpPopupView), Make);

    private static UiTimerSpeedUpPopupView Make()
    {
        var captions = new Captions();
        var frame = new WindowFrame(860, 610, captions.Of("ui_popupSpeedUp_title", Texts.Title()));
        var time = Texts.Light("", Texts.Big);
        var fill = new Image(Looks.GreenFill) { Fill = Fill.FromLeft };
        var bar = frame.Content.Add(new SceneObject("Wait", Rect.At(.5f, 1, 620, 74, new(20, -6)), new Image(Looks.DarkTrack)));
        bar.Add(new SceneObject("Fill", Rect.Filling(7, 7, 7, 7), fill));
        bar.Add(new SceneObject("Time", Rect.Filling(), time));
        bar.Add(new SceneObject("Clock", Rect.At(0, .5f, 116, 116, new(-52, 0)), Icons.Of(SignBook.Clock)));

        var (part, all) = (Texts.Dark("", Texts.Big), Texts.Dark("", Texts.Big));
        var (left, right) = (Card(0, part), Card(1, all));
        var advert = GiftButtons.ForAdvert(ButtonPlace(), captions.Of("general_free", Texts.Light()));
        var ticket = GiftButtons.ForTicket(ButtonPlace(), captions.Of("ui_popupSpeedUp_skip", Texts.Light()));
        var price = new PriceTag(null, "");
        var currency = Buttons.Price("Currency", ButtonPlace(), Looks.Green, captions.Of("ui_popupSpeedUp_skip", Texts.Light()), price);
        left.Add(advert.Object);
        left.Add(ticket.Object);
        right.Add(currency.Object);
        return frame.Root.Add(new UiTimerSpeedUpPopupView
        {
            Body = frame.Body,
            CanvasGroup = frame.Group,
            LocalizationFields = captions.Items,
            timer = bar.Add(new UiTimerView { textTimer = time, imageSliderProgress = fill }),
            textSkipCountRw = part,
            textSkipCountCurrency = all,
            buttonClose = frame.Close,
            buttonCloseBack = frame.Background,
            buttonRewardClaim = advert,
            buttonTicketsClaim = ticket,
            buttonCurrencyClaim = currency,
            uiCurrencyViewButtonCurrencyClaim = price.Object.Add(new UiCurrencyViewBase { icon = price.Icon, textAmount = price.Amount }),
        });

        SceneObject Card(float side, Label skipped)
        {
            var card = frame.Content.Add(new SceneObject("Offer", Rect.At(side, 0, CardWidth + 24, 340), new Image(Looks.Hollow)));
            card.Add(new SceneObject("Hurry", Rect.At(.5f, 1, 72, 72, new(0, -18)), Icons.Of(SignBook.Play)));
            card.Add(new SceneObject("Skipped", Rect.At(.5f, 1, CardWidth - 20, 70, new(0, -92)), skipped));
            return card;
        }

        static Rect ButtonPlace() => Rect.At(.5f, 0, CardWidth - 24, 142, new(0, 20));
    }
}
