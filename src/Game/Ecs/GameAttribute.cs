using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Game.Ecs;

/// <summary>Marks components of the context of buildings, characters and things of the island.</summary>
public sealed class GameAttribute(int index, params int[] listeners) : ContextAttribute(index, listeners);
