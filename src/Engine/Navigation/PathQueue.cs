namespace Keepshore.Engine.Navigation;

/// <summary>Finds the paths for which agents wait, spread over several steps, each agent in turn.</summary>
internal sealed class PathQueue(NavigationSystem navigation)
{
    /// <summary>
    /// Maximum number of grid points visited for agents in one step. After that, agents still get paths that need no more visits; the others wait.
    /// </summary>
    private const int MaxWork = 16000;

    /// <summary>Maximum number of paths found in one step.</summary>
    private const int MaxPaths = 25;

    /// <summary>Maximum distance between an agent and the ground at which it still finds a path, in metres.</summary>
    private const float MaxDistance = 5;

    private int _turn;

    public void Step(List<Agent> agents)
    {
        long workLimit = navigation.Work + MaxWork;
        int found = 0;
        for (int i = 0; i < agents.Count && found < MaxPaths; i++)
        {
            _turn = (_turn + 1) % agents.Count;
            var agent = agents[_turn];
            if ((agent.IsPathPending || agent.IsOffPath) && FindPath(agent, workLimit - navigation.Work))
                found++;
        }
    }

    /// <returns>False if the agent has to wait.</returns>
    private static bool FindPath(Agent agent, long maxWork)
    {
        var finder = agent.Finder!;
        var corners = agent.Corners;
        if (agent.Goal is { } goal)
        {
            // When the goal has moved, only the end of the path changes, as long as the corner before it has a free line to the goal.
            if (!agent.IsOffPath && agent.NextCorner < corners.Count - 1 && finder.Map.Sees(corners[^2], goal))
            {
                corners[^1] = goal;
            }
            else if (finder.Map.Nearest(agent.Place, MaxDistance) is { } start)
            {
                if (!finder.Prepare(start, goal, maxWork))
                    return false;
                finder.Find(start, goal, corners);
                agent.NextCorner = 1;
            }
            else
            {
                corners.Clear();
            }
        }
        agent.IsPathPending = agent.IsOffPath = false;
        return true;
    }
}
