using Keepshore.Engine.Canvases;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Ui;
using Keepshore.Game.Visuals.Cameras;
using R3;

namespace Keepshore.Game.Progression.Hints;

/// <summary>Leads the player to what a new building has opened: once it was seen to rise, a picture flies to the button of the feature, and a hand points there.</summary>
public sealed class FeatureNews(
    IFeatureUnlockController features, IUiNewFeatureViewPresenter news, IUiAccentHandViewPresenter hand, ICameraHighlightController cameras, IAdController adverts, GameConfig config, TweenSystem tweens)
{
    /// <param name="button">The place of the button, also before it is seen.</param>
    /// <param name="flies">The picture flies there.</param>
    /// <param name="show">Shows the button.</param>
    /// <param name="open">Does what the button does.</param>
    /// <param name="onOpen">Tells when that happens, whichever way.</param>
    public void Present(EFeatureUnlockType feature, FeatureUnlockData unlock, Rect button, bool flies, Action show, Action open, Observable<IUiPresenter> onOpen)
    {
        adverts.LockShowInterstitialAndAutoUnLock();
        if (!unlock.ShowTutorialUI)
        {
            show();
            return;
        }
        cameras.WaitBuildingHighlightComplete(() => news.Open(button, config.GetIcon(unlock.UnlockIcon), features.GetFeatureLocalizeKey(feature), flies, () =>
        {
            show();
            tweens.Punch(button, .3f, .5f).InRealTime().TiedTo(button);
            hand.Open(button, open);
            onOpen.Take(1).Subscribe(_ => hand.Leave(button)).TiedTo(button);
        }));
    }
}
