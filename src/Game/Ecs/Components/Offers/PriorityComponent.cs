using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Components.Offers;

/// <summary>Of all offers of a category the highest stands.</summary>
[Offer(13)]
public sealed class PriorityComponent : IEntityComponent
{
    public int Value;
}
