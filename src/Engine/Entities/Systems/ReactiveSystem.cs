namespace Keepshore.Engine.Entities.Systems;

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
