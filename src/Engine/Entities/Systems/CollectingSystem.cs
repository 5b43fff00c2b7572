namespace Keepshore.Engine.Entities.Systems;

/// <summary>Collects changed entities, and in its turn processes those that pass the filter.</summary>
public abstract class CollectingSystem<TEntity> : IReactiveSystem where TEntity : Entity
{
    private readonly Collector<TEntity> _collector;
    private readonly List<TEntity> _taken = [];
    private readonly List<TEntity> _passed = [];

    protected CollectingSystem(Context<TEntity> context) => _collector = GetTrigger(context);

    protected CollectingSystem(Collector<TEntity> collector) => _collector = collector;

    public void Activate() => _collector.Activate();

    public void Deactivate() => _collector.Deactivate();

    public void Clear() => _collector.Clear();

    public override string ToString() => $"ReactiveSystem({GetType().Name})";

    /// <summary>Returns the collector for the relevant changes. Called by the constructor, unless that was given a collector.</summary>
    protected virtual Collector<TEntity> GetTrigger(Context<TEntity> context) => throw new NotSupportedException();

    protected abstract bool Filter(TEntity entity);

    protected abstract void Execute(List<TEntity> entities);

    protected void Drain()
    {
        if (_collector.Count == 0)
            return;
        // Changes from here on belong to the next turn, even if this one throws.
        _collector.MoveTo(_taken, this);
        try
        {
            foreach (var entity in _taken)
            {
                if (Filter(entity))
                    _passed.Add(entity);
            }
            if (_passed.Count > 0)
                Execute(_passed);
        }
        finally
        {
            foreach (var entity in _taken)
                entity.Release(this);
            _taken.Clear();
            _passed.Clear();
        }
    }
}

/// <summary>Processes changed entities in every step.</summary>
public abstract class ReactiveSystem<TEntity> : CollectingSystem<TEntity>, IUpdateSystem where TEntity : Entity
{
    protected ReactiveSystem(Context<TEntity> context) : base(context)
    {
    }

    protected ReactiveSystem(Collector<TEntity> collector) : base(collector)
    {
    }

    public void Update() => Drain();
}

/// <summary>
/// Processes changed entities in the cleanup phase. Those that were marked for destruction in this step still have all their
/// components, provided that this system was added before the cleanup systems.
/// </summary>
public abstract class CleanupReactiveSystem<TEntity> : CollectingSystem<TEntity>, ICleanupSystem where TEntity : Entity
{
    protected CleanupReactiveSystem(Context<TEntity> context) : base(context)
    {
    }

    protected CleanupReactiveSystem(Collector<TEntity> collector) : base(collector)
    {
    }

    public void Cleanup() => Drain();
}

/// <summary>Processes the entities that changed since its last turn.</summary>
public interface IReactiveSystem : ISystem
{
    /// <summary>Starts collecting changes.</summary>
    void Activate();

    void Deactivate();

    void Clear();
}
