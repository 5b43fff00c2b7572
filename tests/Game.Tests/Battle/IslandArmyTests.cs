using System.Numerics;
using Keepshore.Game.Characters;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Battle;

/// <summary>What the soldiers do on an island from the landing to the capture.</summary>
public sealed class IslandArmyTests : IslandTests
{
    [Fact]
    public void ASquadMarchesWhenTheHeroCrossesTheLineAndCheersWhereItWins()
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
        Capture();
        // They stay there until the level ends.
        Assert.All(squad.Zip(reached), static soldier => Assert.InRange(Vector3.Distance(soldier.First.Transform.Position, soldier.Second), 0, 1));

        static bool IsCheering(CharacterView soldier) => soldier.Animator!.IsPlaying("Victory");
    }
}
