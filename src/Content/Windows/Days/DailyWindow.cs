/*
 * Builds the window that holds the calendar and the goals as two tabbed pages. Make has both pages
 * built first, since each tab is made with the view it belongs to, then adds a tab, a badge and
 * the page for each. The calendar in turn calls Page here for its ground and its timer line, so
 * the measures of the pages are kept in one place.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Content.Windows.Days;

/// <summary>The look of the window with the calendar and the daily goals.</summary>
public static class DailyWindow
{
    /// <summary>
    /// TabsHeight is 78, 6 less than a tab, so the tabs reach slightly over the upper edge of the
    /// page.
    /// </summary>
    private const float Width = 1540, Height = 900, TabWidth = 480, TabHeight = 84, TabsHeight = TabHeight - 6, TimerHeight = 56;

    private const float PageHeight = Height - WindowFrame.HeightAroundContent - TabsHeight;

    public static readonly Template<UiDailyActivityView> Template = new(nameof(UiDailyActivityView), Make);

    private static UiDailyActivityView Make()
    {
        var group = new ToggleGroup();
        var frame = new WindowFrame(Width, Height, Texts.Title().Says("daily_title"));
        var (calendar, goals) = (CalendarTab.Make(), GoalsTab.Make());
        var (tabs, badges) = (new List<ToggleState>(), new List<AttentionState>());
        // The order counts: tabs and badges are filled side by side, so the same index means the
        // same page in both lists. It also sets the position, with tabs at 24 and 528.
        foreach (var (key, view) in (ReadOnlySpan<(string, UiView)>)[("feature_dailyreward", calendar), ("feature_dailymissions", goals)])
        {
            var (tab, badge) = (Tabs.Make(Rect.At(0, 1, TabWidth, TabHeight, new(24 + tabs.Count * (TabWidth + 24), 0)), group,
                () => Texts.Light().Says(key), view), Badges.Make());
            tab.Object.Add(badge.Object);
            tabs.Add(tab);
            badges.Add(badge);
            frame.Content.Add(tab.Object);
            frame.Content.Add(view.Object);
        }
        // Without tabs the window needs 900 - 78 = 822. The pages have a fixed height from the
        // bottom, so the smaller height takes away just the strip of the tabs.
        return frame.Root.Add(new UiDailyActivityView
        {
            Body = frame.Body, height = Height, heightWithoutTabs = Height - TabsHeight, buttonClose = frame.Close, buttonCloseBack = frame.Background,
            toggleGroup = tabs, attentionStates = badges, uiTabDailyRewardView = calendar, uiTabDailyMissionView = goals,
        });
    }

    /// <summary>Makes the page, which keeps its height when there are no tabs above it, with a line about the remaining time at the bottom.</summary>
    internal static (SceneObject Page, Label Timer) Page(string name)
    {
        // The page starts inactive, so that it stays hidden until it is switched on. The label is
        // returned with it because the caller's view has to write the time.
        var (page, timer) = (new SceneObject(name, Rect.Band(0, PageHeight)) { IsActive = false }, Texts.Light(34));
        page.Add(new SceneObject("Ground", Rect.Filling(0, 0, 0, TimerHeight + 12), new Image(Looks.Hollow)));
        var line = page.Add(new SceneObject("Timer", Rect.At(.5f, 0, 640, TimerHeight), new Image(Looks.Pill) { StopsPresses = false }));
        // The clock is taller than its line and sticks out 14 to the left. It ends at 54, and the
        // text begins at 62.
        line.Add(new SceneObject("Clock", Rect.At(0, .5f, 68, 68, new(-14, 2)), Icons.Of(SymbolBook.Clock)));
        line.Add(new SceneObject("Time", Rect.Filling(62, 4, 24, 6), timer));
        return (page, timer);
    }
}
