using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Game.Ecs.Components.Buffs;

/// <summary>The buff is at work.</summary>
[Buff(5, 0)]
[Event(EventTarget.Any)]
public sealed class AppliedComponent : IEntityComponent;
