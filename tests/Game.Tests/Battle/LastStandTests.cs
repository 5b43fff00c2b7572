/*
 * Plays whole battles to find out when a hero without soldiers loses, fights on or wins. Nearly
 * all tests call LoseArmy, let game time pass with Wait or StepUntil, and compare Battle.Outcome
 * with Open, Lost or Won. Waits are often given relative to LastStandSeconds: one just below it
 * must leave the battle open, which shows that the time was full when the wait began. A death and
 * return is awaited in two steps, first until PlayerMain is null and then until it is set again,
 * because the fallen hero would otherwise pass for the returned one.
 */
using Keepshore.Engine.Cameras;
using Keepshore.Game.Battle.Attacks;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Targets;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Tests.Characters;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Battle;

/// <summary>A hero who falls returns to the fight. Without soldiers he has only a little time left.</summary>
public sealed class LastStandTests : IslandTests
{
    [Fact]
    public void ABattleWithoutSoldiersIsLostAfterTheCountdown()
    {
        LoseArmy();
        Game.Wait(4);
        Assert.Equal(BattleOutcome.Open, Battle.Outcome);
        Game.StepUntil(() => Battle.Outcome == BattleOutcome.Lost, "the defeat");
        // Enemies that fall after the defeat must not change the outcome.
        DestroyAll();
        Game.Wait(3);
        Assert.DoesNotContain(BattleSignals, static signal => signal.IsWin);
        Assert.True(Game.Get<UiDefeatView>().Result.textOutcome.Object.IsActive);
        GoHome(Game.Get<UiDefeatView>());
        // DestroyAll came after the defeat, so what fell then must neither be paid nor open island
        // 1.
        CheckEnd(0, nextIsland: 0);
    }

    /// <summary>A hero can't strike a chief down in his time, unless others have wounded the chief before.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(.1f, false)]
    public void AHeroWithoutAChanceIsNotKeptInTheFight(float health, bool isHopeless)
    {
        var chief = new Cast(Game).AddEnemy(0, 30, kind: "RaiderChief");
        // ToList copies the raiders first, because the fallen disappear from Enemies while the
        // loop runs.
        foreach (var raider in Characters.Enemies.Where(raider => raider != chief).ToList())
            raider.DeathSelf();
        // The damage leaves the chief the given share of his health: at .1 he loses 90 percent of
        // MaxHealth, at 1 the damage is 0.
        chief.ApplyDamage(new DamageData(chief.MaxHealth * (1 - health), null), isBaseTarget: true);
        Game.StepUntil(() => Characters.Enemies.Count == 1, "the chief to be alone");
        LoseArmy();
        // Half the time tells the cases apart. A hopeless fight must be lost before the countdown
        // could have run out, and the other must still be open.
        Game.Wait(LastStandSeconds / 2);
        Assert.Equal(isHopeless ? BattleOutcome.Lost : BattleOutcome.Open, Battle.Outcome);
    }

    [Fact]
    public void AHeroWithoutSoldiersReturnsOnceWithTheFullTime()
    {
        LoseArmy();
        Game.Wait(LastStandSeconds - 2);
        Characters.PlayerMain!.DeathSelf();
        Game.StepUntil(() => Characters.PlayerMain is null, "his death");
        Game.StepUntil(() => Characters.PlayerMain is not null, "his return");
        // Most of the time had passed when he fell. If his return did not bring back the full
        // time, this wait would end in defeat.
        Game.Wait(LastStandSeconds - 1);
        Assert.Equal(BattleOutcome.Open, Battle.Outcome);
        Characters.PlayerMain!.DeathSelf();
        Game.StepUntil(Game.Get<UiDefeatView>().IsShow, "the defeat");
        // These seconds give a second return the chance to show itself. None may come.
        Game.Wait(4);
        Assert.Null(Characters.PlayerMain);
        GoHome(Game.Get<UiDefeatView>());
        CheckEnd(0, nextIsland: 0);
    }

