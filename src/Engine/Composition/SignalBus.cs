using R3;

namespace Keepshore.Engine.Composition;

/// <summary>
/// Delivers signals inside the call that fires them, in the order of subscription. All buses of a run share their lists of
/// subscribers; what was subscribed through a level's bus ends with the level.
/// </summary>
public sealed class SignalBus(SignalBus? parent = null) : IDisposable
{
    private readonly Dictionary<Type, ISignalChannel> _channels = parent?._channels ?? [];

    internal bool IsOver { get; private set; }

    /// <summary>Reaches those who were subscribed when it began and still are when their turn comes.</summary>
    public void Fire<T>(T signal)
    {
        if (_channels.TryGetValue(typeof(T), out var channel))
            ((SignalChannel<T>)channel).Fire(signal);
    }

    public Observable<T> GetStream<T>()
    {
        if (!_channels.TryGetValue(typeof(T), out var channel))
            _channels.Add(typeof(T), channel = new SignalChannel<T>());
        return new SignalStream<T>((SignalChannel<T>)channel, this);
    }

    public void Dispose()
    {
        IsOver = true;
        foreach (var channel in _channels.Values)
            channel.End(this);
    }
}
