using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Game.Ecs.Components.Offers;

[Offer(15, 4)]
[Event(EventTarget.Any)]
public sealed class StartTimeComponent : IEntityComponent
{
    /// <summary>Whole seconds since the year 1.</summary>
    public long Seconds;
}
