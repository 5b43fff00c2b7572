using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Components.Attributes;

/// <summary>A number that buffs and items change: base times factor plus extra.</summary>
public abstract class AAttributeComponent : IEntityComponent
{
    public float Base;
    public float Add;
    public float Mul = 1;
}
