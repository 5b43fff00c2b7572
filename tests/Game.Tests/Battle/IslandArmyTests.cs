using System.Numerics;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Characters;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Battle;

/// <summary>What the soldiers do on an island from the landing to the capture.</summary>
public sealed class IslandArmyTests : IslandTests
{
    [Fact]
    public void ASquadCheersAndLinesUpInTheCourt()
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
        // The last fight is usually at the keep.
        squad.ForEach(soldier => soldier.Agent!.Warp(court.TriggerZone.Transform.Position - Vector3.UnitZ * 8));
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
}
