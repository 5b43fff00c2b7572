/*
 * Builds the window from a titled WindowFrame: a column with the star, the news and the reward,
 * and below it a row with two buttons. The view gets the parts it fills, together with two
 * heights, one for a level with unlocked items and one for a level without. The items come from a
 * template of their own, which the collection in the news uses.
 */
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Visuals;

namespace Keepshore.Content.Windows;

/// <summary>The look of the window that celebrates a new level of the player.</summary>
public static class LevelUpWindow
{
    /// <summary>
    /// Three items fit in a row: 3 × 230 plus two gaps of 24 make 738 of 780. A fourth would need
    /// 992.
    /// </summary>
    private const float Height = 890, ContentWidth = 780, Gap = 16, HeadingHeight = 36, ItemWidth = 230, ItemHeight = 196, ButtonWidth = 350, ButtonGap = 40;

    public static readonly Template<UiLevelUpView> Template = new(nameof(UiLevelUpView), Make);

    /// <summary>
    /// Static fields are set from top to bottom, so this one is still null while Template is
    /// constructed. Make reads it and has to run later.
    /// </summary>
    private static readonly Template<UiLevelUpUnlockedGenericUpgradeItem> Item = new(nameof(UiLevelUpUnlockedGenericUpgradeItem), MakeItem);

    private static UiLevelUpView Make()
    {
        var frame = new WindowFrame(900, Height, Texts.Title().Says("ui_result_next_level"));
        frame.Close.Object.IsActive = false;

        // The column closes the gaps of parts that a level doesn't have.
        var column = frame.Content.Add(new SceneObject("Level", Rect.Filling(0, 0, 0, 200 + GiftButtons.RoomForLines), new Column { Spacing = Gap }));
        // The star's object and its breathing effect share this rect.
        var (level, star) = (Texts.Light(70, Looks.Blue.Outline), Rect.Sized(170, 152));
        column.Add(new SceneObject("Star", star, Icons.Of(Icons.Star), Pops.Breath(star, .04f, seconds: 2)))
            .Add(new SceneObject("Number", Rect.Filling(32, 32, 32, 43), level));
        var news = column.Add(new SceneObject("News", Rect.Sized(ContentWidth, HeadingHeight + ItemHeight)));
        news.Add(new SceneObject("Heading", Rect.At(.5f, 1, ContentWidth, HeadingHeight), Texts.Dark(Texts.Small).Says("ui_newFeature_title")));
        var items = news.Add(new SceneObject("Items", Rect.At(.5f, 0, ContentWidth, ItemHeight), new Row { Spacing = 24 }));
        // Above the button that takes it, since the other button has its own amount.
        var reward = new PriceTag(size: 64);
        // As wide as both buttons with their gap, 740. The reward takes the left 350 of it, the
        // width of the first button.
        var rewards = column.Add(new SceneObject("Rewards", Rect.Sized(ButtonWidth * 2 + ButtonGap, 82)));
        rewards.Add(new SceneObject("Reward", Rect.At(0, .5f, ButtonWidth, 82))).Add(reward.Object);

        var take = Texts.Light(Texts.Big);
        var buttons = frame.Content.Add(new SceneObject("Buttons", Rect.At(.5f, 0, ContentWidth, 134, new(0, GiftButtons.RoomForLines)),
            new Row { Spacing = ButtonGap }));
        var (continueButton, largerReward) = (Buttons.Wide("Take", ButtonSize(), Looks.Green, take), GiftButtons.LargerReward(ButtonSize()));
        buttons.Add(continueButton.Object);
        buttons.Add(largerReward.Object);
        // Without items the news and one gap of the column go away: 890 - 36 - 196 - 16 = 642. A
        // change to the parts of the news has to keep this sum right.
        return frame.Root.Add(new UiLevelUpView
        {
            Body = frame.Body,
            FeedbackShow = new Feedback { Shake = .12f },
            height = Height,
            heightWithoutItems = Height - HeadingHeight - ItemHeight - Gap,
            textLevel = level,
            rootItems = news,
            collectionLevelUpUnlockedGenericUpgradeItem = items.Add(new UiCollection<UiLevelUpUnlockedGenericUpgradeItem>(items, Item)),
            rewardUiCurrencyViewBase = reward.AddView(rewards),
            buttonContinue = continueButton,
            textButtonContinueCaption = take,
            largerReward = largerReward,
        });

        static Rect ButtonSize() => Rect.Sized(ButtonWidth, 134);
    }

    /// <summary>
    /// The icon ends 116 below the upper edge and the caption starts at 118, which leaves the
    /// caption a height of 72.
    /// </summary>
    private static UiLevelUpUnlockedGenericUpgradeItem MakeItem()
    {
        var (icon, caption) = (Icons.Of(null), Texts.Dark(Texts.Small));
        var card = new SceneObject("Item", Rect.Sized(ItemWidth, ItemHeight), new Image(Looks.Card));
        card.Add(new SceneObject("Icon", Rect.At(.5f, 1, 108, 108, new(0, -8)), icon));
        card.Add(new SceneObject("Caption", Rect.Filling(8, 118, 8, 6), caption));
        return card.Add(new UiLevelUpUnlockedGenericUpgradeItem { icon = icon, textCaption = caption });
    }
}
