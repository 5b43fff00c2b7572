/*
 * Steps every GraphOwner in the scene's live set once per call of Step, in the order of that set.
 */
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;

namespace Keepshore.Engine.Behaviour;

/// <summary>Steps the graphs of all live objects.</summary>
public sealed class BehaviourSystem
{
    private readonly LiveSet<GraphOwner> _owners;

    public BehaviourSystem(Scene scene, Clock clock, Log log)
    {
        Clock = clock;
        Log = log;
        _owners = scene.Live<GraphOwner>();
        // Through this reference an added owner can reach the shared Clock and Log.
        _owners.Added += owner => owner.System = this;
    }

    internal Clock Clock { get; }
    internal Log Log { get; }

    public void Step()
    {
        foreach (var owner in _owners)
            owner.Step();
    }
}
