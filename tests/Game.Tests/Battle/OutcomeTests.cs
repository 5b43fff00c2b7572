/*
 * Plays battles to their end and checks what the player owns afterwards: currencies, experience,
 * stars and the next island. The usual path is Win, then Capture, which leads to the victory
 * window, then the way home and CheckEnd with the expected reward and island. Purses are not empty
 * at the start, so amounts are read beforehand and only the difference counts. Some tests restart
 * or close the game on the way, to see what the save holds at that moment. RequireCoins and
 * CheckGoal belong together: the first starts a goal for coins, the second compares its progress
 * with the coins gained since an amount read before the battle.
 */
using Keepshore.Engine.Devices;
using Keepshore.Engine.Loop;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Shell.Settings;
using Keepshore.Playtest.Players;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Battle;

/// <summary>Every battle has exactly one outcome, which is paid exactly once.</summary>
public sealed class OutcomeTests : IslandTests
{
    [Fact]
    public void AnIslandIsCapturedInTheCourtAndPaidOnce()
    {
        // The purses in the save change during the battle, so the starting amounts need a copy of
        // their own.
        var before = new Dictionary<string, long>(Game.Save.Currencies);
        Win();
        // The next island and the three stars are in the save as soon as the battle is won, before
        // the court is captured.
        Assert.Equal((1, 3), (Game.Save.LastLevelIndex, Game.Save.CompleteLevelStarsCount[0]));
        Capture();
        var window = Game.Get<UiVictoryView>();
        // Nobody takes his reward before he can have seen it, or thinks that he needs a ticket.
        Game.Press(Key.Escape);
        Assert.False(window.Result.largerReward.Object.IsActiveInScene || window.Result.buttonClose.IsAvailable);
        Game.StepUntil(() => window.Result.buttonClose.IsAvailable, "the way home");
        Assert.True(window.Result.largerReward.Object.IsActiveInScene);
        // No experience has been credited while the window is open.
        Assert.Equal(0, EarnedExperience);
        // Both clicks come without a step between them. A second payment would make the gains
        // differ from the amounts listed in the window.
        window.Result.buttonClose.Click();
        window.Result.buttonClose.Click();
        // The window has listed all that the island brought.
        var gains = Game.Save.Currencies.Where(static purse => !purse.Key.EndsWith("Experience", StringComparison.Ordinal))
            .Select(purse => purse.Value - before.GetValueOrDefault(purse.Key)).Where(static gain => gain > 0).Order().ToList();
        // With fewer than two kinds of gain, the comparison of the lists would prove little.
        Assert.True(gains.Count >= 2);
        // Both sides are sorted by amount, so the order of the slots does not matter. The texts
        // are parsed for this, because as text 10 would come before 9.
        Assert.Equal(gains.Select(static gain => $"{gain}"),
            window.Result.collectionSlotCurrencyView.GetItems().Select(static slot => slot.currencyView.textAmount.Text).OrderBy(long.Parse));
        Game.Arrive();
        CheckEnd(Reward, nextIsland: 1);
    }

    /// <summary>The goal waits at home. It counts the reward also if the player has closed the game before he took it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheCoinsOfAVictoryCountOnceForTheGoalAtHome(bool isTaken)
    {
        var goal = RequireCoins();
        long coins = Game.GetAmount(GameConfig.REGULAR_COINS);
        Win();
        // Without this branch the game restarts straight after the victory, with the reward still
        // waiting in the window.
        if (isTaken)
        {
            Capture();
            GoHome(Game.Get<UiVictoryView>());
        }
        // The second start must find the same progress as the first. Coins counted again at each
        // start would show up there, since both passes compare with the same starting amount.
        for (int start = 0; start < 2; start++)
        {
            Game.Restart();
            Game.Arrive();
            CheckGoal(goal, coins);
        }
    }

