using Keepshore.Engine.Entities.Attributes;

namespace Keepshore.Game.Ecs;

/// <summary>Marks components of the context for buildings, characters and other objects of a level.</summary>
public sealed class GameAttribute(int index, params int[] listeners) : ContextAttribute(index, listeners);

/// <summary>Marks components of the context for special offers.</summary>
public sealed class OfferAttribute(int index, params int[] listeners) : ContextAttribute(index, listeners);

/// <summary>Marks components of the context for buffs.</summary>
public sealed class BuffAttribute(int index, params int[] listeners) : ContextAttribute(index, listeners);

/// <summary>Marks components of the context for the hero's values that buffs change.</summary>
public sealed class AttributeAttribute(int index, params int[] listeners) : ContextAttribute(index, listeners);
