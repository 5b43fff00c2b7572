using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Components.Offers;

/// <summary>The player has not seen the offer yet.</summary>
[Offer(7)]
public sealed class NewComponent : IEntityComponent;
