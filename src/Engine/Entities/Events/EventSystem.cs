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

/// <summary>Tells the listeners of every entity that has some.</summary>
public abstract class AnyEventSystem<TEntity, TDelegate>(Context<TEntity> context, int listenerIndex)
    : EventSystem<TEntity>(context) where TEntity : Entity where TDelegate : Delegate
{
    private readonly Group<TEntity> _listeners = context.GetGroup(Matcher<TEntity>.AllOf(listenerIndex));
    private readonly List<TDelegate> _callbacks = [];

    /// <summary>The callbacks as they are now; changes made by them count from the next changed entity on.</summary>
    protected List<TDelegate> Callbacks()
    {
        _callbacks.Clear();
        foreach (var entity in _listeners)
        {
            if (entity.Get<ListenerComponent<TDelegate>>(listenerIndex).Delegate is { } callback)
                _callbacks.Add(callback);
        }
        return _callbacks;
    }
}
