/*
 * Plays battles to their end and checks who wins, when the countdown to defeat runs, stops or is
 * ignored, and where a fallen hero returns. Most tests kill the soldiers with LoseArmy, let part
 * of CountdownSeconds pass, and then cause an event that could change the outcome. Afterwards
 * several go home through the result window, and CheckEnd compares the reward and the next island:
 * 0 and the same island after a defeat, Reward and island 1 after a victory.
 */
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Inventory.Finds;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Monetization.Rewarded;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Players;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Battle;

/// <summary>A hero who falls returns to the fight. Once his last soldier has fallen, the battle is lost after a countdown.</summary>
public sealed class DefeatTests : IslandTests
{
    [Fact]
    public void ABattleWithoutSoldiersIsLostAfterTheCountdown()
    {
        LoseArmy();
        Game.Wait(4);
        var panel = Game.Get<UiLevelNumberView>();
        Assert.Equal((BattleOutcome.Open, "Island 1"), (Battle.Outcome, panel.textLevel.Text));
        // Four seconds have passed since the army fell. The text may be off by one because the
        // countdown starts and is rounded in its own time.
        Assert.Equal(CountdownSeconds - 4, float.Parse(panel.textDefeatTimer.Text), tolerance: 1);
        Game.StepUntil(() => Battle.Outcome == BattleOutcome.Lost, "the defeat");
        Assert.False(panel.defeatTimerRoot.IsActive);
        // Enemies that fall after the defeat must not change the outcome.
        DestroyAll();
        Game.Wait(3);
        Assert.DoesNotContain(BattleSignals, static signal => signal.IsWin);
        GoHome(Game.Get<UiDefeatView>());
        CheckEnd(0, nextIsland: 0);
    }

    /// <summary>The battle stands still until the offer is closed.</summary>
    [Fact]
    public void ASimulatedPlayerDeclinesAWeaponAlsoWithoutSoldiers()
    {
        LoseArmy();
        Game.Get<UiWeaponRewardPresenter>().Open(Game.Loop.Scene.Find<OcRwWeapon>()!.Entity, afterDeath: true);
        // The captain has to close the offer himself. If he left it open, the battle would stand
        // still and never reach the defeat.
        new Captain(Game.Player, () => Game.Services).Fight();
        Assert.Equal(BattleOutcome.Lost, Battle.Outcome);
    }

    /// <summary>The battle may be decided just as a chest opens. The result must not hide what the player hasn't seen yet.</summary>
    [Fact]
    public void TheResultWaitsUntilThePlayerHasSeenHisFind()
    {
        var (find, result) = (Game.Get<UiCharItemReceivedInfoView>(), Game.Get<UiDefeatView>());
        // Brings the find to the hero, so that he collects it without a walk.
        Game.Loop.Scene.Find<CollectableObject>()!.Transform.Position = Game.Hero;
        Game.StepUntil(find.IsShow, "the find");
        // Decides the battle while the find is still open. The result must stay hidden through the
        // next three seconds and appear within one second of closing.
        Battle.Lose();
        Game.Wait(3);
        Assert.Equal((true, 1, false), (find.IsOpen, find.collectionSlotInventoryCells.Count(), result.IsShow()));
        Game.Press(find.buttonClose);
        Game.StepUntil(result.IsShow, "the result", timeout: 1);
        GoHome(result);
        CheckEnd(0, nextIsland: 0);
    }

