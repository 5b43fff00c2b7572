/*
 * Lets systems reach the Transform of an entity's object.
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Ecs.Components.World;

/// <summary>The place of the entity's object.</summary>
[Game(59)]
public sealed class TransformComponent : IEntityComponent
{
    public Transform Value = null!;

    /// <summary>
    /// Needs Value to be set, because the text includes the object's name.
    /// </summary>
    public override string ToString() => $"Transform: {Value.Object.Name}";
}
