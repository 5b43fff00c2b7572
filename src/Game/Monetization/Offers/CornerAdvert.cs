using Keepshore.Game.Monetization.Adverts;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>Shows an advert in the corner to a player who has been away for a while.</summary>
public sealed class CornerAdvert(AdvertCards cards, IdlePlayer player) : ITickable
{
    public void Tick()
    {
        if (cards.IsWaiting && player.IsIdle)
            cards.ShowWaiting();
    }
}
