using System.Numerics;
using Keepshore.Game.Battle.Attacks;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Targets;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Progression.Hints;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Battle;

/// <summary>What the soldiers and the raiders do on an island as the hero moves.</summary>
public sealed class IslandArmyTests : IslandTests
{
    [Fact]
    public void ASquadFollowsTheHeroCheersAndLinesUpInTheCourt()
    {
        var squad = LandWithSquad(size: 8);
        Assert.DoesNotContain(squad, static soldier => soldier.CanBattle);
        Game.WalkTo(0, -18);
        Assert.DoesNotContain(squad, static soldier => !soldier.CanBattle);
        Game.StepUntil(() => squad.TrueForAll(static soldier => soldier.Transform.Position.Z > -22), "the squad to march");
        Win();
        var reached = squad.ConvertAll(static soldier => soldier.Transform.Position);
        Game.Wait(2);
        // Runners don't slide on, but make a little room for each other.
        Assert.All(squad.Zip(reached), static soldier => Assert.InRange(Vector3.Distance(soldier.First.Transform.Position, soldier.Second), 0, .5f));
        Assert.Contains(squad, IsCheering);
        var court = Game.Loop.Scene.Find<CompleteLevelTriggerZone>()!;
        var mark = court.TriggerZone.Transform.Position;
        Game.StepUntil(() => squad.TrueForAll(soldier => CharactersHelper.FlatDistance(soldier.Transform.Position, mark) < 12),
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
        Game.Wait(1);
        Assert.All(squad, soldier => Assert.Equal(court.Parade, soldier.Blackboard.SquadTarget.Present!.Parent));

        static bool IsCheering(CharacterView soldier) => soldier.Animator!.IsPlaying("Victory");
    }

    /// <summary>The court of the second island has little room at its sides.</summary>
    [Fact]
    public void SoldiersLeaveTheMarkOfTheCaptureFree()
    {
        var squad = LandWithSquad(size: 12, island: 1);
        Game.WalkTo(0, -18);
        Win();
        var mark = Game.Loop.Scene.Find<CompleteLevelTriggerZone>()!.TriggerZone.Transform.Position;
        Game.StepUntil(() => squad.TrueForAll(soldier => CharactersHelper.FlatDistance(soldier.Transform.Position, mark) < 12),
            "the squad to gather before the court");
        Game.Wait(3);
        Assert.DoesNotContain(squad, soldier => CharactersHelper.FlatDistance(soldier.Transform.Position, mark) < 2);
    }

    [Fact]
    public void SoldiersDoNotHideTheMarksOfTheLanding()
    {
        var squad = LandWithSquad(size: 12);
        Game.WalkTo(0, -18);
        DestroyAllButOneRaiderAndTheKeep();
        var mark = Game.Loop.Scene.Find<OcBallista>()!.ActivateTriggerZone.Transform.Position;
        // A single squad gathers on the hero's left.
        Game.WalkTo(mark.X + 4, mark.Z);
        Game.Wait(6);
        Assert.All(squad, soldier => Assert.InRange(CharactersHelper.FlatDistance(soldier.Transform.Position, mark), 1.3f, 12));
    }

    [Fact]
    public void SoldiersAttackTheCourtOnceTheHeroGoesThere()
    {
        var squad = LandWithSquad();
        Game.WalkTo(0, -18);
        DestroyAllButOneRaiderAndTheKeep();
        var (last, keep) = (Characters.Enemies[0], Game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true).Single());
        Game.Wait(20);
        Assert.DoesNotContain(squad, static soldier => soldier.Blackboard.Target.Present is not null);
        Game.WalkTo(0, last.Transform.Position.Z - 6);
        Game.StepUntil(() => squad.Exists(soldier => soldier.Blackboard.Target.Present == last), "the attack on the court");
        Assert.True(keep.IsGuarded);
        last.DeathSelf();
        Game.StepUntil(() => Battle.Outcome == BattleOutcome.Won, "the fall of the keep", timeout: 5);
    }

    [Fact]
    public void SoldiersAttackNoNewCampWhileTheHeroLiesOnTheGround()
    {
        var squad = LandWithSquad(size: 8);
        Game.WalkTo(0, -18);
        var camps = Characters.Enemies.Select(static raider => raider.Squad!).Distinct().OrderBy(static camp => camp.Transform.Position.Z).ToList();
        foreach (var raider in Characters.Enemies.Where(raider => raider.Squad == camps[0]).ToList())
            raider.DeathSelf();
        Game.Wait(1);
        Characters.PlayerMain!.Agent!.Warp(camps[1].Transform.Position - Vector3.UnitZ * 6);
        Game.StepUntil(() => Characters.Enemies.Any(raider => raider.Squad == camps[1] && raider.Blackboard.Target.Present == Characters.PlayerMain),
            "the attack on the hero");
        Characters.PlayerMain.DeathSelf();
        Game.StepUntil(() => Characters.PlayerMain is null, "his death");
        while (Characters.PlayerMain is null)
        {
            Assert.DoesNotContain(squad, static soldier => soldier.Blackboard.Target.Present is not null);
            Game.Step();
        }
    }

    [Fact]
    public void ATowerCallsItsCampToTheHero()
    {
        LandWithSquad(island: 2);
        var tower = Game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true).Where(static building => building.Entity.HasBuildingAttack)
            .MinBy(static building => building.Transform.Position.Z)!;
        var place = tower.Transform.Position - Vector3.UnitZ * 8;
        Assert.DoesNotContain(Characters.Enemies,
            raider => !raider.IsTowerCharacter && CharactersHelper.FlatDistance(raider.Transform.Position, place) < raider.Blackboard.IdleAgroDistance.Value);
        Game.WalkTo(place.X, place.Z);
        Game.StepUntil(() => Characters.Enemies.Any(raider => !raider.IsTowerCharacter && raider.Blackboard.Target.Present == Characters.PlayerMain),
            "the raiders to come");
    }

    /// <summary>A player can read only while nobody fights, so he learns all this between the first camp and the next one.</summary>
    [Fact]
    public void BetweenTwoFightsThePlayerLearnsAboutBarracksWoundsAndBlows()
    {
        var squad = LandWithSquad(island: 2);
        var (hints, camps) = (new HashSet<string>(),
            Game.Loop.Scene.FindAll<Squad>().Where(static camp => camp.StartCharacters.Any()).OrderBy(static camp => camp.Transform.Position.Z).ToList());
        Game.WalkTo(0, -18);
        foreach (var fighter in (CharacterView[])[squad[0], Characters.PlayerMain!])
            fighter.ApplyDamage(new DamageData(fighter.MaxHealth / 2, null), isBaseTarget: true);
        Game.Wait(1);
        Assert.DoesNotContain(Read(), static hint => IsBarracks(hint) || IsWounds(hint) || IsBlows(hint));
        foreach (var raider in camps[0].StartCharacters.ToList())
            raider.DeathSelf();
        Game.StepUntil(() => Read().Any(IsBarracks) && Read().Any(IsWounds) && Read().Any(IsBlows), "all three hints");

        IEnumerable<string> Read()
        {
            hints.Add(Game.Get<UiHintsView>().hintSimpleNotificationView.textCaption.Text);
            return hints;
        }

        static bool IsBarracks(string hint) => hint.StartsWith("The next camp has barracks.", StringComparison.Ordinal);
        static bool IsWounds(string hint) => hint.StartsWith("You heal between fights.", StringComparison.Ordinal);
        static bool IsBlows(string hint) => hint.StartsWith("A raider's ring turns yellow", StringComparison.Ordinal);
    }
}
