using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Game.Ecs.Components.Offers;

/// <summary>Marks the entity that listens to all offers.</summary>
[Offer(10)]
[Unique]
public sealed class StaticComponent : IEntityComponent;
