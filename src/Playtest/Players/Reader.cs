using Keepshore.Engine.Composition;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Construction.Presentations;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Levels;
using R3;

namespace Keepshore.Playtest.Players;

/// <summary>Takes the rewards of new levels, and closes windows that open by themselves, for scripts that test something else.</summary>
public static class Reader
{
    /// <summary>Takes rewards and closes windows until the scene changes.</summary>
    /// <param name="seconds">Time that each window stays open, in seconds.</param>
    /// <param name="paysForMore">Whether to take the larger reward of a new level if the player has a ticket.</param>
    public static void Follow(IServices services, TweenSystem tweens, float seconds, bool paysForMore = false)
    {
        var window = services.Get<UiLevelUpView>();
        window.OnShow.Subscribe(_ => Read());
        // The window may have opened in the step in which the player arrived.
        if (window.IsShow())
            Read();
        var page = services.Get<UiBuildingAccentView>();
        page.OnShow.Subscribe(_ => tweens.RealDelay(seconds, page.buttonClose.Click));
        var news = services.Get<UiNewFeatureView>();
        news.OnShow.Subscribe(_ => tweens.RealDelay(seconds, news.buttonClose.Click));
        var offer = services.Get<UiOfferPopupContainerView>();
        offer.OnShow.Subscribe(_ => tweens.RealDelay(seconds, offer.buttonClose.Click));
        // The warehouse's window opens when he stops at its mark on his way.
        var piles = services.Get<UiRewardedKeepsView>();
        piles.OnShow.Subscribe(_ => tweens.RealDelay(seconds, piles.buttonClose.Click));

        // The normal reward is taken when there is no ticket.
        void Read()
        {
            if (paysForMore)
                tweens.RealDelay(seconds, window.largerReward.buttonTickets.Click);
            tweens.RealDelay(paysForMore ? seconds + 1 : seconds, GoOn);
        }

        // The button has no effect during an advert.
        void GoOn()
        {
            window.buttonContinue.Click();
            if (window.IsOpen)
                tweens.RealDelay(1, GoOn);
        }
    }
}
