using System.Numerics;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Devices;
using Keepshore.Game.Battle.Attacks;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Targets;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Shell;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Shell.Settings;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Battle;

/// <summary>Every battle has exactly one outcome, which is paid exactly once.</summary>
public sealed class OutcomeTests : IslandTests
{
    public enum WayOut
    {
        Home,
        Quit,
        CloseWindow,
    }

    [Fact]
    public void AVictoryTellsHowManySoldiersStillStand()
    {
        LandWithSquad()[0].DeathSelf();
        Win();
        Capture();
        Assert.Equal("Soldiers still standing: 2 of 3", Game.Get<UiVictoryView>().Result.textOutcome.Text);
    }

    [Fact]
    public void AnIslandIsCapturedInTheCourtAndPaidOnce()
    {
        Win();
        Assert.Equal((1, 3), (Game.Save.LastLevelIndex, Game.Save.CompleteLevelStarsCount![0]));
        Capture();
        var window = Game.Get<UiVictoryView>();
        // The free button is never the later one.
        Game.StepUntil(() => window.Result.buttonClose.IsAvailable || window.Result.largerReward.Object.IsActive, "the buttons");
        Assert.True(window.Result.buttonClose.IsAvailable && window.Result.largerReward.Object.IsActive);
        Assert.True(window.Result.collectionSlotCurrencyView.Count() >= 2);
        Assert.Equal(0, EarnedExperience);
        window.Result.buttonClose.Click();
        window.Result.buttonClose.Click();
        Game.Arrive();
        CheckEnd(Reward, nextIsland: 1);
    }

    /// <summary>The hero wins where the mark will lie. It serves him only when he comes there again.</summary>
    [Fact]
    public void AVictoryOnTheMarkCapturesTheIslandOnlyWhenTheHeroStopsThereAgain()
    {
        var mark = Game.Loop.Scene.Find<CompleteLevelTriggerZone>()!.TriggerZone;
        var place = mark.Transform.Position;
        Characters.PlayerMain!.Agent!.Warp(place);
        Win();
        LeaveOutChest();
        Game.Wait(4);
        Assert.True(mark.Object.IsActive);
        Capture();
    }

    [Fact]
    public void TheGatehouseFallsWithTheKeepAndTheArrowLeadsToTheChestThenToTheFlag()
    {
        var (court, hints) = (Game.Loop.Scene.Find<CompleteLevelTriggerZone>()!, Game.Get<UiHintsView>().hintSimpleNotificationView);
        var keep = Game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true)
            .Single(static target => target.Entity.HasCastleMainLevel).Transform.Position;
        float around = Game.Loop.Navigation.PathLength(court.Transform.Position, keep) ?? float.PositiveInfinity;
        var gatehouse = Game.Loop.Scene.FindAll<OcBuildingTarget>().Single(static target => target.IsNonDestructable);
        Win();
        Game.Wait(1);
        Assert.True(gatehouse.IsGone);
        Assert.InRange(Game.Loop.Navigation.PathLength(court.Transform.Position, keep) ?? around, 0, around / 2);

