using Keepshore.Game.Monetization.Adverts;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>Shows an advert in the corner once the player is idle, so that it never covers a window.</summary>
public sealed class CornerAdvert(AdvertCards cards, IdlePlayer player) : ITickable
{
    public void Tick()
    {
        if (cards.IsWaiting && player.IsIdle)
            cards.ShowWaiting();
    }
}
