using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Game.Ecs;

/// <summary>Marks components of the context of what the hero's numbers are made of.</summary>
public sealed class AttributeAttribute(int index, params int[] listeners) : ContextAttribute(index, listeners);
