namespace Keepshore.Engine.Entities.Events;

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