    [Fact]
    public void TheLastChanceEndsEvenIfTheHeroFallsBeforeTheCountdown()
    {
        LoseArmy();
        Game.Wait(2);
        Characters.PlayerMain!.DeathSelf();
        Game.StepUntil(() => Characters.PlayerMain is null, "his death");
        Game.StepUntil(() => Characters.PlayerMain is not null, "his return");
        // He is back, but no countdown runs yet that could cause the defeat below. It must
        // therefore come from his second fall alone.
        Assert.False(Game.Get<LastStand>().IsRunning);
        Characters.PlayerMain!.DeathSelf();
        Game.StepUntil(() => Battle.Outcome == BattleOutcome.Lost, "the defeat", timeout: 5);
    }

    /// <summary>After a knockout he may be far from the raiders, and has little time left if he has beaten many.</summary>
    [Fact]
    public void TheCountdownWaitsUntilAReturningHeroIsBackAtTheRaiders()
    {
        // With a single raider on the island, the distance to him alone decides whether the hero
        // is back at the fight.
        new Cast(Game).RemoveEnemies();
        var last = new Cast(Game).AddEnemy(0, 40);
        float seconds = 0;
        Game.Get<LastStandTime>().OnChange.Subscribe(left => seconds = left);
        LoseArmy();
        Game.Get<LastStandTime>().Reward(9);
        Game.Wait(1);
        Characters.PlayerMain!.DeathSelf();
        Game.StepUntil(() => Characters.PlayerMain is null, "his death");
        Game.StepUntil(() => Characters.PlayerMain is not null, "his return");
        // Nine short of the raider the countdown must still wait, and five short it must start
        // within a second. The limit lies between the two.
        Game.WalkTo(0, last.Transform.Position.Z - 9);
        Assert.False(Game.Get<LastStand>().IsRunning);
        Game.WalkTo(0, last.Transform.Position.Z - 5);
        Game.StepUntil(() => Game.Get<LastStand>().IsRunning, "the countdown", timeout: 1);
        // The variable holds the last value published since the subscription. It would still be 0
        // if none had come, which the lower bound rejects.
        Assert.InRange(seconds, 5, LastStandSeconds);
    }

