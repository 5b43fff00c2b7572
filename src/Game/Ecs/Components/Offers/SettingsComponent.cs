/*
 * Links an offer's entity to its OfferVo, which must be assigned before reading.
 */
using Keepshore.Engine.Entities;
using Keepshore.Game.Monetization;

namespace Keepshore.Game.Ecs.Components.Offers;

[Offer(14)]
public sealed class SettingsComponent : IEntityComponent
{
    public OfferVo Value = null!;
}
