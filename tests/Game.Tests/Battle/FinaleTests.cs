/*
 * Plays battles to their end in a running game and checks what follows: which buildings fall, when
 * time slows down and when the outcome is decided. Land() brings the hero to an island, and
 * StandBeforeTheCourt() goes on from there until just two defenders of the last camp are left. The
 * tests then fell characters directly and let the game run, because the consequences come over
 * time. An outcome that should stay open is checked after Wait(), and one that should come is
 * awaited with StepUntil().
 */
using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Timing;
using Keepshore.Game.Battle.Attacks;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Targets;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Tests.Characters;
using Xunit;

namespace Keepshore.Game.Tests.Battle;

/// <summary>What follows when raiders have lost: nobody waits for the fall of their buildings, and that of their chief ends the battle.</summary>
public sealed class FinaleTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test and each row of a theory, so no
    /// battle inherits anything from another through this field.
    /// </summary>
    private readonly GameFixture _game = new();

    private ICharactersController Characters => _game.Get<ICharactersController>();
    private IBattleController Battle => _game.Get<IBattleController>();
    private Clock Clock => _game.Loop.Clock;
    private ITargetBuildingProvider Buildings => _game.Get<ITargetBuildingProvider>();

    [Fact]
    public void TheBuildingsOfACampCollapseWhenItsRaidersHaveFallenAndSomebodyIsThere()
    {
        const float FallTime = 4;
        Land(island: 1);
        var camp = Camps[0];
        var march = _game.Get<ArmyMarch>();
        // Both lists are copied before anybody falls, so the checks below still cover buildings
        // that have left the provider by then.
        var (near, others) = (BuildingsOf(camp), Buildings.GetEnemyTarget(isEnemy: true).Where(building => march.CampOf(building) != camp).ToList());
        // The copy is needed because the fallen leave Enemies, which must not change under the
        // loop.
        foreach (var raider in Characters.Enemies.Where(raider => raider.Squad == camp).ToList())
            raider.DeathSelf();
        // Twice the time that the fall may take later, so 8 seconds without a scratch show that
        // the camp waits for somebody to come.
        _game.Wait(FallTime * 2);
        Assert.All(near, static building => Assert.Equal(building.MaxHealth, building.CurrentHealth));
        // The hero appears 3 units in front of the camp, on the side of the landing. Walking there
        // would take time and could lead him into other fights.
        Characters.PlayerMain!.Agent!.Warp(camp.Transform.Position - Vector3.UnitZ * 3);
        _game.StepUntil(() => near.TrueForAll(static building => building.IsGone), "the fall of the camp", FallTime);
        Assert.All(others, static building => Assert.Equal(building.MaxHealth, building.CurrentHealth));

        List<OcBuildingTarget> BuildingsOf(Squad squad) => [.. Buildings.GetEnemyTarget(isEnemy: true).Where(building => march.CampOf(building) == squad)];
    }

    [Fact]
    public void WhenTheChiefFallsHisMenGiveUpAndTheKeepCollapses()
    {
        Land(island: 7);
        var court = Camps[^1];
        var chief = Characters.Enemies.Single(static raider => raider.CharacterData.IsBoss);
        // The raiders outside the court fall first. The chief and two men remain, which the count
        // of 3 below confirms, and time still runs at normal speed because this was not the last
        // fall.
        foreach (var raider in Characters.Enemies.Where(raider => raider.Squad != court).ToList())
            raider.DeathSelf();
        _game.Wait(2);
        Assert.Equal((1, 3), (Clock.Tempo, Characters.Enemies.Count));
        chief.DeathSelf();
        _game.Wait(.1f);
        // Nobody but the chief was struck down, so the death of the others within a tenth of a
        // second must follow from his.
        Assert.All(Characters.Enemies, static raider => Assert.True(raider.IsDeath));
        Assert.InRange(Clock.Tempo, .1f, .5f);
        Assert.True(_game.Loop.Control.IsFree(Controls.Movement | Controls.Camera));
        _game.Wait(1.5f);
        // The slow moment is over before the battle is. The outcome stays open until the keep has
        // fallen, for which the last step allows 3 more seconds.
        Assert.Equal((1, BattleOutcome.Open), (Clock.Tempo, Battle.Outcome));
        _game.StepUntil(() => Battle.Outcome == BattleOutcome.Won, "the fall of the keep", timeout: 3);
    }

    /// <summary>Otherwise the battle would go on after the player has been told that the keep is falling.</summary>
    [Fact]
    public void NobodyComesBackAfterTheLastFall()
    {
        Land(island: 5);
        var repair = _game.Loop.Scene.Find<OcSquadRepair>()!;
        Characters.Enemies.First(raider => raider.Squad == repair.Squad).DeathSelf();
        // Stops less than a second before a raider is due, so that his return would fall into the
        // collapse of the keep if it were not called off.
        _game.StepUntil(() => repair.Next.Value is not null && repair.SecondsLeft < 1, "the next raider to return");
        Characters.KillAllEnemies();
        _game.StepUntil(() => Battle.Outcome == BattleOutcome.Won, "the fall of the keep", timeout: 5);
    }

    /// <summary>Otherwise the raiders of one camp would bring all stars.</summary>
    [Fact]
    public void ARaiderWhoReturnsAndFallsAgainCountsOnce()
    {
        Land(island: 5);
        var (camp, progress) = (_game.Loop.Scene.Find<OcSquadRepair>()!.Squad, _game.Get<IProgressBattleController>());
        var raider = Characters.Enemies.First(raider => raider.Squad == camp);
        raider.DeathSelf();
        _game.StepUntil(() => !Characters.Enemies.Contains(raider), "his end");
        // The value is taken when the raider has left Enemies, and compared after the same object
        // has come back and left again.
        double once = progress.GetCurrentProgress();
        // The first fall must count for something, or the comparison at the end would also hold
        // for progress that never moves.
        Assert.InRange(once, .1, 25);
        _game.StepUntil(() => Characters.Enemies.Contains(raider), "his return");
        raider.DeathSelf();
        _game.StepUntil(() => !Characters.Enemies.Contains(raider), "his second end");
        Assert.Equal(once, progress.GetCurrentProgress());
    }

    [Fact]
    public void NobodyLosesWhileHeStrikesTheLeaderOfTheLastRaiders()
    {
        const float Unbeatable = 1e6f;
        var (soldier, leader) = StandBeforeTheCourt();
        var hero = Characters.PlayerMain!;
        // With so much health on both sides, neither the hero nor the raiders can fall during the
        // wait, and nothing but the countdown could end the battle.
        foreach (var fighter in (CharacterView[])[hero, .. Characters.Enemies])
            fighter.Health.Value = fighter.Blackboard.CurrentHealth.Value = Unbeatable;
        hero.Agent!.Warp(leader.Transform.Position - Vector3.UnitZ * 1.5f);
        soldier.DeathSelf();
        _game.StepUntil(() => _game.Get<LastStand>().IsRunning, "the countdown");
        // The wait lasts twice as long as the countdown, so an open outcome means that the blows
        // against the leader held off the defeat.
        _game.Wait(_game.Get<GameConfig>().defeatTravelDelayTime * 2);
        Assert.Equal(BattleOutcome.Open, Battle.Outcome);
    }

    /// <summary>His time may end, or he may fall for the second time, in the moment in which he has won.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NobodyLosesWhileTheLastRaidersAreFalling(bool fallsToo)
    {
        var (soldier, leader) = StandBeforeTheCourt();
        // He has a chance.
        foreach (var raider in Characters.Enemies)
            raider.Blackboard.CurrentHealth.Value = 1;
        soldier.DeathSelf();
        _game.StepUntil(() => _game.Get<LastStand>().IsRunning, "the countdown");
        // Either the hero falls, returns and falls again just before the leader does, or the
        // leader falls when about half a second of the countdown is left.
        if (fallsToo)
        {
            Characters.PlayerMain!.DeathSelf();
            // PlayerMain is null between the fall and the return, so this wait keeps the next one
            // from being met by the first countdown.
            _game.StepUntil(() => Characters.PlayerMain is null, "his first fall");
            _game.StepUntil(() => _game.Get<LastStand>().IsRunning, "the next countdown");
            Characters.PlayerMain!.DeathSelf();
        }
        else
        {
            _game.Wait(_game.Get<GameConfig>().defeatTravelDelayTime - .5f);
        }
        leader.DeathSelf();
        // Waits for any decision rather than for the victory, so that a defeat shows up in the
        // comparison below and not as a timeout.
        _game.StepUntil(() => Battle.Outcome != BattleOutcome.Open, "the outcome");
        Assert.Equal(BattleOutcome.Won, Battle.Outcome);
        _game.StepUntil(() => Characters.PlayerMain is { IsDeath: false }, "the hero");
    }

    [Fact]
    public void TimeIsNormalAgainAfterALevelThatEndsDuringTheLastFall()
    {
        Land(island: 1);
        Characters.KillAllEnemies();
        // The level has to be left while the tempo is still lowered. Waiting for the victory
        // instead could let time recover by itself.
        _game.StepUntil(() => Clock.Tempo < 1, "the slow moment");
        _game.Get<ISceneController>().Restart();
        _game.Arrive();
        Assert.Equal(1, Clock.Tempo);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>The camps from the landing onwards; the last is the court.</summary>
    private List<Squad> Camps => [.. _game.Loop.Scene.FindAll<Squad>().OrderBy(static camp => camp.Transform.Position.Z)];

    /// <summary>Leaves only the defenders of the court, whom the hero attacks with one soldier.</summary>
    private (CharacterView Soldier, CharacterView Leader) StandBeforeTheCourt()
    {
        Land(island: 3);
        var soldier = new Cast(_game).AddFriend(0, -30);
        // Camps are ordered by Z and the court lies farthest from the landing, so raiders of any
        // other squad are removed.
        foreach (var raider in Characters.Enemies.Where(raider => raider.Squad != Camps[^1]).ToList())
            raider.DeathSelf();
        // Barracks would bring raiders back.
        foreach (var building in Buildings.GetNearestPriorityBuildings(isEnemy: true).ToList())
            building.ApplyDamage(new DamageData(building.MaxHealth, null), isBaseTarget: true);
        // The battle begins where he crosses the line.
        _game.WalkTo(0, -18);
        Assert.Equal(2, Characters.Enemies.Count);
        // The leader is recognised by having more maximum health than the other defender.
        return (soldier, Characters.Enemies.MaxBy(static raider => raider.MaxHealth)!);
    }

    /// <summary>
    /// Takes the number of the island counted from 1, while the scene controller and Sail() count
    /// from 0: island 7 becomes index 6.
    /// </summary>
    private void Land(int island)
    {
        _game.Arrive();
        _game.Get<ISceneController>().SetCurrentLevelIndex(island - 1);
        _game.Sail(island - 1);
    }
}
