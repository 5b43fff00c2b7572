/*
 * Tests the daily gifts, the daily goals and the window that shows both, by moving the clock of a
 * whole game. The constructor unlocks both features and restarts, so each test begins with a saved
 * game that has them. Tests then change the save, skip time and ask the controllers or press the
 * controls of the window. The calendar of gifts follows the date at once, but the goals change
 * only when a level starts, which is why many tests return home after a skip.
 */
using Keepshore.Engine.Devices;
using Keepshore.Engine.Storage;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services.Scenes;
using Xunit;

namespace Keepshore.Game.Tests.Progression;

/// <summary>Gifts and goals follow the date, and nothing is given twice, even if the clock is wrong. Each test begins at noon.</summary>
public sealed class DayTests : IDisposable
{
    private readonly GameFixture _game = new();

    public DayTests() => UnlockFeatures();

    /// <summary>
    /// These properties ask the game at each use, so that after a restart the tests reach the
    /// services of the running game and not those of the one before.
    /// </summary>
    private IDailyRewardController Calendar => _game.Get<IDailyRewardController>();
    private IDailyMissionsController Goals => _game.Get<IDailyMissionsController>();
    private UiDailyActivityView Window => _game.Get<UiDailyActivityView>();
    private long Gems => _game.GetAmount("Gem");

    [Fact]
    public void ADayGivesOneGiftEvenIfTheClockIsWrong()
    {
        var gift = Gift(1);
        // The result tells whether the gift was given. The second call must refuse it and leave
        // the gems alone.
        Assert.True(Calendar.ApplyDailyReward(gift));
        Assert.False(Calendar.ApplyDailyReward(gift));
        Assert.Equal(1, Gems);
        // Neither a wrong clock nor the evening of the same day brings a second gift.
        foreach (int hours in (int[])[-24, -24 * 400, 24 * 401, 11])
        {
            // The skips add up. From noon they lead to one day earlier, then 401 days earlier,
            // then back to the first noon, and at last to 23:00 of that same day.
            _game.Loop.Clock.SkipDate(TimeSpan.FromHours(hours));
            Assert.Equal((false, 1, false), (Calendar.ApplyDailyReward(gift), Calendar.GetCurrenDay(), Calendar.HasAttention()));
        }
        // A player who stays away continues with the next day.
        _game.Loop.Clock.SkipDate(TimeSpan.FromDays(10));
        // Ten days away still lead to day 2 and not to day 11, because the day counts gifts taken
        // and not days passed.
        Assert.Equal((2, true), (Calendar.GetCurrenDay(), Calendar.HasAttention()));
        Assert.True(Calendar.ApplyDailyRewardChest(gift) && Calendar.ApplyDailyReward(gift));
        // The chest and the gift are separate, and each is given once. As the first call returns
        // false, the second one runs too, so both refusals are checked.
        Assert.False(Calendar.ApplyDailyRewardChest(gift) || Calendar.ApplyDailyReward(gift));
        _game.Restart();
        _game.Arrive();
        // One gem from the first day and two from the second make 3, and the restart must bring
        // back both the gems and the date of the last gift.
        Assert.Equal((3, 2, false), (Gems, Calendar.GetCurrenDay(), Calendar.HasAttention()));
    }

    [Fact]
    public void AFutureDateInTheSaveDoesNotDelayTheFirstGift()
    {
        _game.Save.DailyReward.LastUsedDateTime = _game.Loop.Clock.UtcNow.AddYears(70);
        // The signal saves the changed date, which the restart then reads. Without it the restart
        // would not meet the wrong date.
        _game.Fire(new SignalSaveGame());
        _game.Restart();
        _game.Arrive();
        Assert.Equal((1, true), (Calendar.GetCurrenDay(), Calendar.HasAttention()));
    }

    [Theory]
    [InlineData(1, 1, 7, "2 4 6")]
    [InlineData(7, 1, 7, "2 4 6")]
    [InlineData(8, 8, 14, "8 10 12")]
    [InlineData(29, 29, 35, "30 32 34")]
    public void WeeksFollowEachOtherAndTheLastOneIsRepeated(int day, int first, int last, string chests)
    {
        // The save holds the number of the last day taken, so it is one less than the day that is
        // open now. Day 7 is stored as 6 and still shows days 1 to 7, while day 8 is stored as 7
        // and shows 8 to 14.
        _game.Save.DailyReward.CurrentDay = day - 1;
        Assert.Equal((first, last), Calendar.GetActualDays());
        Assert.Equal(chests, string.Join(" ", Enumerable.Range(first, 7).Where(other => Calendar.GetChestReward(other) is not null)));
        Assert.All(Enumerable.Range(first, 7), other => Assert.NotNull(Calendar.GetReward(other)));
        // Day 32 is 25 + 7: beyond the last week, the same reward object returns seven days later.
        Assert.Same(Calendar.GetReward(25), Calendar.GetReward(32));
        // Two chests take turns.
        Assert.Same(Calendar.GetChestReward(2), Calendar.GetChestReward(6));
        Assert.NotSame(Calendar.GetChestReward(2), Calendar.GetChestReward(4));
    }

