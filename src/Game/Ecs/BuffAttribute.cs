using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Game.Ecs;

/// <summary>Marks components of the context of buffs at work.</summary>
public sealed class BuffAttribute(int index, params int[] listeners) : ContextAttribute(index, listeners);
