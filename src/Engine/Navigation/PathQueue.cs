namespace Keepshore.Engine.Navigation;

/// <summary>Finds the ways that agents wait for, as many in a step as time allows, each agent in his turn.</summary>
internal sealed class PathQueue(NavigationSystem navigation)
{
    /// <summary>Grid points that searches may visit in one step; who comes later waits for the next.</summary>
    private const int MostWork = 12000;

    /// <summary>How far from the ground somebody may stand and still find a way.</summary>
    private const float Astray = 5;

    private int _turn;

    public void Step(List<Agent> agents)
    {
        long before = navigation.Work;
        for (int served = 0; served < agents.Count; served++)
        {
            _turn = (_turn + 1) % agents.Count;
            var agent = agents[_turn];
            if (!agent.IsPathPending && !agent.IsAstray)
                continue;
            FindWay(agent);
            if (navigation.Work - before > MostWork)
                return;
        }
    }

    private static void FindWay(Agent agent)
    {
        agent.IsPathPending = false;
        var finder = agent.Finder!;
        if (agent.Goal is not { } goal)
            return;
        var corners = agent.Corners;
        // Whoever follows somebody round a corner keeps his way as far as that corner.
        if (!agent.IsAstray && agent.NextCorner < corners.Count - 1 && finder.Map.Sees(corners[^2], goal))
        {
            corners[^1] = goal;
            return;
        }
        agent.IsAstray = false;
        agent.NextCorner = 1;
        if (finder.Map.Nearest(agent.Place, Astray) is { } start)
            finder.Find(start, goal, corners);
        else
            corners.Clear();
    }
}
