using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Game.Ecs.Components.Buffs;

/// <summary>Marks the entity that listens to all buffs.</summary>
[Buff(6)]
[Unique]
public sealed class SingletonComponent : IEntityComponent;
