namespace Keepshore.Engine.Entities.Events;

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