        var chest = Game.Loop.Scene.Find<RaidersChest>()!;
        Assert.NotNull(chest.Object.Find<TargetIndicatorUnlockView>());
        Assert.Null(court.Object.Find<TargetIndicatorUnlockView>());
        Assert.Contains("chest", hints.textCaption.Text, StringComparison.Ordinal);
        // The way to the chest leads over the mark, which would end the journey.
        Game.WalkTo(court.TriggerZone.Transform.Position);
        Game.Wait(2);
        Assert.False(court.TriggerZone.Object.IsActive);
        Game.WalkTo(chest.Transform.Position);
        var window = Game.Get<UiCharItemReceivedInfoView>();
        Game.StepUntil(window.IsShow, "the contents of the chest");
        Assert.Equal("Fine axe", window.textName.Text);
        Game.Wait(1);
        Game.Press(window.buttonClose!);
        Game.Wait(1);
        Assert.NotNull(court.TriggerZone.Object.Find<TargetIndicatorUnlockView>());
        Assert.Contains("flag", hints.textCaption.Text, StringComparison.Ordinal);
    }

    [Fact]
    public void ATicketMultipliesTheRewardExceptExperience()
    {
        long tickets = Game.Save.Currencies!["Tickets"];
        Win();
        Capture();
        var view = Game.Get<UiVictoryView>().Result;
        Game.Wait(3);
        long coins = Game.Save.Currencies["RegularCoins"], gathered = Game.Get<IProgressBattleController>().GetCollectedResources()
            .GetValueOrDefault("RegularCoins");
        int found = (int)Game.Get<BattleSpoils>().LootCurrencies.Where(static amount => amount.Id == "Tickets").Sum(static amount => amount.Amount);
        Game.Press(view.largerReward.buttonTickets);
        // The gathered amount is multiplied too, but is already in the purse.
        float larger = Game.Get<GameConfig>().GetAdConfigData().RwRewardScreenMultiplier;
        Assert.Equal(coins + (long)((Reward + gathered) * larger) - gathered, Game.Save.Currencies["RegularCoins"]);
        Assert.Equal(tickets - 1 + found, Game.Save.Currencies["Tickets"]);
        Game.Arrive();
        CheckEnd(Reward, nextIsland: 1);
    }

    /// <summary>It would have no use, but take a place in the window.</summary>
    [Fact]
    public void AnIslandBringsNoExperienceAtTheHighestLevel()
    {
        Game.Get<IPlayerService>().Player.SetLevel(Game.Get<GameConfig>().playerMaxLevel);
        Win();
        var reward = Game.Get<BattleSpoils>().GetCollectedResourcesWithReward();
        Assert.Contains(reward, static amount => amount.Id == GameConfig.REGULAR_COINS);
        Assert.DoesNotContain(reward, static amount => amount.Id == "Experience");
    }

    [Fact]
    public void PressingEnterRepeatedlySpendsNoTicket()
    {
        long tickets = Game.Save.Currencies!["Tickets"];
        Win();
        Capture();
        var window = Game.Get<UiVictoryView>();
        for (int i = 0; i < 8 && !window.IsClosing; i++)
        {
            Game.Press(Key.Enter);
            Game.Wait(.5f);
        }
        Game.Arrive();
        Assert.True(Game.Save.Currencies["Tickets"] >= tickets);
        CheckEnd(Reward, nextIsland: 1);
    }

    [Fact]
    public void StarsFollowTheEnemiesLossesAndCountInADefeat()
    {
        var progress = Game.Get<IProgressBattleController>();
        var stars = new List<int>();
        progress.OnUpdateStarsCount.Subscribe(stars.Add);
        var buildings = Game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true).ToList();
        float all = buildings.Sum(static building => building.MaxHealth) + Characters.Enemies.Sum(static raider => raider.MaxHealth), left = all;
        foreach (var building in buildings.Where(static building => !building.Entity.HasCastleMainLevel))
        {
            building.ApplyDamage(new DamageData(building.MaxHealth, null), isBaseTarget: true);
            left -= building.MaxHealth;
            Assert.Equal(ExpectedStars(), progress.GetCurrentStarsCount());
        }
        // The countdown does not run when no enemy is alive, so one raider survives.
        foreach (var raider in Characters.Enemies.Skip(1).ToArray())
        {
            raider.DeathSelf();
            Game.StepUntil(() => raider.IsGone, "his death");
            left -= raider.MaxHealth;
            Assert.Equal(ExpectedStars(), progress.GetCurrentStarsCount());
        }
        Assert.Equal(BattleOutcome.Open, Battle.Outcome);
        Assert.Equal([1, 2], stars);
        LoseArmy();
        var purse = Game.Get<ICurrencyController>();
        purse.DropOnTheGround(purse.MakeAmount("Fish", 7), new Vector3(0, 0, 20), shouldStack: false, 1);
        Game.StepUntil(Game.Get<UiDefeatView>().IsShow, "the defeat");
        Assert.Equal(7, Game.Get<BattleSpoils>().GetCollectedResourcesWithReward().Single(static amount => amount.Id == "Fish").Amount);
        Assert.False(Game.Get<ProjectObjects>().musicAudioSource.IsPlaying);
        Assert.Equal(2, Game.Save.CompleteLevelStarsCount![0]);
        GoHome(Game.Get<UiDefeatView>());
        CheckEnd(Reward / 10, nextIsland: 0);

        // The third star is for the victory.
        int ExpectedStars() => left <= all / 2 ? 2 : left <= all * .75f ? 1 : 0;
    }

    [Fact]
    public void TheHeaderShowsThePurseAndWhatTheBattleHasBrought()
    {
        Game.Set((GameConfig.REGULAR_COINS, 100));
        Game.Get<ISceneController>().Restart();
        Game.Arrive();
        Land();
        var coins = Game.Get<UiLevelNumberView>().textCoins;
        Assert.Equal("100", coins.Text);
        Game.Give(GameConfig.REGULAR_COINS, 25);
        Assert.Equal("125 (+25)", coins.Text);
        Game.Get<ICurrencyController>().SpendCurrency(Game.MakeAmount(GameConfig.REGULAR_COINS, 40));
        Assert.Equal("85 (+25)", coins.Text);
    }

    /// <summary>Leaving before the outcome pays nothing; leaving after it pays everything.</summary>
    [Theory]
    [InlineData("fight", false, false)]
    [InlineData("fight", true, false)]
    [InlineData("countdown", false, false)]
    [InlineData("countdown", true, false)]
    [InlineData("victory", false, true)]
    [InlineData("victory", true, true)]
    [InlineData("capture", false, true)]
    [InlineData("window", false, true)]
    [InlineData("window", true, true)]
    public void LeavingLosesNothing(string moment, bool restarts, bool isPaid)
    {
        Game.Give("Stone", 7);
        long stone = Game.Save.Currencies!["Stone"];
        if (moment == "countdown")
            LoseArmy();
        if (isPaid)
            Win();
        if (moment is "capture" or "window")
            Capture(hasWindow: moment == "window");
        if (restarts)
            Game.Restart();
        else
            Game.Get<ISceneController>().Restart();
        Game.Arrive();
        Game.Wait(1);
        Assert.Equal(stone, Game.Save.Currencies!["Stone"]);
        CheckEnd(isPaid ? Reward : 0, nextIsland: isPaid ? 1 : 0);
    }

    /// <summary>A player who gives up is paid for his stars, as after any defeat. After a victory, he receives its reward at home.</summary>
    [Theory]
    [InlineData(0, WayOut.Home)]
    [InlineData(2, WayOut.Home)]
    [InlineData(3, WayOut.Home)]
    [InlineData(0, WayOut.Quit)]
    [InlineData(2, WayOut.Quit)]
    [InlineData(3, WayOut.Quit)]
    [InlineData(2, WayOut.CloseWindow)]
    public void ThePlayerCanLeaveABattle(int stars, WayOut way)
    {
        if (stars == 3)
            Win();
        else if (stars == 2)
            DestroyAllButOneRaiderAndTheKeep();
        Assert.Equal(stars, Game.Get<IProgressBattleController>().GetCurrentStarsCount());
        Game.Press(Game.Get<UiSettingsOpenView>().buttonSettings);
        Game.Wait(.6f);
        Game.Press(Game.Get<UiSettingsView>().buttonQuit);
        Game.Wait(.6f);
        Leave(way);
        if (stars == 2 && way == WayOut.Home)
        {
            var defeat = Game.Get<UiDefeatView>();
            Game.StepUntil(defeat.IsShow, "the result");
            // A player who chose to leave needs no advice on how to win.
            Assert.False(defeat.Result.textOutcome.Object.IsActive);
            GoHome(defeat);
        }
        else
        {
            Game.Arrive();
            Game.Wait(1);
        }
        CheckEnd(stars switch { 3 => Reward, 2 => Reward / 10, _ => 0 }, nextIsland: stars == 3 ? 1 : 0);
        // It lies in the raiders' chest, which he hasn't opened.
        Assert.Equal(stars == 3 ? 1 : 0, Game.Get<IInventoryItemsProvider>().GetItemCountById("Axe_Rare"));
    }

    /// <summary>The player already knows that the keep is falling. He also gets what lies in it.</summary>
    [Theory]
    [InlineData(WayOut.Home)]
    [InlineData(WayOut.Quit)]
    [InlineData(WayOut.CloseWindow)]
    public void APlayerWhoLeavesAfterTheLastFallHasWon(WayOut way)
    {
        var loot = Assert.Single(Game.Get<ITargetBuildingProvider>().Keep!.Entity.DropItemOnDestroy.Values.currencies);
        long before = Game.GetAmount(loot.Id);
        Game.Get<UiLeaveViewPresenter>().Open();
        Game.Wait(1);
        Characters.KillAllEnemies();
        Game.Wait(.2f);
        Assert.Equal(BattleOutcome.Open, Battle.Outcome);
        Leave(way);
        Game.Arrive();
        Game.Wait(1);
        Assert.Equal(before + loot.Amount + Reward, Game.GetAmount(loot.Id));
        CheckEnd(Reward, nextIsland: 1);
    }

    /// <summary>No raider is there yet, which must not look like a victory.</summary>
    [Fact]
    public void ClosingTheWindowWhileAnIslandOpensDecidesNothing()
    {
        Game.Get<ISceneController>().Restart();
        Game.Arrive();
        var levels = Game.Get<Levels>();
        Game.Get<ISceneController>().LoadTravelLevel(0);
        Game.StepUntil(() => levels.Active != SceneNames.Home, "the island");
        Assert.False(Battle.IsLevelPrepareComplete);
        Game.Restart();
        Game.Arrive();
        CheckEnd(0, nextIsland: 0);
    }

    /// <summary>The end of the countdown, and the hero's return, change nothing for a player who has given up.</summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(false, 2)]
    [InlineData(true, 0)]
    [InlineData(true, 2)]
    public void AHeroInTroubleCanSailHome(bool isDead, int stars)
    {
        if (stars == 2)
            DestroyAllButOneRaiderAndTheKeep();
        LoseArmy();
        Game.Get<UiLeaveViewPresenter>().Open();
        if (isDead)
        {
            Characters.PlayerMain!.DeathSelf();
            Game.StepUntil(() => Characters.PlayerMain is null, "his death");
        }
        else
        {
            Game.StepUntil(() => Game.Get<LastStand>().IsRunning, "the countdown");
            Game.Wait(LastStandSeconds - .3f);
        }
        Game.Press(Game.Get<UiLeaveView>().buttonHome);
        if (stars == 2)
        {
            Game.Wait(LastStandSeconds + 5);
            GoHome(Game.Get<UiDefeatView>());
        }
        else
        {
            Game.Arrive();
        }
        CheckEnd(stars == 2 ? Reward / 10 : 0, nextIsland: 0);
    }

    /// <summary>
    /// The player is told that the disk is full. His reward is saved whole if there is room again before the game closes, and otherwise not at all.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFullDiskNeverSavesAPartOfTheReward(bool getsRoom)
    {
        Game.Wait(4);
        Game.Files.Room = 10;
        Win();
        Game.StepUntil(() => Game.Notices.Any(), "the notice");
        Game.Press("OK");
        Capture();
        GoHome(Game.Get<UiVictoryView>());
        Game.Wait(4);
        if (getsRoom)
            Game.Files.Room = int.MaxValue;
        Game.Close();
        Game.Files.Room = int.MaxValue;
        Game.Restart();
        Game.Arrive();
        CheckEnd(getsRoom ? Reward : 0, nextIsland: getsRoom ? 1 : 0);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void LootOnTheGroundIsPaidAfterLeaving(bool restarts)
    {
        const int InCrate = 25;
        var purse = Game.Get<ICurrencyController>();
        long wood = purse.GetAmount("Wood");
        var crate = Game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true).First(static target => target.Object.Name == "CrateGoods");
        // Weapons deal their damage late in a step.
        Game.Loop.Tweens.GameDelay(.1f, () => crate.ApplyDamage(new DamageData(crate.MaxHealth, null), isBaseTarget: true));
        Game.Wait(2);
        Assert.Equal(wood, purse.GetAmount("Wood"));
        if (restarts)
            Game.Restart();
        else
            Game.Get<ISceneController>().Restart();
        Game.Arrive();
        Game.Wait(1);
        purse = Game.Get<ICurrencyController>();
        Assert.Equal(wood + InCrate, purse.GetAmount("Wood"));

        // Loot that was left at home does not count as gathered on the island.
        purse.DropLootInGround(new CurrencyAmount(purse.GetCurrencyDataById("Wood"), 5), new Vector3(0, 0, 20), shouldStack: false, maxInDrop: 2, null, 1);
        Land();
        Game.Wait(1);
        Assert.Equal(wood + InCrate + 5, Game.GetAmount("Wood"));
        Assert.Empty(Game.Get<IProgressBattleController>().GetCollectedResources());
    }

    /// <summary>Answers the open question, or closes the window of the program in spite of it. Whoever leaves the program starts it again.</summary>
    private void Leave(WayOut way)
    {
        var question = Game.Get<UiLeaveView>();
        if (way != WayOut.CloseWindow)
            Game.Press(way == WayOut.Quit ? question.buttonQuit : question.buttonHome);
        if (way != WayOut.Home)
            Game.Restart();
    }
}
