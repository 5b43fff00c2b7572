using Keepshore.Engine.Entities.Systems;

namespace Keepshore.Engine.Entities.Events;

/// <summary>Tells the changed entity's own listener.</summary>
public abstract class EventSystem<TEntity>(Context<TEntity> context) : ReactiveSystem<TEntity>(context) where TEntity : Entity
{
    protected sealed override void Execute(List<TEntity> entities)
    {
        foreach (var entity in entities)
        {
            // A callback for one entity may have changed the next one.
            if (Filter(entity))
                Tell(entity);
        }
    }

    protected abstract void Tell(TEntity entity);
}
