/*
 * Repeats one pass per day: open the window, take the gift, reach and claim goals, close the
 * window, move the clock to a later morning and restart. Play holds this loop and adds a special
 * step on two of the days. TakeGift and ReachGoals press what a player would press, then ask the
 * two controllers whether the result is right. Gifts are judged by comparing DescribePossessions
 * before and after a press. The passes build on each other, as each expects the calendar to have
 * moved on by exactly one day.
 */
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Players;

namespace Keepshore.Playtest.Scenarios.Progression;

/// <summary>
/// Plays eight days. Each has a gift and new goals, whose points open chests; every second day has another chest. On the third evening the window stays
/// open until midnight. On the fifth day the player sets the clock back and forward again, which must gain nothing.
/// </summary>
internal sealed class DaysScenario() : Scenario(PreparedGame.SecondChapter)
{
    private const int Days = 8;

    private UiDailyActivityView Window => Services.Get<UiDailyActivityView>();
    private UiTabDailyRewardView Calendar => Window.uiTabDailyRewardView;
    private UiTabDailyMissionView GoalsTab => Window.uiTabDailyMissionView;
    private IDailyRewardController Gifts => Services.Get<IDailyRewardController>();
    private IDailyMissionsController DailyGoals => Services.Get<IDailyMissionsController>();

    protected override void Play()
    {
        for (int day = 1; day <= Days; day++)
        {
            Arrive(SceneNames.Home);
            Player.Wait(2);
            Shot($"{day}-morning");
            Player.Press(Services.Get<UiDailyRewardsButtonView>().button.Object);
            Player.WaitUntil(Window.IsShow, "the window of the day");
            Player.Wait(.5f);
            TakeGift(day);
            ReachGoals(day);
            if (day == 3)
                StayUp(day);
            else if (day == 5)
                ChangeClock(day);
            Close(Window);
            Player.Wait(3);
            // Leads to 8:00 UTC of the next date: at 21:00 it skips 3 + 8 hours. After the third
            // evening midnight has already passed, so this skips one more date, yet the next pass
            // expects day 4. The calendar therefore must not move on while a gift is waiting.
            Player.Loop.Clock.SkipDate(UntilMidnight + TimeSpan.FromHours(8));
            Restart();
        }
    }

    private TimeSpan UntilMidnight => Player.Loop.Clock.UtcNow.Date.AddDays(1) - Player.Loop.Clock.UtcNow;

    private void TakeGift(int day)
    {
        Player.Press(Window.toggleGroup[0].Object);
        Player.Wait(.8f);
        // HasLeftTime tells that the gift is taken and the next one is still to come, so it must
        // be false here and true after the press.
        bool isTaken = Gifts.HasLeftTime(out _);
        Check(Gifts.GetCurrenDay() == day && !isTaken, $"On day {day} the calendar shows day {Gifts.GetCurrenDay()}");
        Shot($"{day}-gift");
        // The calendar starts again after seven frames: day 7 has index 6, and day 8 has index 0.
        var frame = Calendar.arrayDailyRewardDayFrames[(day - 1) % 7];
        var before = DescribePossessions();
        Player.Press(frame.Object);
        ReadGains($"{day}-gift-opened");
        Check(DescribePossessions() != before, $"Day {day} had no gift");
        // The second press must change nothing, so the description is taken anew after the first.
        before = DescribePossessions();
        Player.Press(frame.Object);
        Player.Wait(.7f);
        Check(DescribePossessions() == before && Gifts.HasLeftTime(out _), $"The gift of day {day} was given twice");
        // Copies the ready chests first, because opening one can change the state by which they
        // are chosen.
        foreach (var chest in Calendar.collectionDailyRewardChests.GetItems().Where(static chest => chest.stateReady.IsActive).ToArray())
        {
            Check(day % 2 == 0, $"Unexpected chest on day {day}");
            Player.Press(chest.Object);
            ReadGains($"{day}-chest-opened");
            Check(DescribePossessions() != before, $"The chest of day {day} was empty");
        }
        Check(!Gifts.HasAttention(), $"Gifts are left on day {day}");
        if (day == 1)
        {
            Player.Press(Calendar.collectionDailyRewardChests.GetItems()[0].Object);
            Player.Wait(.5f);
            Shot("1-chest-closed");
        }
    }

