using R3;

namespace Keepshore.Engine.Composition;

/// <summary>
/// Delivers signals inside the call that fires them, in the order of subscription. All buses of a run share their lists of
/// subscribers; subscriptions through a level's bus end with the level.
/// </summary>
public sealed class SignalBus(SignalBus? parent = null) : IDisposable
{
    private readonly Dictionary<Type, SignalChannel> _channels = parent?._channels ?? [];

    internal bool IsOver { get; private set; }

    /// <summary>Delivers a signal to everyone who subscribed before this call and has not unsubscribed when their turn comes.</summary>
    public void Fire<T>(T signal)
    {
        if (_channels.TryGetValue(typeof(T), out var channel))
            channel.Fire(signal);
    }

    public Observable<T> GetStream<T>() => new SignalStream<T>(_channels.GetOrAdd(typeof(T), static _ => new SignalChannel()), this);

    public void Dispose()
    {
        IsOver = true;
        foreach (var channel in _channels.Values)
            channel.End(this);
    }
}

/// <summary>The signals of one type, as received through one bus.</summary>
internal sealed class SignalStream<T>(SignalChannel channel, SignalBus bus) : Observable<T>
{
    protected override IDisposable SubscribeCore(Observer<T> observer) => bus.IsOver ? Disposable.Empty : channel.Add(observer, bus);
}

/// <summary>
/// All subscribers of one type of signal, in order. The class is not generic, otherwise all its code would be compiled again for each signal that is a
/// struct.
/// </summary>
internal sealed class SignalChannel
{
    private readonly List<Subscriber?> _subscribers = [];
    private int _deliveries;
    private bool _hasGaps;

    public IDisposable Add(IDisposable observer, SignalBus bus)
    {
        var subscriber = new Subscriber(this, observer, bus);
        _subscribers.Add(subscriber);
        return subscriber;
    }

    public void Fire<T>(T signal)
    {
        int count = _subscribers.Count;
        _deliveries++;
        // An observer reports its own exceptions, so the loop always completes.
        for (int i = 0; i < count; i++)
            ((Observer<T>?)_subscribers[i]?.Observer)?.OnNext(signal);
        _deliveries--;
        Compact();
    }

    /// <summary>Ends all subscriptions through this bus.</summary>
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
        int index = _subscribers.IndexOf(subscriber);
        if (index < 0)
            return;
        _subscribers[index] = null;
        _hasGaps = true;
        Compact();
    }

    /// <summary>Removes gaps, but not while a signal is being delivered, since that would shift the indices.</summary>
    private void Compact()
    {
        if (_deliveries > 0 || !_hasGaps)
            return;
        _subscribers.RemoveAll(static subscriber => subscriber is null);
        _hasGaps = false;
    }

    private sealed class Subscriber(SignalChannel channel, IDisposable observer, SignalBus bus) : IDisposable
    {
        public IDisposable Observer => observer;
        public SignalBus Bus => bus;

        public void Dispose() => channel.Remove(this);
    }
}