    [Fact]
    public void GoalsBringPointsAndPointsOpenChestsUntilTheNextDay()
    {
        // The wood is given before the restart, so the 120 shown afterwards also proves that
        // progress is saved.
        _game.Give("Wood", 120);
        _game.Restart();
        _game.Arrive();
        var wood = Goal("Get_X_ResOfType_Y");
        Assert.Equal(("120/200", false, 0), (wood.GetProgressBarText(), Goals.Claim(wood), Goals.GetAccumulatedPoints()));
        _game.Give("Wood", 80);
        _game.Wait(1.1f);
        Assert.True(Goals.HasAttention());
        Assert.Equal((true, false), (Goals.Claim(wood), Goals.Claim(wood)));
        Assert.True(Goals.Claim(Goal("GameLaunch")));
        // The two claims bring 25 points together, which is not enough for the first chest. The 30
        // written into the save below are enough.
        Assert.Equal((25, false, false), (Goals.GetAccumulatedPoints(), Goals.IsChestReady(0), Goals.HasAttention()));
        _game.Save.DailyMissions.AccumulatedPoints = 30;
        Assert.Equal((true, false), (Goals.ApplyMissionRewardChest(0, Gift(1)), Goals.ApplyMissionRewardChest(0, Gift(1))));
        Assert.Equal(1, Gems);

        // Setting the clock back only makes the day longer.
        _game.Loop.Clock.SkipDate(TimeSpan.FromHours(-11));
        // A return starts a level, the moment at which the goals of an ended day are replaced.
        // Going from noon back to 01:00 must not count as such an end, nor must going forward to
        // noon again.
        ReturnHome();
        Assert.Equal((30, true, false), (Goals.GetAccumulatedPoints(), Goal("GameLaunch").IsClaimed, Goals.IsChestReady(0)));
        _game.Loop.Clock.SkipDate(TimeSpan.FromHours(11));
        ReturnHome();
        Assert.Equal((30, true), (Goals.GetAccumulatedPoints(), Goal("Get_X_ResOfType_Y").IsClaimed));
        _game.Loop.Clock.SkipDate(TimeSpan.FromDays(1));
        _game.Wait(1.1f);
        // The old goals stay until a level starts.
        Assert.Equal((30, true), (Goals.GetAccumulatedPoints(), Goal("Get_X_ResOfType_Y").IsClaimed));
        ReturnHome();
        // Points, opened chests and progress are all reset together.
        Assert.Equal((0, false, "0/200"), (Goals.GetAccumulatedPoints(), Goals.IsChestOpened(0), Goal("Get_X_ResOfType_Y").GetProgressBarText()));
    }

    /// <summary>What he has felled may land, or grow back, before he returns.</summary>
    [Fact]
    public void AGoalGoesOnAfterTheHeroHasFallen()
    {
        _game.Sail(1);
        var characters = _game.Get<ICharactersController>();
        _game.Give("Wood", 10);
        characters.PlayerMain!.DeathSelf();
        // While PlayerMain is null there is no hero, and the next ten logs arrive in just that
        // time. They must count as well: 3 times 10 gives the 30 checked at the end.
        _game.StepUntil(() => characters.PlayerMain is null, "his death");
        _game.Give("Wood", 10);
        _game.StepUntil(() => characters.PlayerMain is not null, "his return");
        _game.Give("Wood", 10);
        Assert.Equal("30/200", Goal("Get_X_ResOfType_Y").GetProgressBarText());
    }

    /// <summary>The day of goals ends some seconds after midnight.</summary>
    [Fact]
    public void AReturnRightAfterMidnightDoesNotKeepTheOldGoalsForAnotherDay()
    {
        var midnight = _game.Loop.Clock.UtcNow.Date.AddDays(1);
        // The goals are now in use 30 seconds before midnight. Five seconds after it they still
        // hold, but that return must not prolong them, so five minutes after midnight they are
        // gone.
        ReturnHomeAt(midnight.AddSeconds(-30));
        _game.Save.DailyMissions.AccumulatedPoints = 30;
        ReturnHomeAt(midnight.AddSeconds(5));
        Assert.Equal(30, Goals.GetAccumulatedPoints());
        ReturnHomeAt(midnight.AddMinutes(5));
        Assert.Equal(0, Goals.GetAccumulatedPoints());

        void ReturnHomeAt(DateTime time)
        {
            // The skip is the difference to the present time, so the return begins at the given
            // time however long the previous one took.
            _game.Loop.Clock.SkipDate(time - _game.Loop.Clock.UtcNow);
            ReturnHome();
        }
    }

