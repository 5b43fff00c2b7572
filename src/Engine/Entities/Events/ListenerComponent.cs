namespace Keepshore.Engine.Entities.Events;

/// <summary>The callbacks of one event, in the order of subscription.</summary>
public abstract class ListenerComponent<TDelegate> : IEntityComponent where TDelegate : Delegate
{
    public TDelegate? Delegate { get; private set; }
    public bool IsEmpty => Delegate is null;

    public void Add(TDelegate callback) => Delegate = (TDelegate)System.Delegate.Combine(Delegate, callback);

    /// <summary>Removes the last occurrence of a callback.</summary>
    public void Remove(TDelegate callback) => Delegate = (TDelegate?)System.Delegate.Remove(Delegate, callback);

    public void Clear() => Delegate = null;
}

/// <summary>Ends a subscription once, and only if the object still is the same entity.</summary>
internal sealed class Subscription<TDelegate>(Entity entity, int listenerIndex, TDelegate callback) : IDisposable where TDelegate : Delegate
{
    private readonly int _creationIndex = entity.CreationIndex;
    private bool _isOver;

    public void Dispose()
    {
        if (_isOver)
            return;
        _isOver = true;
        entity.Unsubscribe(listenerIndex, _creationIndex, callback);
    }
}
