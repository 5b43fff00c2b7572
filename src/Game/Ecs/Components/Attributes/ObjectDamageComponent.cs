using Keepshore.Game.Battle;

namespace Keepshore.Game.Ecs.Components.Attributes;

/// <summary>What the hero deals to resource objects.</summary>
[Attribute(1)]
[AttributeType(EAttributeType.ObjectDamage)]
public sealed class ObjectDamageComponent : AAttributeComponent;
