using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Game.Ecs;

/// <summary>Marks components of the context of buildings, characters and things of the island.</summary>
public sealed class GameAttribute(int index, params int[] listeners) : ContextAttribute(index, listeners);

/// <summary>Marks components of the context of offers of the shop.</summary>
public sealed class OfferAttribute(int index, params int[] listeners) : ContextAttribute(index, listeners);

/// <summary>Marks components of the context of buffs at work.</summary>
public sealed class BuffAttribute(int index, params int[] listeners) : ContextAttribute(index, listeners);

/// <summary>Marks components of the context of what the hero's numbers are made of.</summary>
public sealed class AttributeAttribute(int index, params int[] listeners) : ContextAttribute(index, listeners);
