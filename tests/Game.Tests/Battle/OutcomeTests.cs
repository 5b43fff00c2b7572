using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Devices;
using Keepshore.Game.Battle;
using Keepshore.Game.Battle.Attacks;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Targets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Shell;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Shell.Settings;
using Keepshore.Game.Tests.Characters;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Battle;

/// <summary>Every battle has exactly one outcome, which is paid exactly once.</summary>
public sealed class OutcomeTests : IDisposable
{
    /// <summary>Experience that the first island pays for three stars, and as many coins. Two stars pay a tenth.</summary>
    private const int Reward = 60;

    public enum WayOut
    {
        Home,
        Quit,
        CloseWindow,
    }

    private readonly GameFixture _game = new();
    private readonly IReadOnlyList<SignalBattleComplete> _battleSignals;
    private readonly long _experience;
    private CharacterView _soldier = null!;

    public OutcomeTests()
    {
        _battleSignals = _game.RecordSignals<SignalBattleComplete>();
        _game.Arrive();
        _experience = Experience;
        Land();
    }

    private float LastStandSeconds => _game.Get<GameConfig>().defeatTravelDelayTime;
    private long Experience => _game.Save.Currencies!["Experience"];
    private ICharactersController Characters => _game.Get<ICharactersController>();
    private IBattleController Battle => _game.Get<IBattleController>();

    [Fact]
    public void AnIslandIsCapturedInTheCourtAndPaidOnce()
    {
        Win();
        Assert.Equal((1, 3), (_game.Save.LastLevelIndex, _game.Save.CompleteLevelStarsCount![0]));
        Capture();
        var window = _game.Get<UiVictoryView>();
        // The free button is never the later one.
        _game.StepUntil(() => window.Result.buttonClose.IsAvailable || window.Result.largerReward.Object.IsActive, "the buttons");
        Assert.True(window.Result.buttonClose.IsAvailable && window.Result.largerReward.Object.IsActive);
        Assert.True(window.Result.collectionSlotCurrencyView.Count() >= 2);
        Assert.Equal(_experience, Experience);
        window.Result.buttonClose.Click();
        window.Result.buttonClose.Click();
        _game.Arrive();
        CheckEnd(Reward, nextIsland: 1);
    }

    /// <summary>The hero wins where the mark will lie. It serves him only when he comes there again.</summary>
    [Fact]
    public void AVictoryOnTheMarkCapturesTheIslandOnlyWhenTheHeroStopsThereAgain()
    {
        var mark = _game.Loop.Scene.Find<CompleteLevelTriggerZone>()!.TriggerZone;
        var place = mark.Transform.Position;
        Characters.PlayerMain!.Agent!.Warp(place);
        Win();
        LeaveOutChest();
        _game.Wait(4);
        Assert.True(mark.Object.IsActive);
        Capture();
    }

    [Fact]
    public void TheGatehouseFallsWithTheKeepAndTheArrowLeadsToTheChestThenToTheFlag()
    {
        var (court, hints) = (_game.Loop.Scene.Find<CompleteLevelTriggerZone>()!, _game.Get<UiHintsView>().hintSimpleNotificationView);
        var keep = _game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true)
            .Single(static target => target.Entity.HasCastleMainLevel).Transform.Position;
        float around = _game.Loop.Navigation.PathLength(court.Transform.Position, keep) ?? float.PositiveInfinity;
        var gatehouse = _game.Loop.Scene.FindAll<OcBuildingTarget>().Single(static target => target.IsNonDestructable);
        Win();
        _game.Wait(1);
        Assert.True(gatehouse.IsGone);
        Assert.InRange(_game.Loop.Navigation.PathLength(court.Transform.Position, keep) ?? around, 0, around / 2);

