using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Components.Attributes;

/// <summary>A number that buffs change: base times factor plus extra.</summary>
public abstract class AAttributeComponent : IEntityComponent
{
    public float Base;
    public float Add;
    public float Mul = 1;

    public float Final => Base * Mul + Add;

    public override string ToString() => $"{GetType().Name.Replace("Component", "")}: {Final}";
}