    [Fact]
    public void AWrongClockDelaysNothingLongerThanADay()
    {
        _game.Loop.Clock.SkipDate(TimeSpan.FromDays(400));
        ReturnHome();
        Assert.True(Calendar.ApplyDailyReward(Gift(1)));
        // The gift was taken and the goals begun 400 days ahead. Back at the real date, both must
        // count down from a day at most instead of 400, and be ready after one more day.
        _game.Loop.Clock.SkipDate(TimeSpan.FromDays(-400));
        ReturnHome();
        Assert.True(Goals.HasLeftTime(out var goals) && Calendar.HasLeftTime(out var gift) && goals <= TimeSpan.FromDays(1) && gift <= TimeSpan.FromDays(1));
        _game.Loop.Clock.SkipDate(TimeSpan.FromDays(1));
        Assert.False(Goals.HasLeftTime(out _) || Calendar.HasLeftTime(out _));
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(7)]
    public void AnInvalidSavedTabOpensAnExistingOne(int stored)
    {
        // The tabs are numbered 0 and 1, so the two stored values lie below and above the valid
        // range.
        _game.Get<Preferences>().Set("DailyActivity.Toggle.State", stored);
        _game.Restart();
        _game.Arrive();
        _game.Press(_game.Get<UiDailyRewardsButtonView>().button);
        Assert.Contains(Window.toggleGroup, static tab => tab.Toggle.IsOn);
    }

    [Fact]
    public void MoneyFromAGiftIsShownInAWindowUntilThePlayerClosesIt()
    {
        var received = _game.Get<UiCharItemReceivedInfoView>();
        _game.Press(_game.Get<UiDailyRewardsButtonView>().button);
        _game.Wait(.6f);
        _game.Press(Window.toggleGroup[0].Toggle);
        _game.Press(Window.uiTabDailyRewardView.arrayDailyRewardDayFrames[0].buttonSelect);
        _game.StepUntil(received.IsShow, "what was taken");
        // Ten seconds without input show that the window does not close by itself.
        _game.Wait(10);
        Assert.True(received.IsOpen);
        _game.Press(Key.Escape);
        _game.Wait(.4f);
        // Escape closes only the window on top; the daily window below it stays open.
        Assert.Equal((false, true), (received.IsShow(), Window.IsShow()));
    }

    [Fact]
    public void TheWindowShowsGearOnePieceAfterTheOtherAndWorksWithKeys()
    {
        // Both the gift and the chest of the twelfth day contain gear.
        _game.Save.DailyReward.CurrentDay = 11;
        _game.Press(_game.Get<UiDailyRewardsButtonView>().button);
        _game.Wait(.6f);
        _game.Press(Window.toggleGroup[0].Toggle);
        var (frames, chests) = (Window.uiTabDailyRewardView.arrayDailyRewardDayFrames, Window.uiTabDailyRewardView.collectionDailyRewardChests.GetItems());
        // The saved 11 makes this day 12 in the week from 8 to 14, which is frame 4, since 8 + 4 =
        // 12. Chests lie on days 8, 10 and 12, so chest 2 is the one of today and chest 1 belongs
        // to day 10.
        Assert.Equal([false, false, false, false, true, false, false], frames.Select(static frame => frame.buttonSelect.IsInteractable));
        // The chest of day 10 cannot be taken today, so a press only shows its contents. That
        // popup must be gone after the presses that follow.
        _game.Press(chests[1].buttonSelect);
        Assert.True(chests[1].uiChestRewardsPopUpView.Object.IsActive);
        _game.Press(chests[2].buttonSelect);
        _game.Press(frames[4].buttonSelect);
        Assert.False(chests[1].uiChestRewardsPopUpView.Object.IsActive);
        var received = _game.Get<UiCharItemReceivedInfoView>();
        for (int i = 0; i < 2; i++)
        {
            // The check of IsClosing keeps the first piece, while its window still fades, from
            // being taken for the second one.
            _game.StepUntil(() => received is { IsClosing: false } && received.IsShow(), "what was taken");
            // Both rewards count as taken from the start, even while their pieces are still being
            // shown.
            Assert.False(frames[4].buttonSelect.IsInteractable || chests[2].stateReady.IsActive);
            if (i == 0)
                received.buttonClose.Click();
            else
                _game.Press(Key.Escape);
            _game.Wait(.3f);
        }
        _game.Wait(1);
        Assert.False(received.IsShow());

        // Twelve hours after noon the next day has begun, and day 13 is frame 5.
        _game.Loop.Clock.SkipDate(TimeSpan.FromHours(12));
        _game.Wait(1.1f);
        Assert.True(frames[5].buttonSelect.IsInteractable);
        // The limit of 20 presses ends the loop if Tab never reaches the frame; the checks after
        // it then fail.
        for (int i = 0; i < 20 && _game.Loop.Canvases.Presses.Focus.Widget != frames[5].buttonSelect; i++)
            _game.Press(Key.Tab);
        _game.Press(Key.Enter);
        Assert.False(frames[5].buttonSelect.IsInteractable);
    }

