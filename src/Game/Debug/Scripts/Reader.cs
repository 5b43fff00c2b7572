using Keepshore.Engine.Composition;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Buildings.Presentations;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Levels;
using R3;

namespace Keepshore.Game.Debug.Scripts;

/// <summary>Takes rewards and closes pages, for scripts that have something else to do.</summary>
public static class Reader
{
    /// <summary>From now on, as long as this level is played.</summary>
    /// <param name="seconds">How long each of them stays open.</param>
    /// <param name="paysForMore">He takes the larger reward of a new level if he has a ticket.</param>
    public static void Follow(IServices services, TweenSystem tweens, float seconds, bool paysForMore = false)
    {
        var window = services.Get<UiLevelUpView>();
        window.OnShow.Subscribe(_ => Read());
        // It may have opened in the step in which the player arrived.
        if (window.IsShow())
            Read();
        var page = services.Get<UiBuildingAccentView>();
        page.OnShow.Subscribe(_ => tweens.RealDelay(seconds, page.buttonClose.Click));
        var news = services.Get<UiNewFeatureView>();
        news.OnShow.Subscribe(_ => tweens.RealDelay(seconds, news.buttonClose.Click));
        var offer = services.Get<UiOfferPopupContainerView>();
        offer.OnShow.Subscribe(_ => tweens.RealDelay(seconds, offer.buttonClose.Click));

        // Without a ticket the plain reward is left.
        void Read()
        {
            if (paysForMore)
                tweens.RealDelay(seconds, window.larger.buttonTickets.Click);
            tweens.RealDelay(paysForMore ? seconds + 1 : seconds, GoOn);
        }

        // While an advert runs, the button does nothing.
        void GoOn()
        {
            window.buttonContinue.Click();
            if (window.IsShow() && !window.IsClosing)
                tweens.RealDelay(1, GoOn);
        }
    }
}
