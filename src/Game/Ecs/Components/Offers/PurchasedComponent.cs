using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Game.Ecs.Components.Offers;

/// <summary>The offer was bought. Restored purchases may mark several at once.</summary>
[Offer(8)]
[Unique]
public sealed class PurchasedComponent : IEntityComponent;
