using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Marks;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>The offer stands for its category.</summary>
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

[Offer(12)]
public sealed class GuidComponent : IEntityComponent
{
    [PrimaryIndex]
    public string Value = "";
}

/// <summary>The player has not seen the offer yet.</summary>
[Offer(7)]
public sealed class NewComponent : IEntityComponent;

/// <summary>The offer's popup is open.</summary>
[Offer(9, 20, 3, 19, 2)]
[Event(EventTarget.Self, Change.Removed, order: 10)]
[Event(EventTarget.Any, Change.Removed, order: 10)]
[Event(EventTarget.Self, order: 100)]
[Event(EventTarget.Any, order: 100)]
[Unique]
public sealed class OpenComponent : IEntityComponent;

/// <summary>Of all offers of a category the highest stands.</summary>
[Offer(13)]
public sealed class PriorityComponent : IEntityComponent
{
    public int Value;
}

/// <summary>The offer was bought. Restored purchases may mark several at once.</summary>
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
    /// <summary>Whole seconds since the year 1.</summary>
    public long Seconds;
}

/// <summary>Marks the entity that listens to all offers.</summary>
[Offer(10)]
[Unique]
public sealed class StaticComponent : IEntityComponent;

/// <summary>How long the offer still stands.</summary>
[Offer(16, 21)]
[Event(EventTarget.Self)]
public sealed class TimeReminderComponent : IEntityComponent
{
    public long Seconds;
}

/// <summary>The offer's popup opens at the next chance.</summary>
[Offer(11)]
public sealed class WaitShowComponent : IEntityComponent;
