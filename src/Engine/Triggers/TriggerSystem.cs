using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Triggers;

/// <summary>Tells zones who enters and leaves them, and answers overlap and ray queries.</summary>
public sealed class TriggerSystem(Scene scene, Clock clock, Log log)
{
    /// <summary>One step.</summary>
    public void Step()
    {
        _ = (scene, clock, log);
    }
}
