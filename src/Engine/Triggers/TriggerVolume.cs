using R3;

namespace Keepshore.Engine.Triggers;

/// <summary>
/// A zone that tells who enters and leaves it. Switched on around somebody it tells that he enters; switched off it is
/// silent, and its owner clears what it remembered.
/// </summary>
public sealed class TriggerVolume(Shape shape) : Collider(shape)
{
    private readonly Subject<Body> _entered = new();
    private readonly Subject<Body> _left = new();

    public Observable<Body> Entered => _entered;

    /// <summary>Also told of a body that was switched off or destroyed inside; its tag can still be read.</summary>
    public Observable<Body> Left => _left;

    internal List<Body> Bodies { get; } = [];

    internal void Tell(Body body, bool entered) => (entered ? _entered : _left).OnNext(body);
}

/// <summary>What zones notice. It bears the tag and the layer of its object.</summary>
public sealed class Body(Shape shape) : Collider(shape)
{
    /// <summary>The zones it stands in.</summary>
    internal List<TriggerVolume> Zones { get; } = [];
}
