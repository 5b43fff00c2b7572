/*
 * Builds the tab of lessons and the template for its rows. Make lays out the list, the gift
 * buttons and two money counters on a page, then attaches an inner view for the lessons and an
 * outer one for the tab. MakeRow builds one lesson with the parts for each state it can be in; the
 * row's view receives them as separate roots to switch between. Icons start without a picture and
 * are handed to the views to be filled.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Game.Buildings;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory.Lessons;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Content.Windows.Character;

/// <summary>The look of the tab of lessons: a row for each, and below them the player's money and a gift of coins.</summary>
internal static class LessonsTab
{
    /// <summary>
    /// TextLeft and TextWidth end the texts of a row at 368, just before the current value, which
    /// starts at 384.
    /// </summary>
    private const float RowHeight = 132, ButtonWidth = 226, ButtonHeight = 108, GiftHeight = 118, TextLeft = 132, TextWidth = 236;

    private static readonly Template<UiCharUpgradeItemView> Row = new(nameof(UiCharUpgradeItemView), MakeRow);

    public static UiTabSkillsView Make()
    {
        var page = CharacterWindow.Page("Lessons");
        var rows = Lists.Rows();
        // The bottom inset of 118 + 16 = 134 keeps the list above the line with the counters and
        // the gift.
        page.Add(Lists.Make(Rect.Filling(0, 0, 0, GiftHeight + 16), rows).Object);
        // Both ways to get the gift use the same place at the right. A function is passed instead
        // of a finished rect, so that each call makes a new one.
        var (advert, ticket, advertGift, ticketGift) = GiftButtons.AddHelp(page, static () => Rect.At(1, 0, 330, GiftHeight));
        // The initialiser runs before the outer Add, so the counters and the inner view are
        // already on the page when the tab's view joins it. The currency strings are keys that
        // pair each counter with its money.
        return page.Add(new UiTabSkillsView
        {
            FeatureUnlockType = EFeatureUnlockType.CharUpgrades,
            uiResourceItemViews = [("RegularCoins", AddCounter(20)), ("Gem", AddCounter(300))],
            uiCharUpgradeView = page.Add(new UiCharUpgradeView
            {
                collectionCharUpgradeItem = rows.Object.Add(new UiCollection<UiCharUpgradeItemView>(rows.Object, Row)),
                buttonReward = advert, buttonTickets = ticket, currencyView = advertGift, currencyViewTickets = ticketGift,
            }),
        });

        // The counters are 250 wide and start at 20 and 300, so 30 stay free between them. At 26
        // above the bottom with a height of 66, their middle is at 59, half of GiftHeight.
        UiCurrencyViewBase AddCounter(float left)
        {
            var (icon, amount) = (Icons.Of(null), Texts.Light(42));
            return page.Add(IconPlate.Make(Rect.At(0, 0, 250, 66, new(left, 26)), icon, amount))
                .Add(new UiCurrencyViewBase { icon = icon, textAmount = amount });
        }
    }

    private static UiCharUpgradeItemView MakeRow()
    {
        var icon = Icons.Of(null);
        var caption = Texts.Dark(Texts.Big);
        var level = Texts.Soft();
        var old = Texts.Dark(40);
        var better = Texts.Dark(40);
        better.Tint = Looks.Growing;
        // Icon and caption hang on the row itself, outside the regular and the closed state, so
        // they stay visible in both.
        var row = new SceneObject("Lesson", Rect.Sized(0, RowHeight), new Image(Looks.Card));
        row.Add(new SceneObject("Icon", Rect.At(0, .5f, 100, 100, new(18, 2)), icon));
        row.Add(new SceneObject("Caption", Rect.At(0, 1, TextWidth, 60, new(TextLeft, -12)), caption.ToTheLeft()));

        var regular = row.Add(new SceneObject("Open", Rect.Filling()));
        regular.Add(new SceneObject("Level", Rect.At(0, 0, TextWidth, 40, new(TextLeft, 14)), level.ToTheLeft()));
        regular.Add(new SceneObject("Stat", Rect.At(0, .5f, 112, 70, new(384, 2)), old.ToTheRight()));
        // Handed over as statsRoot. It holds the arrow and the new value but not the old one, so
        // hiding it leaves the current value standing alone. Its width of 170 is 50 for the arrow,
        // 4 between and 116 for the number.
        var next = regular.Add(new SceneObject("Next", Rect.At(0, .5f, 170, 70, new(504, 2))));
        next.Add(new SceneObject("Arrow", Rect.At(0, .5f, 50, 50), Icons.Of(SymbolBook.Becomes)));
        next.Add(new SceneObject("Stat", Rect.At(1, .5f, 116, 70), better.ToTheLeft()));

        var prices = new SceneObject("Prices", Rect.Filling(), new Row());
        // This button, the claim button, the two plates and the timer all stand at the right end
        // of the row. The view has to keep just the one that suits the lesson's state.
        var learn = Buttons.Price("Learn", Place(), Looks.Green, Texts.Light().Says("lesson_learn"), prices);
        // While the player saves up for the lesson, the hand tells which one it is.
        var backlight = Hints.Glow(keepsHand: true);
        learn.Object.Add(backlight.Object);
        var claim = Buttons.Wide("Claim", Place(), Looks.Gold, Texts.Light().Says("general_collect"), SymbolBook.Tick);
        claim.IsMain = true;
        claim.Object.Add(Pops.OnShow(claim.Rect));
        var needed = Texts.Light();
        var (wait, best) = (Plate("Wait", needed), Plate("Best", Texts.Light(Texts.Big).Says("general_max")));

        var (fill, time) = (new Image(Looks.GreenFill) { Fill = Fill.FromLeft }, Texts.Light());
        var timer = new SceneObject("Timer", Place());
        // The bar is 156 wide and the round button 92, together 22 more than the 226 available, so
        // the button covers the end of the bar. The larger right inset of the time keeps the text
        // away from there.
        var bar = timer.Add(new SceneObject("Bar", Rect.At(0, .5f, ButtonWidth - 70, 60), new Image(Looks.DarkTrack)));
        bar.Add(new SceneObject("Fill", Rect.Filling(6, 6, 6, 6), fill));
        bar.Add(new SceneObject("Time", Rect.Filling(10, 2, 20, 4), time));
        var hurry = Buttons.Round("Hurry", Rect.At(1, .5f, 92, 92), Looks.Gold, SymbolBook.Clock, 10);
        timer.Add(hurry.Object);
        foreach (var part in (SceneObject[])[learn.Object, claim.Object, wait, best, timer])
            regular.Add(part);

        var missing = Texts.Soft(Texts.Normal);
        // Takes the place of the whole regular state. The text ends 150 from the right edge, and
        // the lock reaches to 124, so 26 stay free between them.
        var locked = row.Add(new SceneObject("Closed", Rect.Filling()));
        locked.Add(new SceneObject("Lock", Rect.At(1, .5f, 84, 84, new(-40, 2)), Icons.Of(SymbolBook.Lock)));
        locked.Add(new SceneObject("Missing", Rect.Filling(430, 10, 150, 14), missing.ToTheRight()));
        return row.Add(new UiCharUpgradeItemView
        {
            icon = icon, textCaption = caption, stateRegularRoot = regular, stateLockedRoot = locked, textLocked = missing, textLevelNumber = level,
            textStatOld = old, textStatNew = better, statsRoot = next, buttonUpgrade = learn, backlight = backlight,
            collectionCurrencyView = prices.Add(new UiCollection<UiCurrencyView>(prices, PriceTag.Item)),
            colorEnough = Colour.White, colorNotEnough = Looks.MissingOnDark, needLevel = wait, textNeedLevel = needed, maxLevel = best,
            stateClaim = claim.Object, buttonClaim = claim,
            uiTimerSpeedUp = timer.Add(new UiTimerSpeedUpItem { textTimer = time, imageSliderProgress = fill, buttonSpeedup = hurry }),
        });

        // Gives each caller its own Rect at the shared spot. With 108 of the row's 132 in height,
        // 12 remain above and below before the shift of 2.
        static Rect Place() => Rect.At(1, .5f, ButtonWidth, ButtonHeight, new(-18, 2));

        // Is lower than the buttons, 72 instead of 108, but has their width and offset, so the
        // right edge stays put when the state changes.
        static SceneObject Plate(string name, Label words)
        {
            var plate = new SceneObject(name, Rect.At(1, .5f, ButtonWidth, 72, new(-18, 2)), new Image(Looks.Pill));
            plate.Add(new SceneObject("Words", Rect.Filling(18, 4, 18, 6), words));
            return plate;
        }
    }
}
