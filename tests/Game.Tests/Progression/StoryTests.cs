/*
 * Follows the story through restarts, battles and unusual rows, and checks that each mission
 * begins, ends and pays as often as it should. A Town holds the game and offers the moves of a
 * player, such as giving goods, building and restarting. Some tests use the real story and jump to
 * an index in it; the others call StartStory, which puts their own rows in its place and begins at
 * the first. WaitForGoal then steps the game until the goal on screen has the expected caption, so
 * it marks the moment from which progress and prices can be read. The views and the controller are
 * looked up at each use, because a restart lies between many of the checks.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Construction.Castle;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Inventory.Lessons;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Tests.Buildings;
using Keepshore.Game.Ui.Localization;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Progression;

/// <summary>The missions of the story follow each other, whatever comes between them, and each is paid once.</summary>
public sealed class StoryTests : IDisposable
{
    private readonly Town _town = new();

    /// <summary>
    /// Read anew at each use, as are the properties below, so that after a restart a test doesn't
    /// go on with objects of the game before.
    /// </summary>
    private GameFixture Game => _town.Game;
    private IMissionsController Missions => Game.Get<IMissionsController>();
    private UiMissionActiveView Goal => Game.Get<UiMissionsView>().uiMissionActiveView;
    private Button RewardButton => Game.Get<UiMissionsView>().uiMissionDoneView.buttonGetReward;

    [Fact]
    public void AMissionContinuesAfterARestartAndPaysOnce()
    {
        WaitForGoal("Gather: Wood");
        _town.Give("Wood", 5);
        Assert.Equal("5/8", Goal.textProgress.Text);
        _town.Restart();
        WaitForGoal("Gather: Wood");
        Assert.Equal("5/8", Goal.textProgress.Text);
        int begun = 0;
        // Subscribed after the restart and once the first goal is on show, so only the change to
        // the second mission is counted.
        using var subscription = Missions.OnCurrentMissionChange.Subscribe(_ => begun++);
        long coins = _town.GetAmount("RegularCoins");
        // Together with the 5 from before the restart this makes the required 8.
        _town.Give("Wood", 3);
        WaitForGoal("Build: Red house");
        // Leaves time for a second payment or a second change, which the totals below would
        // reveal: 5 coins, index 1 and one change.
        Game.Wait(3);
        Assert.Equal((coins + 5, 1, 1), (_town.GetAmount("RegularCoins"), Missions.GetCurrentMissionIndex(), begun));
    }

    [Fact]
    public void ARewardIsKeptAcrossARestartUntilItIsTaken()
    {
        const int Woodcutter = 5, Coins = 20;
        Missions.SetNewMissionIndexDebug(Woodcutter);
        // The woodcutter comes last because the first house and the tent have to stand before it,
        // as a later test shows.
        foreach (string id in (string[])["BuildingHouse1", "BuildingTradeTent", "BuildingWoodcutter"])
            _town.Build(id);
        _town.StepAside();
        Game.StepUntil(() => RewardButton.IsAvailable, "the reward");
        _town.Restart();
        Game.StepUntil(() => RewardButton.IsAvailable, "the reward again");
        long coins = _town.GetAmount("RegularCoins");
        RewardButton.Click();
        // The second click must not pay again. The sum below allows for one reward of 20 only.
        RewardButton.Click();
        // The reward is kept if the game is left while it flies.
        Game.Step(2);
        // Two frames after the click the coins are still on their way. The index and the coins
        // have to be right even so, which means that neither depends on the end of the flight.
        _town.Restart();
        Game.Wait(3);
        Assert.Equal((coins + Coins, Woodcutter + 1), (_town.GetAmount("RegularCoins"), Missions.GetCurrentMissionIndex()));
    }

    [Fact]
    public void OnlyVictoriesSinceItsBeginningCountForAMission()
    {
        const int Island = 27;
        // The story stands just before the mission for an island, and the save is then moved on by
        // hand. That way the mission is the current one without having begun.
        Missions.SetNewMissionIndexDebug(Island - 1);
        Game.Wait(1);
        (Game.Save.LastLevelIndex, Game.Save.MissionIndex) = (3, Island);
        // The first pass restarts with a mission that hasn't begun: the stored victory is dropped
        // and no reward appears. This start begins it, so in the second pass the same victory
        // counts. The counter is back at 0 both times.
        foreach (bool hasBegun in (bool[])[false, true])
        {
            Game.Save.MissionBattleWinCount = 1;
            // The restart reads the save again, so the changed fields have to be written first.
            Game.Fire(new SignalSaveGame());
            _town.Restart();
            Game.Wait(6);
            Assert.Equal((hasBegun, 0), (RewardButton.IsAvailable, Game.Save.MissionBattleWinCount));
        }
    }

    [Fact]
    public void WhatABattleBroughtCountsOnce()
    {
        StartStory(new MissionData { MissionType = "Get_X_ResOfType_Y", ParamX = "50", ParamY = "Wood" });
        WaitForGoal("Get: Wood");
        // Imitates the loot of a battle, which is credited to the mission at the next start of the
        // level.
        Game.Save.LastRewardCurrenciesInBattleForMissions = new() { ["Wood"] = 20 };
        for (int journey = 0; journey < 2; journey++)
        {
            Game.Get<ISceneController>().Restart();
            Game.Arrive();
            WaitForGoal("Get: Wood");
            // The second journey must not add the loot again, which would give "40/50".
            Assert.Equal("20/50", Goal.textProgress.Text);
        }
    }

    [Fact]
    public void MissionsWithNothingToDoAreSkippedAndTheStoryEndsOnce()
    {
        // Subscribed before the story starts, since missions with nothing to do can end straight
        // away. The list shows the order as well as any repetition.
        var ends = new List<int>();
        using var subscription = Missions.OnCurrentMissionComplete.Subscribe(mission => ends.Add(mission.MissionData.Number));
        // Without an arrow, the player wouldn't know where to find the wood of the third mission.
        StartStory(
            new() { Number = 1, MissionType = "Unknown" },
            new() { Number = 2, MissionType = "BuildBuilding_X", ParamX = "Nowhere" },
            new() { Number = 3, MissionType = "Get_X_ResOfType_Y", ParamX = "5", ParamY = "Wood", ArrowType = "None" },
            new() { Number = 4, MissionType = "UpgradeBuilding_X_ToLevel_Y", ParamX = "Castle", ParamY = "1" },
            new() { Number = 5, MissionType = "DummyMission" });
        // Five rows have the indices 0 to 4, so 5 means that the last one is over.
        Game.StepUntil(() => Missions.GetCurrentMissionIndex() == 5, "the end");
        // A signal that concerns castle goals must not make the finished story end once more.
        Game.Fire(new SignalUpgradeCastleLevelUpRawComplete());
        Game.Wait(3);
        // No mission is created for the unknown kind, so none ends.
        Assert.Equal([2, 3, 4, 5], ends);
        Assert.False(Goal.Object.IsActiveInScene);
    }

    [Fact]
    public void TheLastMissionIsRepeatedAtEachStart()
    {
        // One past the last index is where a finished story stands. After a restart it has to come
        // back to the last row with a mission that is running.
        Missions.SetNewMissionIndexDebug(Missions.GetMaxMissionIndex() + 1);
        _town.Restart();
        Game.StepUntil(() => Missions.CurrentMission is { IsDispose: false }, "the last mission");
        Assert.Equal(Missions.GetMaxMissionIndex(), Missions.GetCurrentMissionIndex());
    }

    [Fact]
    public void MissionsThatUnlockAnotherComeFirst()
    {
        // The woodcutter can't be built yet. The story shows the missing steps as mock missions,
        // first the house and then the tent, and names the real goal beside them.
        StartStory(new MissionData { MissionType = "BuildBuilding_X", ParamX = "BuildingWoodcutter", RewardCurrency = "Gem", RewardValue = 5 });
        WaitForGoal("Build: Red house");
        Assert.Equal((true, "Goal: Woodcutter"), (Missions.CurrentMission!.IsMockMission, Goal.textIsMock.Text));
        _town.Build("BuildingHouse1");
        WaitForGoal("Build: Trade tent");
        _town.Build("BuildingTradeTent");
        WaitForGoal("Build: Woodcutter");
        // With both requirements met, the goal is the mission of the row itself, and only this one
        // brings the reward.
        Assert.False(Missions.CurrentMission!.IsMockMission);
        _town.Build("BuildingWoodcutter");
        Game.StepUntil(() => RewardButton.IsAvailable, "the reward");

        // A requirement can also be a level of the player: 5 for the cart, 4 for the next level of
        // the castle.
        StartStory(new MissionData { MissionType = "BuildBuilding_X", ParamX = "BuildingCart" });
        WaitForGoal("Reach level 5");
        StartStory(new MissionData { MissionType = "UpgradeBuilding_X_ToLevel_Y", ParamX = "Castle", ParamY = "2" });
        WaitForGoal("Reach level 4");
        // A no-break space stands between "Lv" and the number, so a normal space would fail the
        // comparison.
        Assert.Equal("Goal: Castle Lv\u00A02", Goal.textIsMock.Text);
        // The woodcutter was built above, so nothing comes before this goal and it shows its own
        // progress and price.
        StartStory(new MissionData { MissionType = "UpgradeBuilding_X_ToLevel_Y", ParamX = "BuildingWoodcutter", ParamY = "2" });
        WaitForGoal("Improve: Woodcutter");
        Assert.Equal(("1/2", true), (Goal.textProgress.Text,
            Goal.uiMissionResourcesView.collectionCurrencyView.GetItems().Any(static item => item.Amount.Id == "RegularCoins")));
        Game.Get<ILocalizationProvider>().ChangeLanguage("German");
        // The caption of a goal on show follows the language at once, without a step.
        Assert.Equal("Verbessere: Holzfäller", Goal.textCaption.Text);
    }

    /// <summary>The town grows only once the player has taken the reward of his new level.</summary>
    [Fact]
    public void AGoalForALevelEndsOnce()
    {
        StartStory(new MissionData { MissionType = "UpgradeBuilding_X_ToLevel_Y", ParamX = "Castle", ParamY = "2" });
        WaitForGoal("Reach level 4");
        int ends = 0;
        using var subscription = Missions.OnCurrentMissionComplete.Subscribe(_ => ends++);
        // Enough for level 4, which ends the mock mission and makes way for the castle itself.
        _town.Give("Experience", 200);
        WaitForGoal("Improve: Castle");
        Assert.Equal(1, ends);
        // The mark appears later than the goal. The count is checked again after it, because the
        // growth of the town must not end the same goal a second time.
        Game.StepUntil(() => _town.UpgradeZone("Castle").Object.IsActiveInScene, "the mark of the castle");
        Assert.Equal((1, "Improve: Castle"), (ends, Goal.textCaption.Text));
    }

    /// <summary>The tavern also needs the bakery, and on the way there the castle has to grow.</summary>
    [Fact]
    public void ALevelWhoseRewardWaitsHidesNoOtherRequirement()
    {
        StartStory(new MissionData { MissionType = "BuildBuilding_X", ParamX = "BuildingTavern" });
        WaitForGoal("Reach level 13");
        // With the level reached, the castle is the next requirement. The goal must move on to it
        // although the reward of the level hasn't been taken.
        _town.Give("Experience", Game.Get<GameConfig>().GetLevelsConfigData().GetTotalExperienceForLevel(13));
        WaitForGoal("Improve: Castle");
    }

    /// <summary>Goals outside the story lead to the goal of the story. As that one itself, they have nowhere to lead.</summary>
    [Theory]
    [InlineData("Complete_X_Missions", "Finish goals at the top left")]
    [InlineData("Open_X_Chests", "Open chests")]
    public void AGoalThatLeadsToTheStoryDoesntLeadToItself(string kind, string caption)
    {
        StartStory(new MissionData { MissionType = kind, ParamX = "1" });
        WaitForGoal(caption);
        Game.Press(Goal.buttonFlyToTarget);
        // The press finds no target here. The button must not stay locked as if a flight were
        // under way.
        Assert.True(Goal.buttonFlyToTarget.IsInteractable);
    }

    [Fact]
    public void TheCostsOfAGoalShowWhatThePlayerLacks()
    {
        const int Price = 15;
        StartStory(new MissionData { MissionType = "BuildBuilding_X", ParamX = "BuildingHouse1" });
        WaitForGoal("Build: Red house");
        var costs = Goal.uiMissionResourcesView;
        var wood = Assert.Single(costs.collectionCurrencyView.GetItems());
        // 14 of 15 wood still show the colour for too little; the next unit changes it at once.
        _town.Give("Wood", Price - 1);
        Assert.Equal(costs.colorNotEnough, wood.textAmount.Tint);
        _town.Give("Wood", 1);
        Assert.Equal(costs.colorEnough, wood.textAmount.Tint);
        // A tick replaces the amount as soon as it is paid.
        _town.StopIn(_town.BuildZone("BuildingHouse1"));
        // The item passes through two states: first it is marked as paid, and only later is it
        // gone. With its last item gone, the whole list is hidden.
        Game.StepUntil(() => wood.IsClaim, "the tick");
        Assert.False(wood.IsGone);
        Game.StepUntil(() => wood.IsGone, "the end of the price", timeout: 2);
        Assert.False(costs.collectionCurrencyView.CollectionRoot.IsActive);
    }

    [Fact]
    public void TheGoalForALessonShowsItsPriceAndItsTime()
    {
        const EUpgradeSequenceType Axe = EUpgradeSequenceType.ObjectsDamageItemTypeAxe;
        var (lessons, hero) = (Game.Get<IUpgradeSequenceController>(), Game.Get<ICharactersController>().PlayerMain!);
        // The first five levels take no time, and the next one takes 20 s.
        for (int level = 0; level < 4; level++)
            lessons.UpgradeCharacter(hero, Axe);
        // Enough for the prices below, so the button of the inventory glows together with the
        // price.
        _town.Give("RegularCoins", 20000);
        StartStory(new MissionData { MissionType = "UpgradeSkill_X_ToLevel_Y", ParamX = $"{Axe}", ParamY = "7" });
        WaitForGoal("Chopping: level");
        Assert.Equal(((true, false, true), "2.3K"), (Shown(), Amount()));
        Game.Get<ILocalizationProvider>().ChangeLanguage("German");
        Assert.Equal("2,3K", Amount());
        Game.Get<ILocalizationProvider>().ChangeLanguage("English");
        lessons.UpgradeCharacter(hero, Axe);
        Assert.Equal(((true, false, true), "5.9K"), (Shown(), Amount()));
        // With no coins left, the price can't be hidden because the hero could afford it. It goes
        // because the lesson is running, and the time takes its place.
        _town.TakeAll("RegularCoins");
        lessons.StartTimer(hero, Axe);
        // It is paid now.
        Assert.Equal((false, true, false), Shown());
        // One second more than the lesson takes. It has ended but isn't claimed, so neither a
        // price nor a time is left to show.
        Game.Wait(21);
        Assert.Equal((false, false, false), Shown());
        // Claiming comes before the last step up. The mission is checked only after both calls.
        lessons.Claim(hero, Axe);
        lessons.UpgradeCharacter(hero, Axe);
        Assert.True(Missions.CurrentMission!.IsCompleted);

        // Reads the text at each call, so it shows the current price and language.
        string Amount() => Goal.uiMissionResourcesView.collectionCurrencyView.GetItems()[0].textAmount.Text;

        (bool Price, bool Time, bool Glow) Shown() => (
            Goal.uiMissionResourcesView.collectionCurrencyView.CollectionRoot.IsActive, Game.Get<UiMissionsView>().uiTimerMissionView.Object.IsActive,
            Game.Get<UiInventoryButtonView>().backlight.Glow.IsActive);
    }

    [Fact]
    public void TheWindowOpensAtTheLessonOfTheGoal()
    {
        StartStory(new MissionData { MissionType = "UpgradeSkill_X_ToLevel_Y", ParamX = "Speed", ParamY = "2", ArrowType = "Custom" });
        WaitForGoal("Running: level");
        Missions.CurrentMission!.FlyToTarget(null);
        Game.Wait(1);
        // Single also fails if more than one row is highlighted, or none.
        var row = Game.Loop.Scene.Find<UiCharUpgradeView>()!.collectionCharUpgradeItem.GetItems().Single(static row => row.backlight.IsShow());
        // Being highlighted isn't enough: the list has to be scrolled so far that the player sees
        // the row.
        Assert.True(row.Object.FindAbove<Scroll>()!.Shows(row.Object.Require<Rect>()));
    }

    [Fact]
    public void ClearedObjectsOfAPlotAreCounted()
    {
        StartStory(new MissionData { MissionType = "UnlockBuildingByDestroyResource_X", ParamX = "BuildingSawmill" });
        WaitForGoal("Clear the stumps: 6");
        var plot = _town["BuildingSawmill"].Entity.UnlockBuildingByDestroyResources.Value;
        // Iterates over a copy, because destroying a stump can change the collection. The index
        // equals the number of stumps cleared so far.
        foreach (var (cleared, stump) in plot.Resources.ToArray().Index())
        {
            // Read before each blow, so the texts run from "0/6" to "5/6", and the sixth stump
            // completes the mission.
            Assert.Equal($"{cleared}/6", Goal.textProgress.Text);
            stump.ApplyDamage(stump.CurrentHealth, Game.Get<ICharactersController>().PlayerMain, isBaseTarget: true);
        }
        Assert.True(Missions.CurrentMission!.IsCompleted);
    }

    public void Dispose() => _town.Dispose();

    /// <summary>
    /// The rows have to be in place before the index is set, since that begins the first of them. A
    /// test may call this again to drop the running story and start another.
    /// </summary>
    private void StartStory(params MissionData[] story)
    {
        Game.Get<GameConfig>().GetMissionsData().MissionsDatas = [.. story];
        Missions.SetNewMissionIndexDebug(0);
    }

    /// <summary>
    /// Both conditions are needed, as a hidden view can still hold a caption. The comparison is
    /// exact, and the caption also names what was awaited if the time runs out.
    /// </summary>
    private void WaitForGoal(string caption) => Game.StepUntil(() => Goal.Object.IsActiveInScene && Goal.textCaption.Text == caption, caption);
}
