using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Game.Ecs.Components;

/// <summary>Marks what belongs to the hero.</summary>
[Attribute(2), Game(58)]
[Unique]
public sealed class PlayerComponent : IEntityComponent
{
    public override string ToString() => "IsPlayer";
}
