/*
 * Collects rewards that are ready by pressing through the game's own windows. KeenPlayer calls
 * Take early in each turn if its style follows goals. Take presses for at most one goal reward,
 * then enters the daily window only if something waits there, and closes it again before
 * returning.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Composition;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Progression.Missions;
using Keepshore.Playtest.Harness;

namespace Keepshore.Playtest.Players;

/// <summary>Takes free gifts: the rewards of goals, and the calendar's gifts of the day.</summary>
internal sealed class Gifts(ScriptedPlayer player, IServices services)
{
    /// <summary>Index of the tab with the calendar.</summary>
    private const int Calendar = 0;

    private readonly UiMissionsView _goals = services.Get<UiMissionsView>();
    private readonly UiDailyActivityView _window = services.Get<UiDailyActivityView>();

    public void Take()
    {
        if (_goals.uiMissionDoneView.buttonGetReward is { IsAvailable: true } reward)
            player.Press(reward.Object);
        // An available button alone isn't enough: without the controller's check, the window could
        // be opened in vain turn after turn.
        if (services.Get<UiDailyRewardsButtonView>().button is { IsAvailable: true } button && services.Get<IDailyRewardController>().HasAttention())
            TakeGiftsOfTheDay(button);
    }

    private void TakeGiftsOfTheDay(Button button)
    {
        var calendar = _window.uiTabDailyRewardView;
        player.PressUntil(button, _window.IsShow, "the window of the day");
        // A calendar without the daily goals needs no tab.
        if (_window.toggleGroup[Calendar] is { Object.IsActiveInScene: true } tab)
            player.PressUntil(tab.Toggle, calendar.IsShow, "the calendar");
        player.Wait(1);
        // Days come first, then chests. ToArray fixes the list before the first press, so a gift
        // that stops being ready can't disturb the loop.
        foreach (var gift in calendar.arrayDailyRewardDayFrames.Where(static day => day.stateReady.IsActive).Select(static day => day.Object)
            .Concat(calendar.collectionDailyRewardChests.GetItems().Where(static chest => chest.stateReady.IsActive)
                .Select(static chest => chest.Object)).ToArray())
        {
            var received = services.Get<UiCharItemReceivedInfoView>();
            player.Press(gift);
            player.WaitUntil(received.IsShow, "the received gift");
            player.Wait(1);
            // This has to close before the next gift, or the wait for IsShow would pass at once on
            // the old window.
            player.PressUntil(received.buttonClose, () => !received.IsShow(), "the window of the received gift to close");
        }
        player.PressUntil(_window.buttonClose, () => !_window.IsShow(), "the window to close");
    }
}
