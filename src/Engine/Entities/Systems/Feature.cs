/*
 * Sorts each added system into a list for every phase interface it implements, and runs one list
 * per phase call. A feature implements these interfaces too, so features nest: a phase called on
 * the outer one reaches the inner one's systems at the inner one's place in the order. Run looks
 * for a log from the inside outwards, so an exception is caught in the feature that holds the
 * failing system.
 */
using Keepshore.Engine.Logging;

namespace Keepshore.Engine.Entities.Systems;

/// <summary>
/// A group of systems that run phase by phase, in the order in which they were added. If it or a group around it has a
/// log, an exception is logged with the name of its system, and the next system runs.
/// </summary>
public class Feature(string name, Log? log = null)
    : IInitializeSystem, IUpdateSystem, IFixedUpdateSystem, ILateUpdateSystem, ICleanupSystem, ITearDownSystem, IReactiveSystem
{
    private readonly List<IInitializeSystem> _initialize = [];
    private readonly List<IUpdateSystem> _update = [];
    private readonly List<IFixedUpdateSystem> _fixedUpdate = [];
    private readonly List<ILateUpdateSystem> _lateUpdate = [];
    private readonly List<ICleanupSystem> _cleanup = [];
    private readonly List<ITearDownSystem> _tearDown = [];
    private readonly List<IReactiveSystem> _reactive = [];
    private Feature? _parent;

    public string Name => name;

    public Feature Add(ISystem system)
    {
        // The link serves the search for a log. A feature added to two others keeps only the later
        // one as its parent.
        if (system is Feature feature)
            feature._parent = this;
        AddTo(_initialize, system);
        AddTo(_update, system);
        AddTo(_fixedUpdate, system);
        AddTo(_lateUpdate, system);
        AddTo(_cleanup, system);
        AddTo(_tearDown, system);
        AddTo(_reactive, system);
        return this;
    }

    public void Initialize() => Run(_initialize, static system => system.Initialize());

    public void Update() => Run(_update, static system => system.Update());

    public void FixedUpdate() => Run(_fixedUpdate, static system => system.FixedUpdate());

    public void LateUpdate() => Run(_lateUpdate, static system => system.LateUpdate());

    public void Cleanup() => Run(_cleanup, static system => system.Cleanup());

    public void TearDown() => Run(_tearDown, static system => system.TearDown());

    public void Activate() => Run(_reactive, static system => system.Activate());

    public void Deactivate() => Run(_reactive, static system => system.Deactivate());

    public void Clear() => Run(_reactive, static system => system.Clear());

    public override string ToString() => name;

    private static void AddTo<T>(List<T> phase, ISystem system) where T : ISystem
    {
        // One system can land in several lists: a ReactiveSystem goes into both the update and the
        // reactive one.
        if (system is T member)
            phase.Add(member);
    }

    private void Run<T>(List<T> phase, Action<T> run) where T : ISystem
    {
        var errorLog = FindLog();
        foreach (var system in phase)
        {
            try
            {
                // Without a log the exception leaves the loop, and the rest of this phase is
                // skipped. Adding a system to the phase that is running breaks the enumeration.
                run(system);
            }
            catch (Exception e) when (errorLog is not null)
            {
                errorLog.Exception(system, e);
            }
        }
    }

    /// <summary>
    /// The nearest log wins; null means that no feature up to the outermost has one.
    /// </summary>
    private Log? FindLog() => log ?? _parent?.FindLog();
}
