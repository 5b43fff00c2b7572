/*
 * Connects the shop's button to its window, provided the config enables the shop; otherwise
 * nothing is subscribed. At each level start the button is shown or hidden by the state of the
 * feature, and a later unlock is passed to the news, which gets the actions to show the button and
 * open the window.
 */
using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Services;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>Shows the button of the shop once the feature is unlocked, and opens the shop when it is pressed.</summary>
public sealed class ShopController(
    GameConfig config, IUiSettingsOpenViewPresenter buttons, UiShopViewPresenter window, IFeatureUnlockController features, FeatureNews news,
    ISceneController scenes, SignalBus signals, Lifetime lifetime) : IInitializable
{
    public void Initialize()
    {
        if (!config.GetConfigIAPData().ShopEnabled)
            return;
        buttons.OnButtonShopPressed.Subscribe(_ => window.Open()).TiedTo(lifetime);
        // Checked once, at initialization. On a travel level this class leaves the button's
        // visibility alone.
        if (!scenes.IsTravelLevel)
            signals.GetStream<SignalLevelStart>().Subscribe(_ => LevelStart()).TiedTo(lifetime);
    }

    private void LevelStart()
    {
        features.OnUnlock(EFeatureUnlockType.Shop).Subscribe(Present).TiedTo(lifetime);
        buttons.ShowShopButton(features.IsFeatureActive(EFeatureUnlockType.Shop));
    }

    private void Present(FeatureUnlockData unlock)
        => news.Present(EFeatureUnlockType.Shop, unlock, buttons.ShopPlace, () => buttons.ShowShopButton(true), window.Open, window.OnShow);
}