    private void ReachGoals(int day)
    {
        Player.Press(Window.toggleGroup[1].Object);
        Player.Wait(.8f);
        Check(DailyGoals.GetAccumulatedPoints() == 0, $"Day {day} begins with {DailyGoals.GetAccumulatedPoints()} points");
        Shot($"{day}-goals");
        var (purse, gear) = (Services.Get<ICurrencyController>(), Services.Get<IInventoryItemsProvider>());
        // Supplies coins, wood and one upgrade, so that at least three of the day's goals are
        // completed without playing them out. First throws if no item can be upgraded.
        purse.AddCurrency(purse.MakeAmount("Wood", 200));
        purse.AddCurrency(purse.MakeAmount("RegularCoins", 1000));
        gear.Upgrade(gear.GetAvailableItems().First(item => gear.CanUpgrade(item.Guid!, out _, out _)).Guid!, fireEvents: true);
        Player.WaitUntil(() => DailyGoals.GetMissions().Count(static mission => mission.IsCompleted) >= 3, "three goals");
        // Finished goals move to the top when the tab is opened again.
        Player.Press(Window.toggleGroup[0].Object);
        Player.Press(Window.toggleGroup[1].Object);
        Player.Wait(.7f);
        Shot($"{day}-goals-reached");
        foreach (var item in GoalsTab.collectionDailyMissionItems.GetItems().Where(static item => item.stateReady.IsActive).ToArray())
        {
            Player.Press(item.buttonClaim.Object);
            Player.Wait(.4f);
        }
        Shot($"{day}-points");
        Player.Wait(1.6f);
        // Counts completed goals whether claimed or not, so one that was left unclaimed makes the
        // sums differ. Three completed goals of 20 points must have brought 60.
        Check(DailyGoals.GetAccumulatedPoints() == DailyGoals.GetMissions().Where(static mission => mission.IsCompleted)
            .Sum(static mission => mission.GetPoints()), "Points were lost");
        Player.Press(GoalsTab.collectionDailyRewardChests.GetItems()[0].Object);
        ReadGains($"{day}-points-chest");
        // HasAttention must be false as well: nothing may be left to claim.
        Check(DailyGoals.IsChestOpened(0) && !DailyGoals.HasAttention(), "The chest is not open");
        Shot($"{day}-goals-claimed");
    }

    /// <summary>Keeps the window open until the next gift appears.</summary>
    private void StayUp(int day)
    {
        Player.Press(Window.toggleGroup[0].Object);
        // Stops two seconds before midnight, so that the day changes in the open window and not
        // during a restart.
        Player.Loop.Clock.SkipDate(UntilMidnight - TimeSpan.FromSeconds(2));
        Player.Wait(1);
        Shot($"{day}-before-midnight");
        Player.WaitUntil(() => Gifts.GetCurrenDay() == day + 1, "midnight", timeout: 90);
        Player.Wait(1.5f);
        Shot($"{day}-after-midnight");
        // Index of the following day: after day 3 it is 3, the fourth frame.
        Check(Calendar.arrayDailyRewardDayFrames[day % 7].stateReady.IsActive, "The window does not show the new day");
    }

    private void ChangeClock(int day)
    {
        var before = DescribePossessions();
        // The steps add up to 0: one day back, 31 days back in all, then forward to the old date.
        // At each stop no gift may be waiting and the goals must still have time left.
        foreach (int days in (int[])[-1, -30, 31])
        {
            Player.Loop.Clock.SkipDate(TimeSpan.FromDays(days));
            Player.Wait(1.5f);
            Check(!Gifts.HasAttention() && DailyGoals.HasLeftTime(out _), $"Changing the clock by {days} days gives a gift");
            Player.Press(Window.toggleGroup[0].Object);
            Player.Press(Calendar.arrayDailyRewardDayFrames[(day - 1) % 7].Object);
            Player.Wait(.6f);
        }
        Check(DescribePossessions() == before, "Changing the clock gave something");
    }

    private void ReadGains(string name)
    {
        var received = Services.Get<UiCharItemReceivedInfoView>();
        Player.WaitUntil(received.IsShow, "the received gift");
        Player.Wait(2);
        Shot(name);
        Close(received);
        Player.Wait(.3f);
    }

    /// <summary>Describes everything that a gift may add to.</summary>
    private string DescribePossessions()
    {
        // Items and skins enter by their count, so a changed level alone makes no difference to
        // the comparison.
        var save = Services.Get<IGameDataController>().CurrentGameData;
        return $"{string.Join(", ", Services.Get<ICurrencyController>().Currencies)}; {save.InventoryItems.Count} items, {save.Skins.Count} skins";
    }
}
