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
    public static void Follow(IServices services, TweenSystem tweens, float seconds)
    {
        var window = services.Get<UiLevelUpView>();
        window.OnShow.Subscribe(_ => tweens.RealDelay(seconds, window.buttonContinue.Click));
        var page = services.Get<UiBuildingAccentView>();
        page.OnShow.Subscribe(_ => tweens.RealDelay(seconds, page.buttonClose.Click));
        var news = services.Get<UiNewFeatureView>();
        news.OnShow.Subscribe(_ => tweens.RealDelay(seconds, news.buttonClose.Click));
        var offer = services.Get<UiOfferPopupContainerView>();
        offer.OnShow.Subscribe(_ => tweens.RealDelay(seconds, offer.buttonClose.Click));
    }
}
