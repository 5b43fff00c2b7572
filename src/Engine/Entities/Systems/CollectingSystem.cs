namespace Keepshore.Engine.Entities.Systems;

/// <summary>Gathers changed entities and works on those that pass the filter when its turn comes.</summary>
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

    /// <summary>Called by the constructor: which changes to gather.</summary>
    protected virtual Collector<TEntity> GetTrigger(Context<TEntity> context) => throw new NotSupportedException();

    protected abstract bool Filter(TEntity entity);

    protected abstract void Execute(List<TEntity> entities);

    protected void Drain()
    {
        if (_collector.Count == 0)
            return;
        // What changes from here on belongs to the next turn, also when this one fails.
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

/// <summary>A system that works on changed entities in every step.</summary>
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
/// A system that works on changed entities in the cleanup phase. It sees every entity that will be destroyed in this step, with
/// all components, whenever in the step that was decided.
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

/// <summary>Works on the entities that changed since its own last turn.</summary>
public interface IReactiveSystem : ISystem
{
    /// <summary>Gathers changes from now on.</summary>
    void Activate();

    void Deactivate();

    /// <summary>Forgets what was gathered.</summary>
    void Clear();
}
