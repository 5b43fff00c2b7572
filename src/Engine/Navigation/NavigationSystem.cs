using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Navigation;

/// <summary>Keeps the walkable ground and moves the agents on it.</summary>
public sealed class NavigationSystem(Scene scene, Clock clock, Log log)
{
    /// <summary>One step.</summary>
    public void Step()
    {
        _ = (scene, clock, log);
    }
}
