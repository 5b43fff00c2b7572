using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Attributes;

namespace Keepshore.Game.Ecs;

/// <summary>The transform of the entity's object.</summary>
[Game(59)]
public sealed class TransformComponent : IEntityComponent
{
    public Transform Value = null!;

    public override string ToString() => $"Transform: {Value.Object.Name}";
}

/// <summary>Marks the entity of the hero.</summary>
[Attribute(2), Game(58)]
[Unique]
public sealed class PlayerComponent : IEntityComponent
{
    public override string ToString() => "IsPlayer";
}

/// <summary>The entity will be destroyed by the next cleanup, at the end of a step.</summary>
[Attribute(3, 0), Buff(10, 1), Game(68, 69), Offer(17, 18)]
[Event(EventTarget.Self)]
[Cleanup]
public sealed class DestroyedComponent : IEntityComponent
{
    public override string ToString() => "IsDestroyed";
}