    /// <summary>Otherwise the next press would do nothing, although another gift waits.</summary>
    [Fact]
    public void FromAnOpenedChestTheFocusGoesOnToTheGiftOfTheDay()
    {
        _game.Save.DailyReward.CurrentDay = 11;
        _game.Press(Key.Tab);
        _game.Press(_game.Get<UiDailyRewardsButtonView>().button);
        _game.Wait(.6f);
        Window.toggleGroup[0].Toggle.Click();
        // The focus object is kept and its Widget is read anew each time, so it shows where the
        // focus is at that moment.
        var focus = _game.Loop.Canvases.Presses.Focus;
        var chest = Window.uiTabDailyRewardView.collectionDailyRewardChests.GetItems()[2].buttonSelect;
        for (int i = 0; i < 20 && focus.Widget != chest; i++)
            _game.Press(Key.Tab);
        _game.Press(Key.Enter);
        _game.StepUntil(_game.Get<UiCharItemReceivedInfoView>().IsShow, "what was in it");
        _game.Wait(1);
        _game.Press(Key.Escape);
        _game.Wait(.5f);
        // Frame 4 is the gift of day 12, which is still waiting after the chest of the same day
        // was opened.
        Assert.Same(Window.uiTabDailyRewardView.arrayDailyRewardDayFrames[4].buttonSelect, focus.Widget);
    }

    [Fact]
    public void AChestKeepsTheContentsThatThePlayerHasSeenUntilHeLeaves()
    {
        _game.Save.DailyReward.CurrentDay = 11;
        // Looking twice in one visit must give the same text, and only the return home may change
        // the contents.
        string first = Look();
        Assert.Equal(first, Look());
        ReturnHome();
        Assert.NotEqual(first, Look());

        // What all chests of the goals show, and the gifts and chests of a week with gear.
        string Look()
        {
            _game.Press(_game.Get<UiDailyRewardsButtonView>().button);
            _game.Wait(.6f);
            var contents = new List<SlotRewardCommonView>();
            foreach (int tab in (int[])[1, 0])
            {
                // Tab 0 comes last, so the gifts of the week are read below while their own tab is
                // open.
                Window.toggleGroup[tab].Toggle.Click();
                contents.AddRange(Window.Object.FindAll<UiDailyRewardChestView>().SelectMany(static chest => chest.collectionSlotRewardCommon.GetItems()));
            }
            contents.AddRange(Window.uiTabDailyRewardView.arrayDailyRewardDayFrames.SelectMany(static day => day.collectionSlotRewardCommon.GetItems()));
            Window.buttonClose.Click();
            _game.Wait(.4f);
            // Gear is compared by its id and everything else by the amount shown.
            return string.Join(' ', contents.Select(static slot => slot.slotItemView.Object.IsActive
                ? slot.slotItemView.Id : slot.slotItemCurrencyView.textAmount.Text));
        }
    }

