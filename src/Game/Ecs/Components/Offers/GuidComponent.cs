/*
 * Identifies one offer by its guid; the primary index needs unique values.
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Game.Ecs.Components.Offers;

[Offer(12)]
public sealed class GuidComponent : IEntityComponent
{
    [PrimaryIndex]
    public string Value = "";
}
