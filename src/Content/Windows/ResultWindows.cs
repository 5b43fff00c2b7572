using System.Numerics;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Inventory;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Content.Windows;

/// <summary>The look of the two windows that end a battle. They differ only in their words.</summary>
public static class ResultWindows
{
    private const float Width = 1120, RowWidth = 1020;

    public static readonly Template<UiVictoryView> Victory = new(nameof(UiVictoryView), static () =>
    {
        var (frame, captions, result) = Make("ui_victory_title", "ui_victory_text", "general_collect");
        return frame.Root.Add(new UiVictoryView { Body = frame.Body, CanvasGroup = frame.Group, LocalizationFields = captions.Items, Result = result });
    });

    public static readonly Template<UiDefeatView> Defeat = new(nameof(UiDefeatView), static () =>
    {
        var (frame, captions, result) = Make("ui_defeat_title", "ui_defeat_text", "ui_result_home");
        return frame.Root.Add(new UiDefeatView { Body = frame.Body, CanvasGroup = frame.Group, LocalizationFields = captions.Items, Result = result });
    });

    private static (WindowFrame Frame, Captions Captions, UiBattleResult Result) Make(string title, string text, string way)
    {
        var captions = new Captions();
        var frame = new WindowFrame(Width, 910, captions.Of(title, Texts.Title()));
        frame.Close.Object.IsActive = false;
        var stars = StarRows.Make(Rect.At(.5f, 1, 640, 190), 180);
        frame.Content.Add(stars.Object);
        frame.Content.Add(new SceneObject("Text", Rect.At(.5f, 1, RowWidth, 50, new(0, -196)), captions.Of(text, Texts.Soft("", Texts.Normal))));
        var xp = XpBars.Make(captions, new Vector2(.5f, 1), new Vector2(0, -252));
        frame.Content.Add(xp.Object);
        var hollow = frame.Content.Add(new SceneObject("Hollow", Rect.At(.5f, 0, RowWidth, 176, new(0, 222)), new Image(Looks.Hollow)));
        var rewards = hollow.Add(new SceneObject("Rewards", Rect.Filling(), new Row { Spacing = 14 }));

        var buttons = frame.Content.Add(new SceneObject("Buttons", Rect.At(.5f, 0, RowWidth, 142), new Row { Spacing = 40 }));
        var (more, moreForTicket, much, muchForTicket) = (Texts.Light(), Texts.Light(), new PriceTag(null, ""), new PriceTag(null, ""));
        var home = Buttons.Wide("Button", Rect.Filling(), Looks.Green, captions.Of(way, Texts.Light("", Texts.Big)));
        var advert = GiftButtons.ForAdvert(ButtonSize(), more);
        var ticket = GiftButtons.ForTicket(ButtonSize(), moreForTicket);
        foreach (var (button, amount) in ((SceneObject, PriceTag)[])[(advert.Object, much), (ticket.Object, muchForTicket)])
        {
            buttons.Add(button);
            button.Add(new SceneObject("Amount", Rect.At(.5f, 1, 250, 62, new(0, 56)), new Image(Looks.Pill) { StopsPresses = false })).Add(amount.Object);
        }
        // It comes later than the others, which must not move under a finger.
        buttons.Add(new SceneObject("Home", ButtonSize())).Add(home.Object);
        return (frame, captions, frame.Content.Add(new UiBattleResult
        {
            starsView = stars,
            xpView = xp,
            rewardsRoot = hollow,
            collectionSlotCurrencyView = rewards.Add(new UiCollection<SlotItemCurrencyView>(rewards, Slots.Currency)),
            collectionSlotInventoryCells = rewards.Add(new UiCollection<SlotItemView>(rewards, Slots.Item)),
            buttonClose = home,
            buttonReward = advert,
            textButtonRewardGetX = more,
            currencyViewButtonReward = much.Object.Add(new UiCurrencyViewBase { icon = much.Icon, textAmount = much.Amount }),
            buttonTickets = ticket,
            textButtonTicketsGetX = moreForTicket,
            currencyViewButtonTickets = muchForTicket.Object.Add(new UiCurrencyViewBase { icon = muchForTicket.Icon, textAmount = muchForTicket.Amount }),
        }));

        static Rect ButtonSize() => new() { SizeDelta = new(370, 142) };
    }
}
