using Keepshore.Game.Buildings;
using Keepshore.Game.Construction.Presentations;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory;
using Keepshore.Game.Platform;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Progression.Hints;

/// <summary>
/// Leads the player to a feature that a building has unlocked. After the camera has shown the building, an icon flies from a window to the
/// button of the feature, and a hand points there.
/// </summary>
public sealed class FeatureNews(
    IFeatureUnlockController features, IUiNewFeatureViewPresenter news, IUiAccentHandViewPresenter hand,
    ICameraHighlightController cameras, IAdController adverts, IBuildingCharacterUpgradeAddedReactiveSystem blacksmith, GameConfig config, TweenSystem tweens)
{
    /// <summary>
    /// Presents a feature if its row in the table asks for that. Meanwhile the zone of the blacksmith is blocked, so that the hero's window doesn't open.
    /// Otherwise, only the button of the feature appears.
    /// </summary>
    /// <inheritdoc cref="Announce"/>
    public void Present(EFeatureUnlockType feature, FeatureUnlockData unlock, Rect button, Action show, Action open, Observable<IUiPresenter> onOpen)
    {
        if (!unlock.ShowTutorialUI)
        {
            adverts.LockShowInterstitialAndAutoUnLock();
            show();
            return;
        }
        blacksmith.BlockActivateTriggerZone(true);
        Announce(feature, unlock, button, flies: true, () =>
        {
            blacksmith.BlockActivateTriggerZone(false);
            show();
        }, open, onOpen);
    }

    /// <param name="button">Position of the button, even before it is visible. It has the effect with which the button appears.</param>
    /// <param name="flies">Whether an icon flies to the button.</param>
    /// <param name="show">Shows the button.</param>
    /// <param name="open">Does what the button does.</param>
    /// <param name="onOpen">Emits when the window of the feature opens, however it was opened.</param>
    public void Announce(
        EFeatureUnlockType feature, FeatureUnlockData unlock, Rect button, bool flies, Action show, Action open, Observable<IUiPresenter> onOpen)
    {
        adverts.LockShowInterstitialAndAutoUnLock();
        cameras.WaitBuildingHighlightComplete(
            () => news.Open(button, config.GetIcon(unlock.UnlockIcon), features.GetFeatureLocalizeKey(feature), flies, PointAtButton));

        void PointAtButton()
        {
            show();
            tweens.Punch(button, .3f, .5f).InRealTime().TiedTo(button);
            button.Object.Require<UiHelper>().Activate();
            hand.Open(button, open);
            onOpen.Take(1).Subscribe(_ => hand.Leave(button)).TiedTo(button);
        }
    }
}
