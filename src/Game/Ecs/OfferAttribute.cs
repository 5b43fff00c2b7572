using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Game.Ecs;

/// <summary>Marks components of the context of offers of the shop.</summary>
public sealed class OfferAttribute(int index, params int[] listeners) : ContextAttribute(index, listeners);
