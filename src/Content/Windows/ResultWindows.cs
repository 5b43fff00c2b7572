/*
 * Builds the victory and the defeat window from one shared layout. Each template calls Make, which
 * creates the frame, fills it and returns it with the UiBattleResult that holds its parts; the
 * template then adds its own view to the same root. The hollow for the rewards decides the height
 * of the window: while it is active, its Extension component keeps the body of the frame taller.
 */
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Inventory;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Visuals;

namespace Keepshore.Content.Windows;

/// <summary>The look of the two windows that end a battle. They differ only in their texts.</summary>
public static class ResultWindows
{
    private const float Width = 1120, Height = 670 + GiftButtons.RoomForLines, RowWidth = 1020;

    /// <summary>Height that rewards add to the window, in units of the canvas.</summary>
    private const float RewardsHeight = 240;

    public static readonly Template<UiVictoryView> Victory = new(nameof(UiVictoryView), static () =>
    {
        var (frame, result) = Make("ui_victory_title", "ui_victory_text", "general_collect");
        return frame.Root.Add(new UiVictoryView { Body = frame.Body, Result = result });
    });

    public static readonly Template<UiDefeatView> Defeat = new(nameof(UiDefeatView), static () =>
    {
        var (frame, result) = Make("ui_defeat_title", "ui_defeat_text", "ui_result_home");
        // Unlike the victory, the defeat also sets FeedbackShow, a shake of .25 over half a
        // second.
        return frame.Root.Add(new UiDefeatView { Body = frame.Body, Result = result, FeedbackShow = new Feedback { Shake = .25f, Seconds = .5f } });
    });

    private static (WindowFrame Frame, UiBattleResult Result) Make(string title, string text, string buttonText)
    {
        var frame = new WindowFrame(Width, Height, Texts.Title().Says(title));
        // Hides the frame's own cross, which leaves closing to the wide button that becomes
        // buttonClose.
        frame.Close.Object.IsActive = false;
        var stars = StarRows.Make(Rect.At(.5f, 1, 640, 190), 180);
        frame.Content.Add(stars.Object);
        var outcome = Texts.Soft(Texts.Normal).Says(text);
        frame.Content.Add(new SceneObject("Text", Rect.At(.5f, 1, RowWidth, 50, new(0, -196)), outcome));
        var xp = XpBars.Make(new Vector2(.5f, 1), new Vector2(0, -252));
        frame.Content.Add(xp.Object);
        // Stars, text and XP bar hang from the top edge, whereas this hollow and the buttons stand
        // on the bottom edge. When the body grows by 240, the gap between the two groups opens by
        // as much, and the hollow takes that room.
        var hollow = frame.Content.Add(new SceneObject("Hollow", Rect.At(.5f, 0, RowWidth, 176, new(0, 244 + GiftButtons.RoomForLines)),
            new Image(Looks.Hollow), new Extension(frame.Body)));
        // Both collections below use this row as their parent, so currencies and items stand in
        // one line.
        var rewards = hollow.Add(new SceneObject("Rewards", Rect.Filling(), new Row { Spacing = 14 }));

        var buttons = frame.Content.Add(new SceneObject("Buttons", Rect.At(.5f, 0, RowWidth, 142, new(0, GiftButtons.RoomForLines)), new Row { Spacing = 40 }));
        var close = Buttons.Wide("Close", ButtonSize(), Looks.Green, Texts.Light(Texts.Big).Says(buttonText));
        var largerReward = GiftButtons.LargerReward(ButtonSize());
        buttons.Add(close.Object);
        buttons.Add(largerReward.Object);
        return (frame, frame.Content.Add(new UiBattleResult
        {
            textOutcome = outcome,
            starsView = stars,
            xpView = xp,
            rewardsRoot = hollow,
            collectionSlotCurrencyView = rewards.Add(new UiCollection<SlotItemCurrencyView>(rewards, Slots.Currency)),
            collectionSlotInventoryCells = rewards.Add(new UiCollection<SlotItemView>(rewards, Slots.Item)),
            buttons = buttons,
            buttonClose = close,
            largerReward = largerReward,
            // By then, the stars and the rewards have appeared.
            showButtonCloseDelay = 1.4f,
        }));

        // Gives a new Rect per call, since a Rect is a component of one object and two buttons
        // need this size.
        static Rect ButtonSize() => Rect.Sized(370, 142);
    }

    /// <summary>Makes the window larger while there are rewards.</summary>
    private sealed class Extension(Rect window) : Component
    {
        /// <summary>
        /// Adds to the size instead of setting it, so OnDisabled must take off the same amount: 670
        /// becomes 910 and then 670 again, leaving aside GiftButtons.RoomForLines. With unequal
        /// amounts, the height would drift at each showing.
        /// </summary>
        protected override void OnEnabled() => window.SizeDelta += new Vector2(0, RewardsHeight);

        protected override void OnDisabled() => window.SizeDelta -= new Vector2(0, RewardsHeight);
    }
}