        var chest = _game.Loop.Scene.Find<RaidersChest>()!;
        Assert.NotNull(chest.Object.Find<TargetIndicatorUnlockView>());
        Assert.Null(court.Object.Find<TargetIndicatorUnlockView>());
        Assert.Contains("chest", hints.textCaption.Text, StringComparison.Ordinal);
        // The way to the chest leads over the mark, which would end the journey.
        _game.WalkTo(court.TriggerZone.Transform.Position);
        _game.Wait(2);
        Assert.False(court.TriggerZone.Object.IsActive);
        _game.WalkTo(chest.Transform.Position);
        var window = _game.Get<UiCharItemReceivedInfoView>();
        _game.StepUntil(window.IsShow, "the contents of the chest");
        Assert.Equal("Fine axe", window.textName.Text);
        _game.Wait(1);
        _game.Press(window.buttonClose!);
        _game.Wait(1);
        Assert.NotNull(court.TriggerZone.Object.Find<TargetIndicatorUnlockView>());
        Assert.Contains("flag", hints.textCaption.Text, StringComparison.Ordinal);
    }

    [Fact]
    public void ATicketMultipliesTheRewardExceptExperience()
    {
        long tickets = _game.Save.Currencies!["Tickets"];
        Win();
        Capture();
        var view = _game.Get<UiVictoryView>().Result;
        _game.Wait(3);
        long coins = _game.Save.Currencies["RegularCoins"], gathered = _game.Get<IProgressBattleController>().GetCollectedResources()
            .GetValueOrDefault("RegularCoins");
        int found = (int)_game.Get<BattleSpoils>().LootCurrencies.Where(static amount => amount.Id == "Tickets").Sum(static amount => amount.Amount);
        _game.Press(view.largerReward.buttonTickets);
        // The gathered amount is multiplied too, but is already in the purse.
        float larger = _game.Get<GameConfig>().GetAdConfigData().RwRewardScreenMultiplier;
        Assert.Equal(coins + (long)((Reward + gathered) * larger) - gathered, _game.Save.Currencies["RegularCoins"]);
        Assert.Equal(tickets - 1 + found, _game.Save.Currencies["Tickets"]);
        _game.Arrive();
        CheckEnd(Reward, nextIsland: 1);
    }

    [Fact]
    public void PressingEnterRepeatedlySpendsNoTicket()
    {
        long tickets = _game.Save.Currencies!["Tickets"];
        Win();
        Capture();
        var window = _game.Get<UiVictoryView>();
        for (int i = 0; i < 8 && !window.IsClosing; i++)
        {
            _game.Press(Key.Enter);
            _game.Wait(.5f);
        }
        _game.Arrive();
        Assert.True(_game.Save.Currencies["Tickets"] >= tickets);
        CheckEnd(Reward, nextIsland: 1);
    }

    [Fact]
    public void StarsFollowTheEnemiesLossesAndCountInADefeat()
    {
        var progress = _game.Get<IProgressBattleController>();
        var stars = new List<int>();
        progress.OnUpdateStarsCount.Subscribe(stars.Add);
        var buildings = _game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true).ToList();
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
            _game.StepUntil(() => raider.IsGone, "his death");
            left -= raider.MaxHealth;
            Assert.Equal(ExpectedStars(), progress.GetCurrentStarsCount());
        }
        Assert.Equal(BattleOutcome.Open, Battle.Outcome);
        Assert.Equal([1, 2], stars);
        LoseArmy();
        var purse = _game.Get<ICurrencyController>();
        purse.DropOnTheGround(purse.MakeAmount("Fish", 7), new Vector3(0, 0, 20), shouldStack: false, 1);
        _game.StepUntil(_game.Get<UiDefeatView>().IsShow, "the defeat");
        Assert.Equal(7, _game.Get<BattleSpoils>().GetCollectedResourcesWithReward().Single(static amount => amount.Id == "Fish").Amount);
        Assert.False(_game.Get<ProjectObjects>().musicAudioSource.IsPlaying);
        Assert.Equal(2, _game.Save.CompleteLevelStarsCount![0]);
        GoHome(_game.Get<UiDefeatView>());
        CheckEnd(Reward / 10, nextIsland: 0);

        // The third star is for the victory.
        int ExpectedStars() => left <= all / 2 ? 2 : left <= all * .75f ? 1 : 0;
    }

    [Fact]
    public void ASquadFollowsTheHeroCheersAndLinesUpInTheCourt()
    {
        var squad = LandWithSquad(size: 8);
        Assert.DoesNotContain(squad, static soldier => soldier.CanBattle);
        _game.WalkTo(0, -18);
        Assert.DoesNotContain(squad, static soldier => !soldier.CanBattle);
        _game.StepUntil(() => squad.TrueForAll(static soldier => soldier.Transform.Position.Z > -22), "the squad to march");
        Win();
        var reached = squad.ConvertAll(static soldier => soldier.Transform.Position);
        _game.Wait(2);
        // Runners don't slide on, but make a little room for each other.
        Assert.All(squad.Zip(reached), static soldier => Assert.InRange(Vector3.Distance(soldier.First.Transform.Position, soldier.Second), 0, .5f));
        Assert.Contains(squad, IsCheering);
        var court = _game.Loop.Scene.Find<CompleteLevelTriggerZone>()!;
        var mark = court.TriggerZone.Transform.Position;
        _game.StepUntil(() => squad.TrueForAll(soldier => CharactersHelper.FlatDistance(soldier.Transform.Position, mark) < 12),
            "the squad to gather before the court");
        Assert.DoesNotContain(squad, IsCheering);
        Capture();
        Assert.Contains(squad, IsCheering);
        Assert.All(squad, soldier => Assert.InRange(CharactersHelper.FlatDistance(soldier.Transform.Position, court.Parade.Transform.Position), 0, 4));
        Assert.InRange(squad.Count(soldier => CharactersHelper.FlatDistance(soldier.Transform.Position,
            soldier.Blackboard.SquadTarget.Present!.Transform.Position) < .6f), 6, 8);
        // The hero stands before them, visible to the camera, and hides none of them.
        Assert.True(Characters.PlayerMain!.Object.IsActive
            && Characters.PlayerMain.Transform.Position.Z < squad.Min(static soldier => soldier.Transform.Position.Z) - 1);
        Assert.All(squad, soldier => Assert.True(MathF.Abs(soldier.Transform.Position.X - Characters.PlayerMain.Transform.Position.X) > .7f));
        // Nobody returns to the squad, even if he could exchange his place there for a nearer one.
        (squad[0].Transform.Position, squad[1].Transform.Position) = (squad[1].Transform.Position, squad[0].Transform.Position);
        _game.Wait(1);
        Assert.All(squad, soldier => Assert.Equal(court.Parade, soldier.Blackboard.SquadTarget.Present!.Parent));

        static bool IsCheering(CharacterView soldier) => soldier.Animator!.IsPlaying("Victory");
    }

    /// <summary>The court of the second island has little room at its sides.</summary>
    [Fact]
    public void SoldiersLeaveTheMarkOfTheCaptureFree()
    {
        var squad = LandWithSquad(size: 12, island: 1);
        _game.WalkTo(0, -18);
        Win();
        var mark = _game.Loop.Scene.Find<CompleteLevelTriggerZone>()!.TriggerZone.Transform.Position;
        _game.StepUntil(() => squad.TrueForAll(soldier => CharactersHelper.FlatDistance(soldier.Transform.Position, mark) < 12),
            "the squad to gather before the court");
        _game.Wait(3);
        Assert.DoesNotContain(squad, soldier => CharactersHelper.FlatDistance(soldier.Transform.Position, mark) < 2);
    }

    [Fact]
    public void SoldiersDoNotHideTheMarksOfTheLanding()
    {
        var squad = LandWithSquad(size: 12);
        _game.WalkTo(0, -18);
        DestroyAllButOneRaiderAndTheKeep();
        var mark = _game.Loop.Scene.Find<OcBallista>()!.ActivateTriggerZone.Transform.Position;
        // A single squad gathers on the hero's left.
        _game.WalkTo(mark.X + 4, mark.Z);
        _game.Wait(6);
        Assert.All(squad, soldier => Assert.InRange(CharactersHelper.FlatDistance(soldier.Transform.Position, mark), 1.3f, 12));
    }

    [Fact]
    public void SoldiersAttackTheCourtOnceTheHeroGoesThere()
    {
        var squad = LandWithSquad();
        _game.WalkTo(0, -18);
        DestroyAllButOneRaiderAndTheKeep();
        var (last, keep) = (Characters.Enemies[0], _game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true).Single());
        _game.Wait(20);
        Assert.DoesNotContain(squad, static soldier => soldier.Blackboard.Target.Present is not null);
        _game.WalkTo(0, last.Transform.Position.Z - 6);
        _game.StepUntil(() => squad.Exists(soldier => soldier.Blackboard.Target.Present == last), "the attack on the court");
        Assert.True(keep.IsGuarded);
        last.DeathSelf();
        _game.StepUntil(() => Battle.Outcome == BattleOutcome.Won, "the fall of the keep", timeout: 5);
    }

    [Fact]
    public void SoldiersAttackNoNewCampWhileTheHeroLiesOnTheGround()
    {
        var squad = LandWithSquad(size: 8);
        _game.WalkTo(0, -18);
        var camps = Characters.Enemies.Select(static raider => raider.Squad!).Distinct().OrderBy(static camp => camp.Transform.Position.Z).ToList();
        foreach (var raider in Characters.Enemies.Where(raider => raider.Squad == camps[0]).ToList())
            raider.DeathSelf();
        _game.Wait(1);
        Characters.PlayerMain!.Agent!.Warp(camps[1].Transform.Position - Vector3.UnitZ * 6);
        _game.StepUntil(() => Characters.Enemies.Any(raider => raider.Squad == camps[1] && raider.Blackboard.Target.Present == Characters.PlayerMain),
            "the attack on the hero");
        Characters.PlayerMain.DeathSelf();
        _game.StepUntil(() => Characters.PlayerMain is null, "his death");
        while (Characters.PlayerMain is null)
        {
            Assert.DoesNotContain(squad, static soldier => soldier.Blackboard.Target.Present is not null);
            _game.Step();
        }
    }

    [Fact]
    public void ATowerCallsItsCampToTheHero()
    {
        LandWithSquad(island: 2);
        var tower = _game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true).Where(static building => building.Entity.HasBuildingAttack)
            .MinBy(static building => building.Transform.Position.Z)!;
        var place = tower.Transform.Position - Vector3.UnitZ * 8;
        Assert.DoesNotContain(Characters.Enemies,
            raider => !raider.IsTowerCharacter && CharactersHelper.FlatDistance(raider.Transform.Position, place) < raider.Blackboard.IdleAgroDistance.Value);
        _game.WalkTo(place.X, place.Z);
        _game.StepUntil(() => Characters.Enemies.Any(raider => !raider.IsTowerCharacter && raider.Blackboard.Target.Present == Characters.PlayerMain),
            "the raiders to come");
    }

    [Fact]
    public void ABattleWithoutSoldiersIsLostAfterTheCountdown()
    {
        LoseArmy();
        _game.Wait(4);
        Assert.Equal(BattleOutcome.Open, Battle.Outcome);
        _game.StepUntil(() => Battle.Outcome == BattleOutcome.Lost, "the defeat");
        // Enemies that fall after the defeat must not change the outcome.
        DestroyAll();
        _game.Wait(3);
        Assert.DoesNotContain(_battleSignals, static signal => signal.IsWin);
        Assert.True(_game.Get<UiDefeatView>().Result.textOutcome.Object.IsActive);
        GoHome(_game.Get<UiDefeatView>());
        CheckEnd(0, nextIsland: 0);
    }

    /// <summary>A hero can't strike a chief down in his time, unless others have wounded the chief before.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(.1f, false)]
    public void AHeroWithoutAChanceIsNotKeptInTheFight(float health, bool isHopeless)
    {
        var chief = new Cast(_game).AddEnemy(0, 30, kind: "RaiderChief");
        foreach (var raider in Characters.Enemies.Where(raider => raider != chief).ToList())
            raider.DeathSelf();
        chief.ApplyDamage(new DamageData(chief.MaxHealth * (1 - health), null), isBaseTarget: true);
        _game.StepUntil(() => Characters.Enemies.Count == 1, "the chief to be alone");
        LoseArmy();
        _game.Wait(LastStandSeconds / 2);
        Assert.Equal(isHopeless ? BattleOutcome.Lost : BattleOutcome.Open, Battle.Outcome);
    }

    [Fact]
    public void AHeroWithoutSoldiersReturnsOnceWithTheFullTime()
    {
        LoseArmy();
        _game.Wait(LastStandSeconds - 2);
        Characters.PlayerMain!.DeathSelf();
        _game.StepUntil(() => Characters.PlayerMain is null, "his death");
        _game.StepUntil(() => Characters.PlayerMain is not null, "his return");
        _game.Wait(LastStandSeconds - 1);
        Assert.Equal(BattleOutcome.Open, Battle.Outcome);
        Characters.PlayerMain!.DeathSelf();
        _game.StepUntil(_game.Get<UiDefeatView>().IsShow, "the defeat");
        _game.Wait(4);
        Assert.Null(Characters.PlayerMain);
        GoHome(_game.Get<UiDefeatView>());
        CheckEnd(0, nextIsland: 0);
    }

    [Fact]
    public void AFallenHeroReturnsNearTheFightOnceATowerThereHasFallen()
    {
        LandWithSquad(island: 2);
        var tower = _game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true).Where(static building => building.Entity.HasBuildingAttack)
            .OrderBy(static tower => tower.Transform.Position.Z).ElementAt(1);
        foreach (bool hasFallen in (bool[])[false, true])
        {
            if (hasFallen)
                tower.ApplyDamage(new DamageData(tower.MaxHealth, null), isBaseTarget: true);
            Characters.PlayerMain!.DeathSelf();
            _game.StepUntil(() => Characters.PlayerMain is null, "his death");
            _game.StepUntil(() => Characters.PlayerMain is not null, "his return");
            Assert.Equal(hasFallen, MathF.Abs(Characters.PlayerMain!.Transform.Position.Z - tower.Transform.Position.Z) < 6);
        }
    }

    /// <summary>The rule comes once, and the warning before the last return.</summary>
    [Fact]
    public void AReturningHeroLearnsWhoStruckHimDownAndWhetherHeMayReturnAgain()
    {
        var (hints, brute) = (_game.Get<UiHintsView>().hintSimpleNotificationView, new Cast(_game).AddEnemy(0, 30, kind: "RaiderBrute"));
        Assert.Equal("Knocked out by: Brute. You always come back while your soldiers fight.", KnockOut());
        Assert.Equal("Knocked out by: Brute. Rejoin the fight!", KnockOut());
        LoseArmy();
        _game.Wait(2);
        Assert.Equal("Knocked out by: Brute. Last chance: next time, the battle is lost!", KnockOut());

        string KnockOut()
        {
            var hero = Characters.PlayerMain!;
            hero.ApplyDamage(new DamageData(hero.MaxHealth, brute), isBaseTarget: true);
            _game.StepUntil(() => Characters.PlayerMain is { } next && next != hero && hints.IsShow(), "his return");
            return hints.textCaption.Text;
        }
    }

    /// <summary>A player can read only while nobody fights, so he learns both between the first camp and the next one.</summary>
    [Fact]
    public void BetweenTwoFightsThePlayerLearnsAboutBarracksAndWounds()
    {
        var squad = LandWithSquad(island: 2);
        var (hints, camps) = (new HashSet<string>(),
            _game.Loop.Scene.FindAll<Squad>().Where(static camp => camp.StartCharacters.Any()).OrderBy(static camp => camp.Transform.Position.Z).ToList());
        _game.WalkTo(0, -18);
        squad[0].ApplyDamage(new DamageData(squad[0].MaxHealth / 2, null), isBaseTarget: true);
        _game.Wait(1);
        Assert.DoesNotContain(Read(), static hint => IsBarracks(hint) || IsWounds(hint));
        foreach (var raider in camps[0].StartCharacters.ToList())
            raider.DeathSelf();
        _game.StepUntil(() => Read().Any(IsBarracks) && Read().Any(IsWounds), "both hints");

        IEnumerable<string> Read()
        {
            hints.Add(_game.Get<UiHintsView>().hintSimpleNotificationView.textCaption.Text);
            return hints;
        }

        static bool IsBarracks(string hint) => hint.StartsWith("The next camp has barracks.", StringComparison.Ordinal);
        static bool IsWounds(string hint) => hint.StartsWith("You heal between fights.", StringComparison.Ordinal);
    }

    [Fact]
    public void TheHeaderShowsThePurseAndWhatTheBattleHasBrought()
    {
        _game.Set((GameConfig.REGULAR_COINS, 100));
        _game.Get<ISceneController>().Restart();
        _game.Arrive();
        Land();
        var coins = _game.Get<UiLevelNumberView>().textCoins;
        Assert.Equal("100", coins.Text);
        _game.Give(GameConfig.REGULAR_COINS, 25);
        Assert.Equal("125 (+25)", coins.Text);
        _game.Get<ICurrencyController>().SpendCurrency(_game.MakeAmount(GameConfig.REGULAR_COINS, 40));
        Assert.Equal("85 (+25)", coins.Text);
    }

    [Fact]
    public void TheCountdownStartsWithTheBattleIfThereAreNoSoldiers()
    {
        _soldier.Object.Destroy();
        _game.Wait(LastStandSeconds + 2);
        Assert.Equal(BattleOutcome.Open, Battle.Outcome);
        _game.WalkTo(0, -22);
        _game.StepUntil(() => Battle.Outcome == BattleOutcome.Lost, "the defeat");
    }

    [Fact]
    public void TheCountdownWaitsWhileTheHeroIsBusy()
    {
        var atTheBallista = _game.Loop.Control.Take(Controls.Movement | Controls.Camera);
        LoseArmy();
        _game.Wait(8);
        Assert.Equal(BattleOutcome.Open, Battle.Outcome);
        atTheBallista.Dispose();
        _game.Wait(3);
        using (_game.Loop.Control.Take(Controls.Movement))
            _game.Wait(4);
        Assert.Equal(BattleOutcome.Open, Battle.Outcome);
        _game.StepUntil(() => Battle.Outcome == BattleOutcome.Lost, "the defeat");
    }

    [Fact]
    public void EachFallenRaiderRestartsTheCountdown()
    {
        LoseArmy();
        // Each raider brings the same time.
        for (int i = 0; i < 3; i++)
        {
            _game.Wait(LastStandSeconds - 1);
            Characters.Enemies[0].DeathSelf();
        }
        _game.Wait(LastStandSeconds - 1);
        Assert.Equal(BattleOutcome.Open, Battle.Outcome);
        _game.StepUntil(() => Battle.Outcome == BattleOutcome.Lost, "the defeat", timeout: 3);
    }

    [Fact]
    public void NewSoldiersRestoreTheFullTime()
    {
        LoseArmy();
        for (int i = 0; i < 3; i++)
        {
            _game.Wait(1);
            Characters.Enemies[0].DeathSelf();
        }
        var recruit = new Cast(_game).AddFriend(0, -30, kind: "Recruit");
        _game.Wait(1);
        recruit.DeathSelf();
        _game.StepUntil(() => recruit.IsGone, "his death");
        _game.Wait(LastStandSeconds - 1);
        Assert.Equal(BattleOutcome.Open, Battle.Outcome);
    }

    [Fact]
    public void ThePlayerSeesNoCountdownOnceSoldiersHaveArrived()
    {
        var countdown = _game.Get<UiLevelNumberView>().defeatTimerRoot;
        LoseArmy();
        _game.StepUntil(() => countdown.IsActive, "the countdown", timeout: 3);
        new Cast(_game).AddFriend(0, -30, kind: "Recruit");
        _game.StepUntil(() => !countdown.IsActive, "its end", timeout: 1);
    }

    /// <summary>The hero alone may finish a chief, however long it takes.</summary>
    [Fact]
    public void NobodyLosesWhileHeStrikesTheLastRaider()
    {
        LoseArmy();
        Characters.KillAllEnemies();
        var hero = Characters.PlayerMain!;
        var chief = new Cast(_game).AddEnemy(hero.Transform.Position.X, hero.Transform.Position.Z + 1.5f, kind: "RaiderChief");
        hero.Health.Value = chief.Health.Value = hero.Blackboard.CurrentHealth.Value = chief.Blackboard.CurrentHealth.Value = 1e6f;
        _game.StepUntil(() => _game.Get<LastStand>().IsRunning, "the countdown");
        _game.Wait(LastStandSeconds * 2);
        Assert.Equal(BattleOutcome.Open, Battle.Outcome);
    }

    [Fact]
    public void AHeroWithoutSoldiersWinsAsSoonAsNoRaiderIsLeft()
    {
        LoseArmy();
        _game.Wait(2);
        Characters.KillAllEnemies();
        _game.StepUntil(() => Battle.Outcome == BattleOutcome.Won, "the fall of the keep", timeout: 5);
        Assert.False(_game.Get<LastStand>().IsRunning);
    }

    [Fact]
    public void AVictoryStopsTheCountdown()
    {
        LoseArmy();
        _game.Wait(3);
        Win();
        _game.Wait(8);
        Assert.Equal((BattleOutcome.Won, false), (Battle.Outcome, _game.Get<UiDefeatView>().IsShow()));
        Capture();
        GoHome(_game.Get<UiVictoryView>());
        CheckEnd(Reward, nextIsland: 1);
    }

    [Fact]
    public void AHeroWhoDiesWithTheLastEnemyReturnsAndCapturesTheIsland()
    {
        Characters.PlayerMain!.DeathSelf();
        Win();
        // The hero's death is reported as a defeat but does not decide the battle.
        Assert.Equal([false, true], _battleSignals.Select(static signal => signal.IsWin).Order());
        _game.StepUntil(() => Characters.PlayerMain is not null, "the hero");
        Capture();
        GoHome(_game.Get<UiVictoryView>());
        CheckEnd(Reward, nextIsland: 1);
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
        _game.Give("Stone", 7);
        long stone = _game.Save.Currencies!["Stone"];
        if (moment == "countdown")
            LoseArmy();
        if (isPaid)
            Win();
        if (moment is "capture" or "window")
            Capture(hasWindow: moment == "window");
        if (restarts)
            _game.Restart();
        else
            _game.Get<ISceneController>().Restart();
        _game.Arrive();
        _game.Wait(1);
        Assert.Equal(stone, _game.Save.Currencies!["Stone"]);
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
        Assert.Equal(stars, _game.Get<IProgressBattleController>().GetCurrentStarsCount());
        _game.Press(_game.Get<UiSettingsOpenView>().buttonSettings);
        _game.Wait(.6f);
        _game.Press(_game.Get<UiSettingsView>().buttonQuit);
        _game.Wait(.6f);
        Leave(way);
        if (stars == 2 && way == WayOut.Home)
        {
            var defeat = _game.Get<UiDefeatView>();
            _game.StepUntil(defeat.IsShow, "the result");
            // A player who chose to leave needs no advice on how to win.
            Assert.False(defeat.Result.textOutcome.Object.IsActive);
            GoHome(defeat);
        }
        else
        {
            _game.Arrive();
            _game.Wait(1);
        }
        CheckEnd(stars switch { 3 => Reward, 2 => Reward / 10, _ => 0 }, nextIsland: stars == 3 ? 1 : 0);
        // It lies in the raiders' chest, which he hasn't opened.
        Assert.Equal(stars == 3 ? 1 : 0, _game.Get<IInventoryItemsProvider>().GetItemCountById("Axe_Rare"));
    }

    /// <summary>The player already knows that the keep is falling. He also gets what lies in it.</summary>
    [Theory]
    [InlineData(WayOut.Home)]
    [InlineData(WayOut.Quit)]
    [InlineData(WayOut.CloseWindow)]
    public void APlayerWhoLeavesAfterTheLastFallHasWon(WayOut way)
    {
        var loot = Assert.Single(_game.Get<ITargetBuildingProvider>().Keep!.Entity.DropItemOnDestroy.Values.currencies);
        long before = _game.GetAmount(loot.Id);
        _game.Get<UiLeaveViewPresenter>().Open();
        _game.Wait(1);
        Characters.KillAllEnemies();
        _game.Wait(.2f);
        Assert.Equal(BattleOutcome.Open, Battle.Outcome);
        Leave(way);
        _game.Arrive();
        _game.Wait(1);
        Assert.Equal(before + loot.Amount + Reward, _game.GetAmount(loot.Id));
        CheckEnd(Reward, nextIsland: 1);
    }

    /// <summary>No raider is there yet, which must not look like a victory.</summary>
    [Fact]
    public void ClosingTheWindowWhileAnIslandOpensDecidesNothing()
    {
        _game.Get<ISceneController>().Restart();
        _game.Arrive();
        var levels = _game.Get<Levels>();
        _game.Get<ISceneController>().LoadTravelLevel(0);
        _game.StepUntil(() => levels.Active != SceneNames.Home, "the island");
        Assert.False(Battle.IsLevelPrepareComplete);
        _game.Restart();
        _game.Arrive();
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
        _game.Get<UiLeaveViewPresenter>().Open();
        if (isDead)
        {
            Characters.PlayerMain!.DeathSelf();
            _game.StepUntil(() => Characters.PlayerMain is null, "his death");
        }
        else
        {
            _game.StepUntil(() => _game.Get<LastStand>().IsRunning, "the countdown");
            _game.Wait(LastStandSeconds - .3f);
        }
        _game.Press(_game.Get<UiLeaveView>().buttonHome);
        if (stars == 2)
        {
            _game.Wait(LastStandSeconds + 5);
            GoHome(_game.Get<UiDefeatView>());
        }
        else
        {
            _game.Arrive();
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
        _game.Wait(4);
        _game.Files.Room = 10;
        Win();
        _game.StepUntil(() => _game.Notices.Any(), "the notice");
        _game.Press("OK");
        Capture();
        GoHome(_game.Get<UiVictoryView>());
        _game.Wait(4);
        if (getsRoom)
            _game.Files.Room = int.MaxValue;
        _game.Close();
        _game.Files.Room = int.MaxValue;
        _game.Restart();
        _game.Arrive();
        CheckEnd(getsRoom ? Reward : 0, nextIsland: getsRoom ? 1 : 0);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void LootOnTheGroundIsPaidAfterLeaving(bool restarts)
    {
        const int InCrate = 25;
        var purse = _game.Get<ICurrencyController>();
        long wood = purse.GetAmount("Wood");
        var crate = _game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true).First(static target => target.Object.Name == "CrateGoods");
        // Weapons deal their damage late in a step.
        _game.Loop.Tweens.GameDelay(.1f, () => crate.ApplyDamage(new DamageData(crate.MaxHealth, null), isBaseTarget: true));
        _game.Wait(2);
        Assert.Equal(wood, purse.GetAmount("Wood"));
        if (restarts)
            _game.Restart();
        else
            _game.Get<ISceneController>().Restart();
        _game.Arrive();
        _game.Wait(1);
        purse = _game.Get<ICurrencyController>();
        Assert.Equal(wood + InCrate, purse.GetAmount("Wood"));

        // Loot that was left at home does not count as gathered on the island.
        purse.DropLootInGround(new CurrencyAmount(purse.GetCurrencyDataById("Wood"), 5), new Vector3(0, 0, 20), shouldStack: false, maxInDrop: 2, null, 1);
        Land();
        _game.Wait(1);
        Assert.Equal(wood + InCrate + 5, _game.GetAmount("Wood"));
        Assert.Empty(_game.Get<IProgressBattleController>().GetCollectedResources());
    }

    public void Dispose() => _game.Dispose();

    private void Land(int island = 0)
    {
        _game.Get<ISceneController>().LoadTravelLevel(island);
        _game.Arrive(_game.Get<GameConfig>().GetIslandsTableData().SceneOrder[island]);
        _soldier = new Cast(_game).AddFriend(2, -30);
    }

    /// <summary>Lands again, with spearmen from home.</summary>
    private List<CharacterView> LandWithSquad(int size = 2, int island = 0)
    {
        _game.Get<ISceneController>().Restart();
        _game.Arrive();
        _game.Save.ArmyTransfer = [new ArmyTransferVo { BuildingId = "BuildingSquad1", Characters = [.. Enumerable.Repeat("SoldierSpear", size)] },
            new ArmyTransferVo { BuildingId = "BuildingBallista", Level = 1 }];
        Land(island);
        var squad = Characters.Players.Where(static fighter => fighter is { IsMainPlayer: false, SquadFormation: not null }).ToList();
        Assert.Equal(size, squad.Count);
        return squad;
    }

    private void LoseArmy()
    {
        _soldier.DeathSelf();
        _game.StepUntil(() => _soldier.IsGone, "the death of the last soldier");
    }

    private void Win()
    {
        DestroyAll();
        _game.StepUntil(() => Battle.Outcome == BattleOutcome.Won, "the victory");
    }

    private void DestroyAll()
    {
        Characters.KillAllEnemies();
        _game.Get<IBuildingsController>().DestroyAllEnemyBuildings();
    }

    private void DestroyAllButOneRaiderAndTheKeep()
    {
        foreach (var building in _game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true)
            .Where(static building => !building.Entity.HasCastleMainLevel).ToList())
            building.ApplyDamage(new DamageData(building.MaxHealth, null), isBaseTarget: true);
        foreach (var raider in Characters.Enemies.OrderBy(static raider => raider.Transform.Position.Z).SkipLast(1).ToList())
            raider.DeathSelf();
        _game.StepUntil(() => Characters.Enemies.Count == 1, "the last raider");
    }

    private void Capture(bool hasWindow = true)
    {
        var court = _game.Loop.Scene.Find<CompleteLevelTriggerZone>()!;
        var place = court.TriggerZone.Transform.Position;
        LeaveOutChest();
        _game.StepUntil(() => court.TriggerZone.Object.IsActive, "the mark");
        _game.WalkTo(place.X, place.Z + 1.4f);
        _game.StepUntil(() => !court.TriggerZone.Object.IsActive, "the capture");
        if (hasWindow)
            _game.StepUntil(_game.Get<UiVictoryView>().IsShow, "the window");
    }

    /// <summary>Removes the chest, as if the player had opened it on an earlier journey.</summary>
    private void LeaveOutChest() => _game.Loop.Scene.Find<RaidersChest>()?.Object.Destroy();

    /// <summary>Answers the open question, or closes the window of the program in spite of it. Whoever leaves the program starts it again.</summary>
    private void Leave(WayOut way)
    {
        var question = _game.Get<UiLeaveView>();
        if (way != WayOut.CloseWindow)
            _game.Press(way == WayOut.Quit ? question.buttonQuit : question.buttonHome);
        if (way != WayOut.Home)
            _game.Restart();
    }

    private void GoHome(UiBattleResultBase window)
    {
        _game.StepUntil(() => window.Result.buttonClose.IsAvailable, "the way home");
        _game.Press(window.Result.buttonClose);
        _game.Arrive();
    }

    /// <summary>Checks that the hero is at home, can move, and has received exactly what he has earned.</summary>
    private void CheckEnd(int experience, int nextIsland)
    {
        Assert.Equal(SceneNames.Home, _game.Scene);
        Assert.Equal(_experience + experience, Experience);
        Assert.Equal((nextIsland, nextIsland), (_game.Save.LastLevelIndex, _game.Get<ISceneController>().CurrentLevelIndex));
        Assert.Empty(_game.Save.CurrenciesAddTransaction!);
        Assert.True(_battleSignals.Count(static signal => signal.IsWin) <= 1);
        var levelUp = _game.Get<UiLevelUpView>();
        _game.Wait(4);
        if (levelUp.IsShow())
            _game.Press(levelUp.buttonContinue);
        _game.StepUntil(() => _game.Loop.Control.IsFree(Controls.Movement), "control of the hero");
        _game.WalkTo(0, -18);
    }
}
