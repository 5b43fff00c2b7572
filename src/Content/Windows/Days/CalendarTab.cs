/*
 * Builds the calendar page: a ribbon with the current day, seven days and the bar with the chests.
 * Make gets the page and its timer from DailyWindow.Page, places the days and hands them to the
 * view in order, the seventh last. MakeDay stacks three looks of a day on one face, for later, now
 * and taken, and passes each to the day's view as a state. Wrapped draws the paper and ribbon for
 * the first two.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Ui.Effects;
using Keepshore.Game.Ui.Layouts;

namespace Keepshore.Content.Windows.Days;

/// <summary>The look of the calendar: six days, a larger seventh, and above them the chests of the week.</summary>
internal static class CalendarTab
{
    /// <summary>
    /// Top leaves room above the days for the ribbon and the chests. DayHeight and Gap also set the
    /// height of the seventh day: 204 * 2 + 24 = 432, the same as the two rows beside it.
    /// </summary>
    private const float DayWidth = 306, DayHeight = 204, Gap = 24, Edge = 26, Top = 182, LargeWidth = 412;

    private const int DaysOnBar = 7;

    /// <summary>
    /// Used for the ribbon across the paper and for the caption on it, so that the two stay
    /// aligned.
    /// </summary>
    private const float RibbonWidth = 42;

    private static readonly RoundedBox Ribbon = new() { Top = 0xF0686B, Bottom = 0xDD4B52, Rounding = 0, Shine = 0 };
    private static readonly RoundedBox Waiting = new() { Top = 0xFFF3B0, Bottom = 0xFFCB4D, Rim = 0x96560F, RimWidth = 6, Foot = 6, Rounding = 24, Shine = 0 };
    private static readonly RoundedBox Taken = new() { Top = 0xE9D4A4, Bottom = 0xE3CB96, Rim = 0xC9A86C, RimWidth = 3, Rounding = 24, Shine = 0 };

    public static UiTabDailyRewardView Make()
    {
        var (page, timer) = DailyWindow.Page("Calendar");
        var today = Texts.Light(Texts.Big);
        page.Add(new SceneObject("Today", Rect.At(0, 1, 230, 84, new(Edge, -44)), new Image(Looks.Ribbon) { StopsPresses = false }))
            .Add(new SceneObject("Day", Rect.Filling(14, 4, 14, 10), today));
        var days = new List<UiDailyRewardDayFrameView>();
        for (int i = 0; i < 6; i++)
            days.Add(MakeDay(Rect.At(0, 1, DayWidth, DayHeight, new(Edge + i % 3 * (DayWidth + Gap), -Top - i / 3 * (DayHeight + Gap))), new Row(),
                maxGifts: 1));
        // The last day holds up to four gifts, so it gets a grid that fits them into a square of
        // 236 in place of a single row.
        var many = new ContentFitterGridGroup
        {
            Expand = false, MaxWidth = 236, MaxHeight = 236, RoundType = ERoundType.Ceil, Spacing = new(10, 6), AlignsLastRow = true,
        };
        days.Add(MakeDay(Rect.At(1, 1, LargeWidth, DayHeight * 2 + Gap, new(-Edge, -Top)), many, maxGifts: 4));
        foreach (var day in days)
            page.Add(day.Object);
        var (bar, chests) = GiftLooks.AddBar(page, 60);
        // One step for each day of the week, matching the seven frames made above.
        bar.Max = DaysOnBar;
        // The timer's label is a direct child of the pill that DailyWindow.Page makes, so its
        // parent is the whole line with the clock. Putting another object between them would
        // change what rootTimer refers to.
        return page.Add(new UiTabDailyRewardView
        {
            rootTimer = timer.Object.Parent!, textCaptionTimer = timer, textCaptionDayCounter = today, sliderProgress = bar, arrayDailyRewardDayFrames = days,
            collectionDailyRewardChests = chests,
        });
    }

    private static UiDailyRewardDayFrameView MakeDay(Rect rect, Layout layout, int maxGifts)
    {
        var (press, caption) = (new Button { GreysOut = false }, Texts.Light(Texts.Small));
        var face = new SceneObject("Face", Rect.Filling());
        var regular = face.Add(Wrapped("Later", Looks.Card));
        var ready = face.Add(Wrapped("Now", Waiting));
        // SizeDelta.Y is the day's height only because both callers pass a rect of fixed size;
        // with a stretched one it would be a difference from the parent. It gives 163.2 for a
        // small day and 345.6 for the large one.
        var (light, raysSize) = (Icons.Of(SymbolBook.Rays), rect.SizeDelta.Y * .8f);
        light.Tint = Colour.White.WithAlpha(.8f);
        ready.Add(GiftLooks.Rays(Rect.At(.5f, .5f, raysSize, raysSize, new(0, -16)), light));
        var collected = face.Add(new SceneObject("Taken", Rect.Filling(), new Image(Taken)));
        collected.Add(new SceneObject("Tick", Rect.At(.5f, .5f, 120, 120, new(0, -16)), Icons.Of(SymbolBook.Tick)));
        // Caption and slots hang on the face and not on a state, so they show in all three. The
        // band matches the ribbon of the wrapping, with wider insets to clear the bow.
        face.Add(new SceneObject("Day", Rect.Band(1, RibbonWidth, 60, 60, -12), caption));
        var slots = face.Add(new SceneObject("Slots", Rect.Filling(50, 50, 12, 40), layout));
        var take = ready.Add(new SceneObject("Take", Rect.At(.5f, 0, 210, 42, new(0, -4)), new Image(Looks.Green.Face)));
        take.Add(new SceneObject("Caption", Rect.Filling(12, 2, 12, 8), Texts.Light(28, Looks.Green.Outline).Says("general_collect")));
        // The button sits on the outer object while the press effect is given the face, so the two
        // are kept as separate objects.
        var day = new SceneObject("Day", rect, press, new PressEffect(face));
        day.Add(face);
        return day.Add(new UiDailyRewardDayFrameView
        {
            textCaptionDay = caption, collectionSlotRewardCommon = GiftLooks.Contents(slots), maxRewardCount = maxGifts, stateCollected = collected,
            stateReady = ready, stateRegular = regular, buttonSelect = press,
        });
    }

    /// <summary>Makes wrapping paper with a ribbon, which carries the number of the day.</summary>
    private static SceneObject Wrapped(string name, RoundedBox paper)
    {
        const float Rim = 6;
        var gift = new SceneObject(name, Rect.Filling(), new Image(paper));
        // Anchored to the left edge over the full height of the paper. The negative height of -12
        // shortens it by 6 at both ends, so that it stops at the rim; its width is 42 * .7 = 29.4.
        gift.Add(new SceneObject("Down",
            new Rect { AnchorMin = new(0, 0), AnchorMax = new(0, 1), Pivot = new(0, .5f), SizeDelta = new(RibbonWidth * .7f, -Rim * 2),
            AnchoredPosition = new(34, 0) }, new Image(Ribbon)));
        gift.Add(new SceneObject("Across", Rect.Band(1, RibbonWidth, Rim, Rim, -12), new Image(Ribbon)));
        gift.Add(new SceneObject("Bow", Rect.At(0, 1, 96, 96, new(0, 14)), Icons.Of(SymbolBook.Bow)));
        return gift;
    }
}
