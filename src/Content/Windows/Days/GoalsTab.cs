/*
 * Builds the tab of daily goals and passes its parts to the view. Make takes a page with a timer
 * from DailyWindow, adds the counter of points and a scrolled list, and lets GiftLooks add the bar
 * with chests. The collection in the list makes each goal from the Row template, and so through
 * MakeRow.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Content.Windows.Days;

/// <summary>The look of the daily goals: a list, and above it the chests that their points open.</summary>
internal static class GoalsTab
{
    /// <summary>
    /// The icon of a row ends at 22 + 88 = 110, so text that starts at 128 keeps 18 units away from
    /// it.
    /// </summary>
    private const float RowHeight = 112, ButtonWidth = 250, TextLeft = 128;

    private static readonly Template<UiDailyMissionItem> Row = new(nameof(UiDailyMissionItem), MakeRow);

    public static UiTabDailyMissionView Make()
    {
        var (page, timer) = DailyWindow.Page("Goals");
        // The rect of the symbol is kept, because the view also needs it as the target of flying
        // points.
        var (points, symbol) = (Texts.Light(52), Rect.At(0, 1, 128, 128, new(34, -24)));
        page.Add(new SceneObject("Symbol", symbol, Icons.Of(SymbolBook.Points)));
        page.Add(new SceneObject("Points", Rect.At(0, 1, 130, 70, new(164, -52)), points.ToTheLeft()));
        var rows = Lists.Rows();
        // The symbol ends 24 + 128 = 152 units below the top, so a list that starts at 172 leaves
        // 20 units under it.
        page.Add(Lists.Make(Rect.Filling(0, 172, 0, 68), rows).Object);
        // Has to come after the list, or the rows would be drawn over the contents of an opened
        // chest.
        var (bar, chests) = GiftLooks.AddBar(page, 90);
        return page.Add(new UiTabDailyMissionView
        {
            rootTimer = timer.Object.Parent!, textCaptionTimer = timer, textPointsCounter = points, sliderChestsProgress = bar,
            pointsFlyTarget = symbol, collectionDailyRewardChests = chests,
            collectionDailyMissionItems = rows.Object.Add(new UiCollection<UiDailyMissionItem>(rows.Object, Row)),
        });
    }

    /// <summary>
    /// Makes one goal with the parts for all three states in place: a button to go, a button to
    /// claim and a tick. They overlap at the right edge, and the view gets each as a separate
    /// state.
    /// </summary>
    private static UiDailyMissionItem MakeRow()
    {
        var icon = Icons.Of(null);
        var caption = Texts.Dark().ToTheLeft();
        var progress = Texts.Light(26);
        var points = Texts.Light(Texts.Big);
        var row = new SceneObject("Goal", Rect.Sized(0, RowHeight), new Image(Looks.Card));
        row.Add(new SceneObject("Icon", Rect.At(0, .5f, 88, 88, new(22, 2)), icon));
        row.Add(new SceneObject("Caption", Rect.Filling(TextLeft, 8, 480, 50), caption));
        var bar = Bars.Make("Bar", Rect.At(0, 0, 620, 38, new(TextLeft, 14)), Looks.LightTrack, Looks.GreenFill, progress);
        row.Add(bar.Object);
        // The buttons reach 18 + 250 = 268 units in from the right edge, so an offset of 296
        // leaves 28 units between them and the points.
        var reward = Rect.At(1, .5f, 150, 80, new(-ButtonWidth - 46, 2));
        var worth = row.Add(new SceneObject("Points", reward));
        worth.Add(new SceneObject("Symbol", Rect.At(0, .5f, 72, 72), Icons.Of(SymbolBook.Points)));
        worth.Add(new SceneObject("Number", Rect.Filling(70, 2, 0, 4), points));
        var go = Buttons.Wide("Go", Place(), Looks.Blue, Texts.Light().Says("daily_go"));
        var claim = Buttons.Wide("Claim", Place(), Looks.Gold, Texts.Light().Says("general_collect"));
        claim.IsMain = true;
        claim.Object.Add(Pops.OnShow(claim.Rect));
        // The centre of the tick is 96 + 46 = 142 units from the right edge, within a unit of the
        // centre of the buttons.
        var done = new SceneObject("Done", Rect.At(1, .5f, 92, 92, new(-96, 2)), Icons.Of(SymbolBook.Tick));
        foreach (var part in (SceneObject[])[go.Object, claim.Object, done])
            row.Add(part);
        // The fill's image is looked up through the slider's bar, so that the view can recolour
        // it: gold for a goal that is ready, green for a completed one.
        return row.Add(new UiDailyMissionItem
        {
            icon = icon, textMission = caption, sliderProgress = bar, textProgress = progress, rewardMissionRoot = reward, textCaptionRewardMission = points,
            imageSliderProgressFill = bar.Bar!.Object.Require<Image>(), colorSliderProgressReady = Looks.GoldFill,
            colorSliderProgressCompleted = Looks.GreenFill, colorTextMissionCompleted = Looks.SoftInk,
            stateRegular = go.Object, stateReady = claim.Object, stateCompleted = done, buttonGo = go, buttonClaim = claim,
        });

        // Returns a new rect for each call, since a rect belongs to the object it places and the
        // two buttons can't share one.
        static Rect Place() => Rect.At(1, .5f, ButtonWidth, 84, new(-18, 2));
    }
}
