namespace Keepshore.Engine.Navigation;

/// <summary>Finds the ways that agents wait for, as many in a step as time allows, each agent in his turn.</summary>
internal sealed class PathQueue(NavigationSystem navigation)
{
    /// <summary>Grid points that searches may visit in one step. Whose ground is not measured yet waits for the next, and nobody waits for him.</summary>
    private const int MostWork = 16000;

    /// <summary>How many ways are found in one step.</summary>
    private const int MostWays = 25;

    /// <summary>How far from the ground somebody may stand and still find a way.</summary>
    private const float Astray = 5;

    private int _turn;

    public void Step(List<Agent> agents)
    {
        long end = navigation.Work + MostWork;
        int found = 0;
        for (int i = 0; i < agents.Count && found < MostWays; i++)
        {
            _turn = (_turn + 1) % agents.Count;
            var agent = agents[_turn];
            if ((agent.IsPathPending || agent.IsAstray) && FindWay(agent, end - navigation.Work))
                found++;
        }
    }

    /// <returns>False if he has to wait.</returns>
    private static bool FindWay(Agent agent, long mostWork)
    {
        var finder = agent.Finder!;
        var corners = agent.Corners;
        if (agent.Goal is { } goal)
        {
            // Whoever follows somebody round a corner keeps his way as far as that corner.
            if (!agent.IsAstray && agent.NextCorner < corners.Count - 1 && finder.Map.Sees(corners[^2], goal))
            {
                corners[^1] = goal;
            }
            else if (finder.Map.Nearest(agent.Place, Astray) is { } start)
            {
                if (!finder.Prepare(start, goal, mostWork))
                    return false;
                finder.Find(start, goal, corners);
                agent.NextCorner = 1;
            }
            else
            {
                corners.Clear();
            }
        }
        agent.IsPathPending = agent.IsAstray = false;
        return true;
    }
}
