using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Game.Ecs.Components.Offers;

/// <summary>The offer's popup is open.</summary>
[Offer(9, 20, 3, 19, 2)]
[Event(EventTarget.Self, Change.Removed, order: 10)]
[Event(EventTarget.Any, Change.Removed, order: 10)]
[Event(EventTarget.Self, order: 100)]
[Event(EventTarget.Any, order: 100)]
[Unique]
public sealed class OpenComponent : IEntityComponent;