    [Fact]
    public void TheCoinsOfAllIslandsOfAJourneyCountForTheGoalAtHome()
    {
        var goal = RequireCoins();
        long coins = Game.GetAmount(GameConfig.REGULAR_COINS);
        Win();
        Capture();
        var result = Game.Get<UiVictoryView>().Result;
        Game.StepUntil(() => result.buttonClose.IsAvailable, "the way home");
        Game.Press(result.buttonClose);
        // He sails on only if no new level waits at home.
        Game.Save.LevelUpRaw = [];
        var map = Game.Get<UiBattleActivateMapView>();
        Game.StepUntil(() => map.buttonSailOn.IsAvailable, "the next island");
        Game.Wait(1);
        Game.Press(map.buttonSailOn);
        // Island 0 has just been won, so the journey must lead to the second scene of the order.
        Game.Arrive(Game.Get<GameConfig>().GetIslandsTableData().SceneOrder[1]);
        Win();
        Capture();
        GoHome(Game.Get<UiVictoryView>());
        // The starting amount dates from before the first island, so the goal must hold the coins
        // of both.
        CheckGoal(goal, coins);
    }

    [Fact]
    public void TheFallOfTheKeepDefeatsAllRaiders()
    {
        var keep = Game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true).Single(static building => building.Entity.HasCastleMainLevel);
        // Raiders must be alive before the keep falls, or the empty list at the end would prove
        // nothing.
        Assert.NotEmpty(Characters.Enemies);
        keep.ApplyDamage(new DamageData(keep.MaxHealth, null), isBaseTarget: true);
        Game.StepUntil(() => Battle.Outcome == BattleOutcome.Won, "the victory");
        Assert.Empty(Characters.Enemies);
    }

    [Fact]
    public void TheGatehouseFallsWithTheKeepAndTheMarkOfTheCaptureAppears()
    {
        var court = Game.Loop.Scene.Find<CompleteLevelTriggerZone>()!;
        var keep = Game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true)
            .Single(static target => target.Entity.HasCastleMainLevel).Transform.Position;
        // This is measured while the gatehouse still blocks the way. PathLength gives null if
        // there is no path, which counts as infinitely long.
        float around = Game.Loop.Navigation.PathLength(court.Transform.Position, keep) ?? float.PositiveInfinity;
        // Exactly one building is marked as not destructible. It must go all the same once the
        // keep has fallen.
        var gatehouse = Game.Loop.Scene.FindAll<OcBuildingTarget>().Single(static target => target.IsNonDestructable);
        Win();
        Assert.True(court.TriggerZone.Object.IsActive);
        Assert.NotNull(court.TriggerZone.Object.Find<TargetIndicatorView>());
        Game.Wait(1);
        Assert.True(gatehouse.IsGone);
        // The open gate must at least halve the way: a detour of 60 may leave 30 at most. If no
        // path is found, the old length is used, which is too long for any finite detour.
        Assert.InRange(Game.Loop.Navigation.PathLength(court.Transform.Position, keep) ?? around, 0, around / 2);
    }

    [Fact]
    public void ATicketMultipliesTheRewardExceptExperience()
    {
        long tickets = Game.Save.Currencies["Tickets"];
        Win();
        Capture();
        var view = Game.Get<UiVictoryView>().Result;
        Game.Wait(3);
        // The gathered coins are already part of this amount, so they are read separately for the
        // sums below.
        long coins = Game.Save.Currencies["RegularCoins"], gathered = Game.Get<IProgressBattleController>().GetCollectedResources()
            .GetValueOrDefault("RegularCoins");
        int found = (int)Game.Get<BattleSpoils>().LootCurrencies.Where(static amount => amount.Id == "Tickets").Sum(static amount => amount.Amount);
        float larger = Game.Get<GameConfig>().GetAdConfigData().RwRewardScreenMultiplier;
        // The product is cut to whole coins. With a reward of 100, 3 gathered coins and a factor
        // of 1.25, the offer would read 128, not 128.75.
        Assert.Equal($"{(long)((Reward + gathered) * larger)}", view.largerReward.currencyView.textAmount.Text);
        Game.Press(view.largerReward.buttonTickets);
        // The gathered amount is multiplied too, but is already in the purse.
        Assert.Equal(coins + (long)((Reward + gathered) * larger) - gathered, Game.Save.Currencies["RegularCoins"]);
        // One ticket is the price. Tickets found on the island are added, so the balance need not
        // fall.
        Assert.Equal(tickets - 1 + found, Game.Save.Currencies["Tickets"]);
        // Everything is paid when the button is pressed. The journey home must not add to it.
        var paid = (Game.GetAmount("Gem"), Game.GetAmount("Tickets"));
        Game.Arrive();
        Assert.Equal(paid, (Game.GetAmount("Gem"), Game.GetAmount("Tickets")));
        CheckEnd(Reward, nextIsland: 1);
    }

    /// <summary>A quarter more of three coins is nothing.</summary>
    [Fact]
    public void NoTicketIsTakenForARewardThatItWouldNotIncrease()
    {
        // The four raiders with the lowest Z fall, which gives the defeat its small reward.
        foreach (var raider in Characters.Enemies.OrderBy(static raider => raider.Transform.Position.Z).Take(4).ToList())
            raider.DeathSelf();
        LoseArmy();
        var window = Game.Get<UiDefeatView>();
        Game.StepUntil(() => window.Result.buttonClose.IsAvailable, "the way home");
        Assert.Equal("3", Assert.Single(window.Result.collectionSlotCurrencyView.GetItems()).currencyView.textAmount.Text);
        // The offer would be 3 * 1.25 = 3.75, cut to 3 again, so it must not be shown.
        Assert.False(window.Result.largerReward.Object.IsActiveInScene);
    }

    /// <summary>It would have no use, but take a place in the window.</summary>
    [Fact]
    public void AnIslandBringsNoExperienceAtTheHighestLevel()
    {
        // The level must be set before the victory, because the reward depends on it.
        Game.Get<IPlayerService>().Player.SetLevel(Game.Get<GameConfig>().playerMaxLevel);
        Win();
        var reward = Game.Get<BattleSpoils>().GetCollectedResourcesWithReward();
        // The coins show that the list is not empty, which alone would satisfy the next check.
        Assert.Contains(reward, static amount => amount.Id == GameConfig.REGULAR_COINS);
        Assert.DoesNotContain(reward, static amount => amount.Id == "Experience");
    }

    /// <summary>Experience that the player has gathered on the island is already in the purse, but counts as part of the gain.</summary>
    [Fact]
    public void TheWindowShowsHowTheExperienceGrows()
    {
        // The fourth level has begun, and takes 120 points.
        Game.Set(("Experience", 185));
        Game.Give("Experience", 10);
        Win();
        Capture();
        var xp = Game.Get<UiVictoryView>().Result.xpView;
        Game.StepUntil(() => xp.progressBarXpRoot.IsActiveInScene, "the experience");
        // At 185 points the player is 20 into the level, which therefore begins at 165. The bar
        // starts there, without the 10 gathered points, while the text already counts them. It
        // then grows by 10 and the reward, to (Reward + 30) / 120.
        Assert.Equal(("4", $"+{Reward + 10}", 20 / 120f), (xp.textLevelXp.Text, xp.textProgressXp.Text, xp.sliderXp.Value));
        // The bar moves gradually, so its final value is read later and with a tolerance.
        Game.Wait(3);
        Assert.Equal((Reward + 30) / 120f, xp.sliderXp.Value, tolerance: .01f);
    }

    [Fact]
    public void PressingEnterRepeatedlySpendsNoTicket()
    {
        long tickets = Game.Save.Currencies["Tickets"];
        Win();
        Capture();
        var window = Game.Get<UiVictoryView>();
        // The number of presses is limited, so that a window which never closes can't hold the
        // test in this loop.
        for (int i = 0; i < 8 && !window.IsClosing; i++)
        {
            Game.Press(Key.Enter);
            Game.Wait(.5f);
        }
        Game.Arrive();
        // The island itself may bring tickets, so the number may grow but not shrink.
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
        // The stars depend on the health that the enemies have left, buildings and raiders
        // together. If all were 1000, the first star would come at 750 and the second at 500.
        float all = buildings.Sum(static building => building.MaxHealth) + Characters.Enemies.Sum(static raider => raider.MaxHealth), left = all;
        // The keep is spared, because its fall would win the battle at once.
        foreach (var building in buildings.Where(static building => !building.Entity.HasCastleMainLevel))
        {
            building.ApplyDamage(new DamageData(building.MaxHealth, null), isBaseTarget: true);
            left -= building.MaxHealth;
            Assert.Equal(ExpectedStars(), progress.GetCurrentStarsCount());
        }
        foreach (var raider in Characters.Enemies.ToArray())
        {
            raider.DeathSelf();
            // A raider's health counts as lost only when he is gone, while a building counts
            // straight after the blow.
            Game.StepUntil(() => raider.IsGone, "his death");
            left -= raider.MaxHealth;
            Assert.Equal(ExpectedStars(), progress.GetCurrentStarsCount());
        }
        Assert.Equal(BattleOutcome.Open, Battle.Outcome);
        // Each number is reported once and in order, however many falls lie between.
        Assert.Equal([1, 2], stars);
        LoseArmy();
        Game.StepUntil(Game.Get<UiDefeatView>().IsShow, "the defeat");
        Assert.False(Game.Get<ProjectObjects>().musicAudioSource.IsPlaying);
        // The stars are kept even though the battle is lost.
        Assert.Equal(2, Game.Save.CompleteLevelStarsCount[0]);
        GoHome(Game.Get<UiDefeatView>());
        // With two stars, the defeat pays a tenth of the reward, and the island has to be fought
        // again.
        CheckEnd(Reward / 10, nextIsland: 0);

        // The third star is for the victory.
        int ExpectedStars() => left <= all / 2 ? 2 : left <= all * .75f ? 1 : 0;
    }

    /// <summary>The fall of a large building can bring two at once.</summary>
    [Fact]
    public void StarsThatAreWonTogetherAllLightUp()
    {
        var view = Game.Get<UiLevelNumberView>().starsView;
        // The view goes from none to two in one call, so it must also light the star that it has
        // skipped.
        view.SetNextStarsActive(2);
        Assert.Equal([true, true, false], view.Object.Children.Select(static star => star.Children[0].IsActive));
    }

    /// <summary>Otherwise the raiders of one camp would bring all stars.</summary>
    [Fact]
    public void ARaiderWhoReturnsAndFallsAgainCountsOnce()
    {
        LandWithSquad(island: 4);
        var (camp, progress) = (Game.Loop.Scene.Find<OcSquadRepair>()!.Squad, Game.Get<IProgressBattleController>());
        // Only the raiders of this camp's squad are sent back into the fight, so he must be one of
        // them.
        var raider = Characters.Enemies.First(raider => raider.Squad == camp);
        raider.DeathSelf();
        Game.StepUntil(() => !Characters.Enemies.Contains(raider), "his end");
        double once = progress.GetCurrentProgress();
        // The lower bound shows that his first fall has counted. Otherwise the equality at the end
        // would hold for two falls that bring nothing.
        Assert.InRange(once, .1, 25);
        // The same raider object comes back into the list, which is why his second fall can be
        // told from that of a new one.
        Game.StepUntil(() => Characters.Enemies.Contains(raider), "his return");
        raider.DeathSelf();
        Game.StepUntil(() => !Characters.Enemies.Contains(raider), "his second end");
        Assert.Equal(once, progress.GetCurrentProgress());
    }

    /// <summary>Whoever closes the game before the outcome is paid nothing, whatever he has won so far; after it, he is paid everything.</summary>
    [Theory]
    [InlineData("fight", false)]
    [InlineData("countdown", false)]
    [InlineData("victory", true)]
    [InlineData("capture", true)]
    [InlineData("window", true)]
    public void ClosingTheGameLosesNothing(string moment, bool isPaid)
    {
        // The stone is given directly and is no reward of the battle, so it must survive the
        // restart in every case.
        Game.Give("Stone", 7);
        long stone = Game.Save.Currencies["Stone"];
        if (isPaid)
            Win();
        else
            DestroyAllButOneRaiderAndTheKeep();
        // The countdown adds the loss of the army to a battle that is nearly won. It is still
        // undecided when the game closes.
        if (moment == "countdown")
            LoseArmy();
        // The capture case stops before the window has opened, the window case after it.
        if (moment is "capture" or "window")
            Capture(hasWindow: moment == "window");
        Game.Restart();
        Game.Arrive();
        Game.Wait(1);
        // Island 0 has an entry for its stars only if its outcome was reached before the game
        // closed.
        Assert.Equal((stone, isPaid), (Game.Save.Currencies["Stone"], Game.Save.CompleteLevelStarsCount.ContainsKey(0)));
        CheckEnd(isPaid ? Reward : 0, nextIsland: isPaid ? 1 : 0);
    }

    [Fact]
    public void TheQuestionBeforeTheGameClosesWarnsOfAnOpenBattle()
    {
        var question = Game.Get<UiLeaveViewPresenter>();
        question.Open();
        Assert.Contains("give up this battle", question.View.textQuestion.Text);
        Game.Press(Key.Escape);
        Win();
        // The same presenter has shown the warning before, so the text must be chosen anew at each
        // opening.
        question.Open();
        Assert.Equal("Do you want to close the game?", question.View.textQuestion.Text);
    }

    /// <summary>A player without a mouse may press the same key twice. In a battle, that leads him back from the question.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ARepeatedPressGivesUpNoBattle(bool isWon)
    {
        if (isWon)
            Win();
        bool isClosed = false;
        using var subscription = Game.Get<WindowState>().CloseRequested.Subscribe(_ => isClosed = true);
        Game.Get<UiLeaveViewPresenter>().Open();
        Game.Wait(.6f);
        Game.Press(Key.Enter);
        // The same key closes the game after a victory and leads back into an open battle, so the
        // expected value is isWon itself.
        Assert.Equal(isWon, isClosed);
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
        // So little room makes saving fail, and the notice follows from that.
        Game.Files.Room = 10;
        Win();
        Game.StepUntil(() => Game.Notices.Any(), "the notice");
        Game.Press("OK");
        Capture();
        GoHome(Game.Get<UiVictoryView>());
        Game.Wait(4);
        if (getsRoom)
            Game.Files.Room = int.MaxValue;
        // Closing is the last chance to save, so the room must have been given back before it.
        Game.Close();
        // The new start gets enough room in both cases. What it finds then depends only on what
        // was saved up to the closing.
        Game.Files.Room = int.MaxValue;
        Game.Restart();
        Game.Arrive();
        // Reward and next island must come together or not at all.
        CheckEnd(getsRoom ? Reward : 0, nextIsland: getsRoom ? 1 : 0);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void LootThatIsLeftOnTheGroundIsLost(bool restarts)
    {
        long wood = Game.GetAmount("Wood");
        var crate = Game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true).First(static target => target.Object.Name == "CrateGoods");
        // Weapons deal their damage late in a step.
        Game.Loop.Tweens.GameDelay(.1f, () => crate.ApplyDamage(new DamageData(crate.MaxHealth, null), isBaseTarget: true));
        Game.Wait(2);
        // The crate is broken, but nobody has picked up its goods, so the purse is unchanged.
        Assert.Equal(wood, Game.GetAmount("Wood"));
        // The island is left in two ways, by a new start of the game or by loading the scene
        // again. Neither may collect what lies on the ground.
        if (restarts)
            Game.Restart();
        else
            Game.Get<ISceneController>().Restart();
        Game.Arrive();
        Game.Wait(1);
        Assert.Equal(wood, Game.GetAmount("Wood"));
    }

    /// <summary>Starts the goal that requires coins from any source.</summary>
    private MissionData RequireCoins()
    {
        // The goal is found by its type and currency, not by its place in the table. Its number
        // counts from one and the saved index from zero, hence the subtraction below.
        var goal = Game.Get<GameConfig>().GetMissionsData().MissionsDatas
            .Find(static goal => goal is { MissionType: "Get_X_ResOfType_Y", ParamY: GameConfig.REGULAR_COINS })!;
        // The goal's arrow needs a cashier.
        Game.Save.LevelVo.BuildingVo["0b0e6f0c-6f0e-4a53-9a52-3a2f5c1d1a16"] = new BuildingVo { Level = 1 };
        (Game.Save.MissionIndex, Game.Save.MissionProgress) = (goal.Number - 1, new MissionProgressDto(goal.MissionType, 0));
        return goal;
    }

    /// <summary>Checks at home that the goal counts all coins since the player had this amount.</summary>
    private void CheckGoal(MissionData goal, long coins)
    {
        // The island has brought new levels, which come first.
        Reader.Follow(Game.Services, Game.Loop.Tweens, seconds: 0);
        Game.StepUntil(() => Game.Get<IMissionsController>().CurrentMission is { IsDispose: false }, "the goal");
        Game.Wait(3);
        // The amount must have been read before the first battle, or the gain would be too small.
        long gain = Game.GetAmount(GameConfig.REGULAR_COINS) - coins;
        Assert.True(gain >= Reward);
        // Progress is a share of the required amount, which ParamX holds as text. A share of .25
        // of 400 means 100 coins. The tolerance allows for the rounding of the share.
        Assert.Equal(gain, Game.Save.MissionProgress!.Progress * int.Parse(goal.ParamX), tolerance: .5f);
    }
}
