using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Game.Ecs.Components.Offers;

/// <summary>How long the offer still stands.</summary>
[Offer(16, 21)]
[Event(EventTarget.Self)]
public sealed class TimeReminderComponent : IEntityComponent
{
    public long Seconds;
}
