using Keepshore.Engine.Animation;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Navigation;
using Keepshore.Game.Characters.Tasks;
using static Keepshore.Engine.Behaviour.Graph;

namespace Keepshore.Content.Graphs;

/// <summary>The daily routine of townspeople.</summary>
public static class TownGraphs
{
    /// <summary>Walks from stop to stop in an endless round. Skips stops that can't be reached.</summary>
    public static GraphOwner Round(params IReadOnlyList<Stop> stops)
    {
        GraphOwner owner = null!;
        owner = new GraphOwner(_ => Parallel(
            MoveLegs(owner.Object),
            Repeat(Sequence([.. stops.Select(stop => Selector(Sequence(new GoTo(stop.Place), new Linger(stop)), Wait(.5f)))]))));
        owner.Run();
        return owner;
    }

    private static SetMoveSpeedOnNavMeshToAnimator MoveLegs(SceneObject person)
        => new SetMoveSpeedOnNavMeshToAnimator(person.Require<Animator>(), person.Require<Agent>().Speed, 0);
}
