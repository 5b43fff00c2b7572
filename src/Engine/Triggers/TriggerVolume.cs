using R3;

namespace Keepshore.Engine.Triggers;

/// <summary>
/// A zone that reports bodies that enter and leave it. If it is enabled around a body, it reports an entry. If it is disabled,
/// it reports nothing, and its owner must forget the bodies inside by itself.
/// </summary>
public sealed class TriggerVolume(Shape shape) : Collider(shape)
{
    private readonly Subject<Body> _entered = new();
    private readonly Subject<Body> _left = new();

    public Observable<Body> Entered => _entered;

    /// <summary>Also raised for a body that was disabled or destroyed inside; its tag can still be read.</summary>
    public Observable<Body> Left => _left;

    internal List<Body> Bodies { get; } = [];

    internal void Notify(Body body, bool entered) => (entered ? _entered : _left).OnNext(body);
}

/// <summary>What zones react to.</summary>
public sealed class Body(Shape shape) : Collider(shape)
{
    /// <summary>The zones that it touches.</summary>
    internal List<TriggerVolume> Zones { get; } = [];
}
