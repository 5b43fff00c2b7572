namespace Keepshore.Engine.Triggers;

/// <summary>What zones notice. It bears the tag and the layer of its object.</summary>
public sealed class Body(Shape shape) : Collider(shape)
{
    /// <summary>The zones it stands in.</summary>
    internal List<TriggerVolume> Zones { get; } = [];
}