    [Fact]
    public void EveryGoalHasAWayThatThePlayerIsShown()
    {
        var items = Window.uiTabDailyMissionView.collectionDailyMissionItems;
        // The kinds are copied into a list first, because each check runs the game on, and the
        // goals could change meanwhile.
        foreach (string kind in Goals.GetMissions().Select(static mission => mission.MissionData.MissionType).ToList())
            Assert.True(IsShown(kind), kind);
        _game.Building("Castle").LevelUp(2);
        _game.Building("BuildingGateEast").LevelUp(1);
        _game.Wait(10);
        Assert.True(IsShown("Open_X_Chests") && _game.Get<UiShopView>().IsShow());
        // After the last goal of the story, a journey brings the next one.
        _game.Get<IMissionsController>().SetNewMissionIndexDebug(_game.Get<IMissionsController>().GetMaxMissionIndex() + 1);
        Assert.True(IsShown("Complete_X_Missions"));

        // Presses the button that leads to a goal and tells whether the player sees a way: the
        // daily window must close, and either the camera moves or another window takes the focus.
        // A completed goal needs no way and counts as shown.
        bool IsShown(string kind)
        {
            _game.StepUntil(() => _game.Loop.Director.IsIdle, "the camera");
            // Windows may lie on top of each other, so Escape is pressed until none holds the
            // focus.
            while (_game.Loop.Canvases.FocusHolder is not null)
            {
                _game.Press(Key.Escape);
                _game.Wait(.5f);
            }
            _game.Press(_game.Get<UiDailyRewardsButtonView>().button);
            _game.Wait(1.1f);
            Window.toggleGroup[1].Toggle.Click();
            if (Goal(kind).IsCompleted)
                return true;
            items.GetItems().Single(item => item.textMission.Text == Goal(kind).GetCaption()).buttonGo.Click();
            _game.Wait(.5f);
            return !Window.IsShow() && (!_game.Loop.Director.IsIdle || _game.Loop.Canvases.FocusHolder is not null);
        }
    }

    [Fact]
    public void PointsAreKeptWhenTheGameIsLeftWhileTheyFly()
    {
        _game.Press(_game.Get<UiDailyRewardsButtonView>().button);
        _game.Wait(1.1f);
        Window.toggleGroup[1].Toggle.Click();
        Window.uiTabDailyMissionView.collectionDailyMissionItems.GetItems()[0].buttonClaim.Click();
        _game.Wait(.2f);
        _game.Restart();
        _game.Arrive();
        // The points must be counted with the claim itself and not when they land, because the
        // game is left 0.2 seconds after the click.
        Assert.Equal(10, Goals.GetAccumulatedPoints());
    }

    [Fact]
    public void TheButtonAppearsWithTheFirstFeatureAndOpensTheNewTab()
    {
        // The common game has both features unlocked already, so this test needs a fresh one.
        using var game = new GameFixture();
        game.Arrive();
        var (button, hand) = (game.Get<UiDailyRewardsButtonView>().button, game.Get<UiAccentHandView>());
        foreach (var (tab, building, level) in (ReadOnlySpan<(int, string, int)>)[(0, "BuildingHouse1", 2), (1, "BuildingCart", 1)])
        {
            // In the first round nothing is unlocked yet and the button is missing. In the second,
            // the gifts unlocked by the house have already brought it.
            Assert.Equal(tab == 1, button.IsLive);
            game.Building(building).LevelUp(level);
            game.StepUntil(hand.IsShow, "the hand");
            game.Press(hand.buttonClose);
            var window = game.Get<UiDailyActivityView>();
            Assert.Equal((true, true), (window.IsShow(), window.toggleGroup[tab].Toggle.IsOn));
            // A single tab needs no choice.
            Assert.Equal(tab == 1, window.toggleGroup[0].Toggle.IsLive);
            window.buttonClose.Click();
            game.Wait(.4f);
        }
        Assert.True(game.Save.DailyMissionsActive);
        // A journey has no button, but goals still count there.
        game.Sail();
        Assert.False(game.Get<UiDailyRewardsButtonView>().button.IsLive);
        Assert.Contains(game.Get<IDailyMissionsController>().GetMissions(), static mission => mission.MissionData.MissionType == "Defeat_X_Enemies");
    }

    public void Dispose() => _game.Dispose();

    private void UnlockFeatures()
    {
        _game.Arrive();
        // The gems start from 0, so that later amounts are exactly what the gifts gave. House
        // level 2 unlocks the gifts and cart level 1 the goals.
        _game.Set(("Gem", 0));
        foreach (var (building, level) in (ReadOnlySpan<(string, int)>)[("BuildingHouse1", 2), ("BuildingCart", 1)])
            _game.Building(building).LevelUp(level);
        _game.Restart();
        _game.Arrive();
    }

    /// <summary>
    /// Starts the home level again within the running game, unlike a restart, which begins from the
    /// save.
    /// </summary>
    private void ReturnHome()
    {
        _game.Get<ISceneController>().LoadGameLevel();
        _game.Arrive();
    }

    private RewardsListItem Gift(int gems) => new() { Currencies = [_game.MakeAmount("Gem", gems)] };

    /// <summary>
    /// Looks the goal up at each call, since a new day replaces the goals. Single throws if the
    /// kind is missing or occurs twice.
    /// </summary>
    private Mission Goal(string kind) => Goals.GetMissions().Single(mission => mission.MissionData.MissionType == kind);
}
