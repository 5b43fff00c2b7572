using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Tweens;

/// <summary>Moves values over time.</summary>
public sealed class TweenSystem(Scene scene, Clock clock, Log log)
{
    /// <summary>One step.</summary>
    public void Step()
    {
        _ = (scene, clock, log);
    }
}
