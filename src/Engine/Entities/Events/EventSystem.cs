using Keepshore.Engine.Entities.Systems;

namespace Keepshore.Engine.Entities.Events;

/// <summary>Notifies the listener of the changed entity itself.</summary>
public abstract class EventSystem<TEntity>(Context<TEntity> context) : ReactiveSystem<TEntity>(context) where TEntity : Entity
{
    protected sealed override void Execute(List<TEntity> entities)
    {
        foreach (var entity in entities)
        {
            // A callback of one entity may have changed the next one.
            if (Filter(entity))
                Notify(entity);
        }
    }

    protected abstract void Notify(TEntity entity);
}

/// <summary>Notifies the listeners on all entities.</summary>
public abstract class AnyEventSystem<TEntity, TDelegate>(Context<TEntity> context, int listenerIndex)
    : EventSystem<TEntity>(context) where TEntity : Entity where TDelegate : Delegate
{
    private readonly Group<TEntity> _listeners = context.GetGroup(Matcher<TEntity>.AllOf(listenerIndex));
    private readonly List<TDelegate> _callbacks = [];

    /// <summary>Returns the current callbacks. Changes that they make apply from the next changed entity on.</summary>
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