    [Fact]
    public void AFallenHeroReturnsNearTheFightOnceATowerThereHasFallen()
    {
        LandWithSquad(island: 2);
        var tower = Game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true).Where(static building => building.Entity.HasBuildingAttack)
            .OrderBy(static tower => tower.Transform.Position.Z).ElementAt(1);
        // The order matters, because a fallen tower does not stand up again. The hero dies once
        // while it stands and must return away from it, then once after its fall and must return
        // within 6 of it along Z.
        foreach (bool hasFallen in (bool[])[false, true])
        {
            if (hasFallen)
                tower.ApplyDamage(new DamageData(tower.MaxHealth, null), isBaseTarget: true);
            Characters.PlayerMain!.DeathSelf();
            Game.StepUntil(() => Characters.PlayerMain is null, "his death");
            Game.StepUntil(() => Characters.PlayerMain is not null, "his return");
            Assert.Equal(hasFallen, MathF.Abs(Characters.PlayerMain!.Transform.Position.Z - tower.Transform.Position.Z) < 6);
        }
    }

    /// <summary>The rule comes once, and the warning before the last return.</summary>
    [Fact]
    public void AReturningHeroLearnsWhoStruckHimDownAndWhetherHeMayReturnAgain()
    {
        var (hints, brute) = (Game.Get<UiHintsView>().hintSimpleNotificationView, new Cast(Game).AddEnemy(0, 30, kind: "RaiderBrute"));
        Assert.Equal("Knocked out by: Brute. You always come back while your soldiers fight.", KnockOut());
        Assert.Equal("Knocked out by: Brute. Rejoin the fight!", KnockOut());
        // Both knockouts above happen while soldiers live, so neither uses up the last return.
        LoseArmy();
        Game.Wait(2);
        Assert.Equal("Knocked out by: Brute. Last chance: next time, the battle is lost!", KnockOut());

        string KnockOut()
        {
            // The old hero is kept for comparison. Right after the blow PlayerMain can still be
            // him, so only another hero together with a visible hint ends the wait. The brute is
            // passed as the source of the damage, since the text has to name him.
            var hero = Characters.PlayerMain!;
            hero.ApplyDamage(new DamageData(hero.MaxHealth, brute), isBaseTarget: true);
            Game.StepUntil(() => Characters.PlayerMain is { } next && next != hero && hints.IsShow(), "his return");
            return hints.textCaption.Text;
        }
    }

    [Fact]
    public void TheCountdownStartsWithTheBattleIfThereAreNoSoldiers()
    {
        Soldier.Object.Destroy();
        // This is longer than the whole countdown, yet nothing is lost, because the battle has not
        // begun. Only the walk to -22 sets the time running.
        Game.Wait(LastStandSeconds + 2);
        Assert.Equal(BattleOutcome.Open, Battle.Outcome);
        Game.WalkTo(0, -22);
        Game.StepUntil(() => Battle.Outcome == BattleOutcome.Lost, "the defeat");
    }

    [Fact]
    public void TheCountdownWaitsWhileTheHeroIsBusy()
    {
        var atTheBallista = Game.Loop.Control.Take(Controls.Movement | Controls.Camera);
        LoseArmy();
        Game.Wait(8);
        Assert.Equal(BattleOutcome.Open, Battle.Outcome);
        atTheBallista.Dispose();
        Game.Wait(3);
        // Now only the movement is taken, without the camera, and that must stop the time as well.
        // The using statement gives it back after the wait, or the defeat below would never come.
        using (Game.Loop.Control.Take(Controls.Movement))
            Game.Wait(4);
        Assert.Equal(BattleOutcome.Open, Battle.Outcome);
        Game.StepUntil(() => Battle.Outcome == BattleOutcome.Lost, "the defeat");
    }

    [Fact]
    public void EachFallenRaiderRestartsTheCountdown()
    {
        LoseArmy();
        // Each raider brings the same time.
        for (int i = 0; i < 3; i++)
        {
            Game.Wait(LastStandSeconds - 1);
            Characters.Enemies[0].DeathSelf();
        }
        // The waits add up to far more than one countdown, so the battle is open only if each fall
        // has renewed the time.
        Game.Wait(LastStandSeconds - 1);
        Assert.Equal(BattleOutcome.Open, Battle.Outcome);
        // About one second is left. The short timeout shows that the time is renewed by a fall and
        // does not pile up.
        Game.StepUntil(() => Battle.Outcome == BattleOutcome.Lost, "the defeat", timeout: 3);
    }

    /// <summary>A hero who has beaten many alone gets no more time, even if another raider is already falling when it ends.</summary>
    [Fact]
    public void WhoeverBeatsTwoRaidersAtOnceGetsNoMoreTimeThanForOne()
    {
        LoseArmy();
        Game.StepUntil(() => Game.Get<LastStand>().IsRunning, "the countdown");
        // This comes before the subscription, so that its own change is not taken for time won by
        // the falls below.
        Game.Get<LastStandTime>().Reward(9);
        float most = 0;
        Game.Get<LastStandTime>().OnChange.Subscribe(seconds => most = MathF.Max(most, seconds));
        Characters.Enemies[0].DeathSelf();
        Game.Wait(.4f);
        // A falling raider can still be listed in Enemies, so IsDeath is needed to find a second
        // one who lives.
        Characters.Enemies.First(static raider => !raider.IsDeath).DeathSelf();
        Game.StepUntil(() => Battle.Outcome == BattleOutcome.Lost, "the defeat", timeout: 20);
        // Any positive time published after the subscription would have raised this value above 0.
        Assert.Equal(0, most);
    }

    [Fact]
    public void NewSoldiersRestoreTheFullTime()
    {
        LoseArmy();
        for (int i = 0; i < 3; i++)
        {
            Game.Wait(1);
            Characters.Enemies[0].DeathSelf();
        }
        var recruit = new Cast(Game).AddFriend(0, -30, kind: "Recruit");
        Game.Wait(1);
        recruit.DeathSelf();
        // DeathSelf only begins the death. The time without soldiers is measured from the moment
        // he is gone.
        Game.StepUntil(() => recruit.IsGone, "his death");
        Game.Wait(LastStandSeconds - 1);
        Assert.Equal(BattleOutcome.Open, Battle.Outcome);
    }

    [Fact]
    public void ThePlayerSeesNoCountdownOnceSoldiersHaveArrived()
    {
        var countdown = Game.Get<UiLevelNumberView>().defeatTimerRoot;
        LoseArmy();
        // The countdown must have been visible first. Otherwise the next wait would be met at once
        // by a display that was never shown.
        Game.StepUntil(() => countdown.IsActive, "the countdown", timeout: 8);
        new Cast(Game).AddFriend(0, -30, kind: "Recruit");
        Game.StepUntil(() => !countdown.IsActive, "its end", timeout: 1);
    }

    /// <summary>The hero alone may finish a chief, however long it takes.</summary>
    [Fact]
    public void NobodyLosesWhileHeStrikesTheLastRaider()
    {
        LoseArmy();
        // No game time may pass between this and the arrival of the chief, since a hero without
        // soldiers wins as soon as no raider is left.
        Characters.KillAllEnemies();
        var hero = Characters.PlayerMain!;
        var chief = new Cast(Game).AddEnemy(hero.Transform.Position.X, hero.Transform.Position.Z + 1.5f, kind: "RaiderChief");
        // Health is held both on the fighter and on his blackboard, so all four values are set.
        // With a million each, neither falls during the test.
        hero.Health.Value = chief.Health.Value = hero.Blackboard.CurrentHealth.Value = chief.Blackboard.CurrentHealth.Value = 1e6f;
        Game.StepUntil(() => Game.Get<LastStand>().IsRunning, "the countdown");
        Game.Wait(LastStandSeconds * 2);
        Assert.Equal(BattleOutcome.Open, Battle.Outcome);
    }

    [Fact]
    public void AHeroWithoutSoldiersWinsAsSoonAsNoRaiderIsLeft()
    {
        LoseArmy();
        Game.Wait(2);
        // The keep itself is not struck here. The victory has to follow from the lack of raiders.
        Characters.KillAllEnemies();
        Game.StepUntil(() => Battle.Outcome == BattleOutcome.Won, "the fall of the keep", timeout: 5);
        Assert.False(Game.Get<LastStand>().IsRunning);
    }

    [Fact]
    public void AVictoryStopsTheCountdown()
    {
        LoseArmy();
        Game.Wait(3);
        Win();
        Game.Wait(8);
        // The window is checked besides the outcome, because a countdown that ran on could still
        // open it over a battle already won.
        Assert.Equal((BattleOutcome.Won, false), (Battle.Outcome, Game.Get<UiDefeatView>().IsShow()));
        Capture();
        GoHome(Game.Get<UiVictoryView>());
        CheckEnd(Reward, nextIsland: 1);
    }

    [Fact]
    public void AHeroWhoDiesWithTheLastEnemyReturnsAndCapturesTheIsland()
    {
        // The victory follows at once, before he can return. The signals are sorted below, so the
        // test accepts either order but demands exactly one defeat and one victory.
        Characters.PlayerMain!.DeathSelf();
        Win();
        // The hero's death is reported as a defeat but does not decide the battle.
        Assert.Equal([false, true], BattleSignals.Select(static signal => signal.IsWin).Order());
        Game.StepUntil(() => Characters.PlayerMain is not null, "the hero");
        Capture();
        GoHome(Game.Get<UiVictoryView>());
        CheckEnd(Reward, nextIsland: 1);
    }
}
