namespace Keepshore.Engine.Entities.Events;

/// <summary>The callbacks that wait for one event, in the order in which they subscribed.</summary>
public abstract class ListenerComponent<TDelegate> : IEntityComponent where TDelegate : Delegate
{
    public TDelegate? Delegate { get; private set; }

    public bool IsEmpty => Delegate is null;

    public void Add(TDelegate callback) => Delegate = (TDelegate)System.Delegate.Combine(Delegate, callback);

    /// <summary>Takes out the last occurrence.</summary>
    public void Remove(TDelegate callback) => Delegate = (TDelegate?)System.Delegate.Remove(Delegate, callback);

    public void Clear() => Delegate = null;
}

/// <summary>Remembers which life of an entity a callback subscribed to. Ends once.</summary>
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
