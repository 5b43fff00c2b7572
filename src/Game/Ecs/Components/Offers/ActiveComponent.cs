using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Game.Ecs.Components.Offers;

/// <summary>The offer stands for its category.</summary>
[Offer(5, 0, 1)]
[Event(EventTarget.Any)]
[Event(EventTarget.Any, Change.Removed)]
public sealed class ActiveComponent : IEntityComponent;
