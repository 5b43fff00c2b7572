using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Attributes;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>Marks an offer that may be shown. In each category there is only one; the others wait.</summary>
[Offer(5, 0, 1)]
[Event(EventTarget.Any)]
[Event(EventTarget.Any, Change.Removed)]
public sealed class ActiveComponent : IEntityComponent;

[Offer(6)]
public sealed class CategoryComponent : IEntityComponent
{
    [Index]
    public string Value = "";
}

/// <summary>Id of the offer in the table.</summary>
[Offer(12)]
public sealed class GuidComponent : IEntityComponent
{
    [PrimaryIndex]
    public string Value = "";
}

/// <summary>Marks an offer that the player hasn't seen yet. Its button has a badge.</summary>
[Offer(7)]
public sealed class NewComponent : IEntityComponent;

/// <summary>Marks the offer whose popup is open or about to open.</summary>
[Offer(9, 20, 3, 19, 2)]
[Event(EventTarget.Self, Change.Removed, order: 10)]
[Event(EventTarget.Any, Change.Removed, order: 10)]
[Event(EventTarget.Self, order: 100)]
[Event(EventTarget.Any, order: 100)]
[Unique]
public sealed class OpenComponent : IEntityComponent;

/// <summary>Priority within a category. Only the offer with the highest one is shown.</summary>
[Offer(13)]
public sealed class PriorityComponent : IEntityComponent
{
    public int Value;
}

/// <summary>
/// Marks an offer that was bought. Interrupted purchases can mark several at once, for which <see cref="OfferContext.PurchasedEntity"/> throws.
/// </summary>
[Offer(8)]
[Unique]
public sealed class PurchasedComponent : IEntityComponent;

[Offer(14)]
public sealed class SettingsComponent : IEntityComponent
{
    public OfferVo Value = null!;
}

[Offer(15, 4)]
[Event(EventTarget.Any)]
public sealed class StartTimeComponent : IEntityComponent
{
    /// <summary>Start time in whole seconds since the year 1.</summary>
    public long Seconds;
}

/// <summary>Marks the entity that observes all offers.</summary>
[Offer(10)]
[Unique]
public sealed class StaticComponent : IEntityComponent;

/// <summary>Remaining time of the offer.</summary>
[Offer(16, 21)]
[Event(EventTarget.Self)]
public sealed class TimeReminderComponent : IEntityComponent
{
    public long Seconds;
}

/// <summary>Marks an offer whose popup opens at the next opportunity.</summary>
[Offer(11)]
public sealed class WaitShowComponent : IEntityComponent;
