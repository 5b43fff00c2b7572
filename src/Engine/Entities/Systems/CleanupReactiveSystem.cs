namespace Keepshore.Engine.Entities.Systems;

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
