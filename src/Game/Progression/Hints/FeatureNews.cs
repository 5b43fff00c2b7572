using Keepshore.Engine.Canvases;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Ui;
using Keepshore.Game.Visuals.Cameras;
using R3;

namespace Keepshore.Game.Progression.Hints;

/// <summary>
/// Leads the player to what a new building has opened: once it was seen to rise, a picture flies to the button of the feature, and a hand
/// points there. Until then nobody opens another window by standing at the smith's.
/// </summary>
public sealed class FeatureNews(
    IFeatureUnlockController features, IUiNewFeatureViewPresenter news, IUiAccentHandViewPresenter hand, ICameraHighlightController cameras, IAdController adverts,
    IBuildingCharacterUpgradeAddedReactiveSystem school, GameConfig config, TweenSystem tweens)
{
    /// <summary>The buttons of which the player has still to hear, once for each news.</summary>
    private readonly List<Rect> _coming = [];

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
            // One that comes with other news waits for them.
            if (!_coming.Contains(button))
                show();
            return;
        }
        _coming.Add(button);
        school.BlockActivateTriggerZone(true);
        cameras.WaitBuildingHighlightComplete(() => news.Open(button, config.GetIcon(unlock.UnlockIcon), features.GetFeatureLocalizeKey(feature), flies, () =>
        {
            _coming.Remove(button);
            show();
            tweens.Punch(button, .3f, .5f).InRealTime().TiedTo(button);
            hand.Open(button, open);
            onOpen.Take(1).Subscribe(_ => hand.Leave(button)).TiedTo(button);
            school.BlockActivateTriggerZone(_coming.Count > 0);
        }));
    }
}
