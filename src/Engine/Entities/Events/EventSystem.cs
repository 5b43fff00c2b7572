using Keepshore.Engine.Entities.Systems;

namespace Keepshore.Engine.Entities.Events;

/// <summary>Base of the systems that notify listeners about changed entities.</summary>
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

/// <summary>Base of the systems that notify listeners about the changes of all entities, not only of their own.</summary>
public abstract class AnyEventSystem<TEntity, TDelegate>(Context<TEntity> context, int listenerIndex)
    : EventSystem<TEntity>(context) where TEntity : Entity where TDelegate : Delegate
{
    private readonly Group<TEntity> _listeners = context.GetGroup(Matcher<TEntity>.AllOf(listenerIndex));
    private readonly List<TDelegate> _callbacks = [];

    /// <summary>Returns the callbacks for one changed entity. Subscriptions that begin or end meanwhile count from the next entity on.</summary>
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
