using Keepshore.Engine.Entities.Attributes;

namespace Keepshore.Game.Ecs;

/// <summary>Marks components of the context for buildings, characters and other objects of the island.</summary>
public sealed class GameAttribute(int index, params int[] listeners) : ContextAttribute(index, listeners);

/// <summary>Marks components of the context for the shop's offers.</summary>
public sealed class OfferAttribute(int index, params int[] listeners) : ContextAttribute(index, listeners);

/// <summary>Marks components of the context for active buffs.</summary>
public sealed class BuffAttribute(int index, params int[] listeners) : ContextAttribute(index, listeners);

/// <summary>Marks components of the context for the values that make up the hero's attributes.</summary>
public sealed class AttributeAttribute(int index, params int[] listeners) : ContextAttribute(index, listeners);