    [Fact]
    public void AFallenHeroReturnsNearTheFightOnceATowerThereHasFallen()
    {
        LandWithSquad(island: 2);
        // Sorted by Z, the second tower is far enough from the landing place to tell a return near
        // the fight from one at the start.
        var tower = Game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true).Where(static building => building.Entity.HasBuildingAttack)
            .OrderBy(static tower => tower.Transform.Position.Z).ElementAt(1);
        // The order matters: the same tower is tested standing first, and then destroyed for the
        // second round.
        foreach (bool hasFallen in (bool[])[false, true])
        {
            if (hasFallen)
                tower.ApplyDamage(new DamageData(tower.MaxHealth, null), isBaseTarget: true);
            Characters.PlayerMain!.DeathSelf();
            Game.StepUntil(() => Characters.PlayerMain is null, "his death");
            Game.StepUntil(() => Characters.PlayerMain is not null, "his return");
            Assert.Equal(hasFallen, MathF.Abs(Characters.PlayerMain!.Transform.Position.Z - tower.Transform.Position.Z) < 6);
            // For two seconds nobody can hurt him, so that the player finds him alive.
            Characters.PlayerMain.ApplyDamage(new DamageData(1000, null), isBaseTarget: true);
            Game.Wait(1.9f);
            Assert.Equal(Characters.PlayerMain.MaxHealth, Characters.PlayerMain.Health.Value);
            // 1.9 + .2 = 2.1 seconds takes him past his protection, so the next round begins with
            // a hero who can be hurt.
            Game.Wait(.2f);
        }
    }

    [Fact]
    public void NeitherAFallenRaiderNorTheHerosDeathChangesTheCountdown()
    {
        LoseArmy();
        Game.Wait(CountdownSeconds / 2);
        Characters.Enemies[0].DeathSelf();
        Characters.PlayerMain!.DeathSelf();
        // Half the countdown plus half minus 1 leaves one second. Had either death restarted it,
        // about half would remain and the timeout of 2 below would expire.
        Game.Wait(CountdownSeconds / 2 - 1);
        Assert.Equal((BattleOutcome.Open, true), (Battle.Outcome, Game.Get<UiLevelNumberView>().defeatTimerRoot.IsActive));
        Game.StepUntil(() => Battle.Outcome == BattleOutcome.Lost, "the defeat", timeout: 2);
    }

    [Fact]
    public void ACountdownThatEndsBehindTheCloudsDecidesNothing()
    {
        // Few enemies remain, but the battle is still open, so only the countdown could decide it.
        DestroyAllButOneRaiderAndTheKeep();
        LoseArmy();
        Game.StepUntil(() => Game.Get<DefeatCountdown>().IsRunning, "the countdown");
        // The countdown has .2 seconds left when the scene changes, so it would run out during the
        // journey.
        Game.Wait(CountdownSeconds - .2f);
        Game.Get<ISceneController>().LoadGameLevel();
        Game.Arrive();
        Assert.Empty(Game.Save.CompleteLevelStarsCount);
        CheckEnd(0, nextIsland: 0);
    }

    /// <summary>An arrow that is still in the air can also hit the last soldier after the victory.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AVictoryStopsTheCountdown(bool hasBegun)
    {
        if (hasBegun)
        {
            LoseArmy();
            Game.Wait(3);
        }
        Win();
        // In this case the soldiers fall after the victory, which may not start a countdown at
        // all.
        if (!hasBegun)
            LoseArmy();
        Game.Wait(8);
        Assert.Equal((BattleOutcome.Won, false, false),
            (Battle.Outcome, Game.Get<UiLevelNumberView>().defeatTimerRoot.IsActive, Game.Get<UiDefeatView>().IsShow()));
        Capture();
        GoHome(Game.Get<UiVictoryView>());
        CheckEnd(Reward, nextIsland: 1);
    }

    /// <summary>The last raiders take a moment to fall after it.</summary>
    [Fact]
    public void AKeepThatFallsJustInTimeWinsTheBattle()
    {
        LoseArmy();
        Game.StepUntil(() => Game.Get<DefeatCountdown>().IsRunning, "the countdown");
        // The raiders need longer than the remaining .2 seconds to fall, so the fall of the keep
        // itself has to hold the defeat off.
        Game.Wait(CountdownSeconds - .2f);
        var keep = Game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true).Single(static building => building.Entity.HasCastleMainLevel);
        keep.ApplyDamage(new DamageData(keep.MaxHealth, null), isBaseTarget: true);
        // Stops at the first decision, so a defeat that comes before the victory is noticed.
        Game.StepUntil(() => Battle.Outcome != BattleOutcome.Open, "the outcome");
        Assert.Equal(BattleOutcome.Won, Battle.Outcome);
    }

    [Fact]
    public void AHeroWhoDiesWithTheLastEnemyReturnsAndCapturesTheIsland()
    {
        Characters.PlayerMain!.DeathSelf();
        // Win comes while the hero is still dead, so both signals are sent. Order sorts false
        // before true, which makes their sequence irrelevant.
        Win();
        // The hero's death is reported as a defeat but does not decide the battle.
        Assert.Equal([false, true], BattleSignals.Select(static signal => signal.IsWin).Order());
        // Capturing the island takes a living hero, so his return has to come first.
        Game.StepUntil(() => Characters.PlayerMain is not null, "the hero");
        Capture();
        GoHome(Game.Get<UiVictoryView>());
        CheckEnd(Reward, nextIsland: 1);
    }
}
