using R3;

namespace Keepshore.Engine.Composition;

/// <summary>All subscribers of one kind of signal, in order.</summary>
internal sealed class SignalChannel<T> : ISignalChannel
{
    private readonly List<Subscriber?> _subscribers = [];
    private int _running;
    private bool _hasGaps;

    public IDisposable Add(Observer<T> observer, SignalBus bus)
    {
        var subscriber = new Subscriber(this, observer, bus);
        _subscribers.Add(subscriber);
        return subscriber;
    }

    public void Fire(T signal)
    {
        int count = _subscribers.Count;
        _running++;
        // An observer reports its own exceptions, so the walk always comes to its end.
        for (int i = 0; i < count; i++)
            _subscribers[i]?.Observer.OnNext(signal);
        _running--;
        Compact();
    }

    public void End(SignalBus bus)
    {
        foreach (var subscriber in _subscribers.ToArray())
        {
            if (subscriber?.Bus == bus)
                subscriber.Observer.Dispose();
        }
    }

    private void Remove(Subscriber subscriber)
    {
        int place = _subscribers.IndexOf(subscriber);
        if (place < 0)
            return;
        _subscribers[place] = null;
        _hasGaps = true;
        Compact();
    }

    /// <summary>Places must not move while a signal walks over them.</summary>
    private void Compact()
    {
        if (_running > 0 || !_hasGaps)
            return;
        _subscribers.RemoveAll(static subscriber => subscriber is null);
        _hasGaps = false;
    }

    private sealed class Subscriber(SignalChannel<T> channel, Observer<T> observer, SignalBus bus) : IDisposable
    {
        public Observer<T> Observer => observer;

        public SignalBus Bus => bus;

        public void Dispose() => channel.Remove(this);
    }
}
