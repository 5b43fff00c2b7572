using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Game.Ecs.Components.Buffs;

/// <summary>How long the buff still lasts.</summary>
[Buff(4, 2)]
[Event(EventTarget.Self)]
public sealed class DurationComponent : IEntityComponent
{
    public float Seconds;
}
