using Keepshore.Engine.Behaviour;
using static Keepshore.Engine.Behaviour.Graph;

namespace Keepshore.Content.Graphs;

/// <summary>How people of the town spend their day.</summary>
public static class TownGraphs
{
    /// <summary>Walks from stop to stop, for ever; one that cannot be reached is left out.</summary>
    public static GraphOwner Round(params IReadOnlyList<Stop> stops)
    {
        var owner = new GraphOwner(_ => Repeat(Sequence([.. stops.Select(stop => Selector(Sequence(new GoTo(stop.Place), new Linger(stop)), Wait(.5f)))])));
        owner.Run();
        return owner;
    }
}
