/*
 * Registers the user interface of a played level in the container, pairing each view with the
 * presenter or handler that drives it and with the canvas it is shown on. Install looks up the
 * main canvas, puts an extra canvas for panels on it and binds the groups of views there, then
 * turns to the overlay, tutorial, effects and dynamic canvases. The sequence of calls matters,
 * because it decides which views lie in front. Nearly all views pass through BindView, which adds
 * the asset store, while services without a view are bound directly beside the views of their
 * group.
 */
using Keepshore.Engine.Assets;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Battle.Buffs;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Hints;
using Keepshore.Game.Characters.Indicators;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Construction.Castle;
using Keepshore.Game.Construction.Presentations;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Flying;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Ecs.Views.Handlers;
using Keepshore.Game.Goods.Exchange;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Goods.Production;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Inventory.Lessons;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Monetization;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Monetization.Rewarded;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Shell.Settings;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Composition;

/// <summary>Binds the windows and panels of a level on its canvases, which every level has.</summary>
public sealed class GameUiInstaller(LevelSwitch levels, Scene scene, AssetStore assets, CanvasSystem canvases, Log log) : IInstaller
{
    public void Install(Bindings bind)
    {
        log.Info($"[{nameof(GameUiInstaller)}] InstallBindings");
        // Has to come before the first Require, which throws for a missing canvas: a scene that is
        // not played need not have these canvases.
        if (!SceneNames.IsPlayed(levels.Active))
        {
            log.Info($"[{nameof(GameUiInstaller)}] skip InstallBindings");
            return;
        }
        // The main canvas must already exist in the level, whereas the one for panels is created
        // here.
        var (canvas, panels) = (Require(CanvasName.CanvasUI), new Canvas());
        // Added before any view, so that whatever is bound on panels stays behind the views bound
        // directly on the main canvas, however late its turn comes. For example, the inventory
        // button is bound after the shop window, but lies behind it, because its parent was there
        // first.
        canvas.Object.Add(new SceneObject("Panels", Rect.Filling(), panels, new PanelRoot(canvases.Screen)));
        BindMainViews(bind, canvas, panels);
        // The canvas is passed explicitly, since the level has several and the type alone would
        // not tell which one is meant.
        bind.Single<UiCanvasProvider>().With(canvas).Eager();
        bind.Single<WindowsController>();
        bind.Single<FreeMoment>();
        bind.Single<ScreenPanels>();
        bind.Single<BuildingSigns>();
        BindView<UiBuildingAccentView, UiBuildingAccentViewPresenter>(bind, Require(CanvasName.CanvasUIOverlay));
        bind.Single<TutorialCanvasProvider>().With(Require(CanvasName.CanvasTutorial)).Eager();
        // Looked up once, so that the view and the provider get the same canvas. The dynamic
        // canvas below follows the same pattern.
        var fx = Require(CanvasName.CanvasFx);
        BindView<UiFxView, UiFxViewPresenter>(bind, fx);
        bind.Single<FxCanvasProvider>().With(fx).Eager();
        var dynamic = Require(CanvasName.CanvasDynamic);
        BindView<EdgeArrowsView, EdgeArrowsPresenter>(bind, dynamic);
        BindView<ItemIndicatorsView, ItemIndicatorViewHandler>(bind, dynamic);
        bind.Single<DynamicCanvasProvider>().With(dynamic).Eager();
        // Transient, unlike the singles above: each request gets a handler of its own, so several
        // can exist at once.
        bind.Transient<ClosableViewHandler>().ToInterfaces();
        bind.Transient<ClosableBackgroundViewHandler>().ToInterfaces();
    }

    /// <summary>
    /// Turns a missing canvas into an exception that names it, so a wrongly built level fails while
    /// it is installed and not when a window is first needed.
    /// </summary>
    private Canvas Require(string name) => scene.GetCanvas(name, log) ?? throw new InvalidOperationException($"The level has no canvas {name}");

    /// <summary>Binds the views from back to front. A view that an earlier one requires is created before its turn, so it lies further back.</summary>
    private void BindMainViews(Bindings bind, Canvas canvas, Canvas panels)
    {
        // Moving one of these calls changes what covers what. The exchange window of the last
        // group, for instance, covers the town hall window of the third if both are open.
        BindHints(bind, canvas);
        BindPanels(bind, canvas, panels);
        BindTown(bind, canvas);
        BindBattle(bind, canvas, panels);
        BindOffers(bind, canvas, panels);
        BindShop(bind, canvas);
        BindDays(bind, canvas, panels);
        BindHero(bind, canvas, panels);
        BindMarket(bind, canvas);
    }

    /// <summary>
    /// These views go straight onto the main canvas, so they lie in front of the panels, but behind
    /// the windows of the later groups.
    /// </summary>
    private void BindHints(Bindings bind, Canvas canvas)
    {
        BindView<UiHintsView, UiHintsViewPresenter>(bind, canvas);
        BindView<UiAccentHandView, UiAccentHandViewPresenter>(bind, canvas);
        BindView<UiJoystickTutorialView, UiJoystickTutorialViewPresenter>(bind, canvas);
        BindView<UiNewFeatureView, UiNewFeatureViewPresenter>(bind, canvas);
    }

    private void BindPanels(Bindings bind, Canvas canvas, Canvas panels)
    {
        BindView<UiCastleProgressView, UiCastleProgressViewPresenter>(bind, panels);
        BindView<UiMissionsView, UiMissionsViewPresenter>(bind, panels);
        BindView<UiSettingsOpenView, UiSettingsOpenViewPresenter>(bind, panels);
        bind.Single<LanguageChoice>();
        bind.Single<PurchaseRestoring>();
        // Goes on the main canvas, so it covers the view that opens it and even the player's
        // resources, which are bound later but on the panels.
        BindView<UiSettingsView, UiSettingsViewPresenter>(bind, canvas);
        BindView<UiLeaveView, UiLeaveViewPresenter>(bind, canvas);
        BindView<UiPlayerResourcesView, UiPlayerResourcesViewPresenter>(bind, panels);
    }

    private void BindTown(Bindings bind, Canvas canvas)
    {
        BindView<UiButtonsUpgradeView, UiButtonsUpgradeViewPresenter>(bind, canvas);
        // Services without a view take no canvas, so their place between the views has no effect
        // on what covers what.
        bind.Single<SquadSummary>();
        bind.Single<BarracksGift>();
        BindView<UiBarracksUpgradeView, UiBarracksUpgradeViewPresenter>(bind, canvas);
        BindView<UiRecruitsReward, UiRecruitsRewardPresenter>(bind, canvas);
        BindView<UiSquadSelectView, UiSquadSelectViewPresenter>(bind, canvas);
        BindView<UiTownHallUpgradeView, UiTownHallUpgradeViewPresenter>(bind, canvas);
        BindView<UiUnitUpgradeView, UiUnitUpgradeViewPresenter>(bind, canvas);
        bind.Single<LevelReward>();
        // Follows the upgrade windows, so it lies in front of one that is still open when the
        // player gains a level.
        BindView<UiLevelUpView, UiLevelUpViewPresenter>(bind, canvas);
        // Driven by a handler instead of a presenter. BindView accepts it because it implements
        // IUiPresenter too, as the type constraint demands.
        BindView<UiCurrencyRecipesView, UiCurrencyRecipesViewHandler>(bind, canvas);
    }

    private void BindBattle(Bindings bind, Canvas canvas, Canvas panels)
    {
        BindView<UiLevelNumberView, UiLevelNumberViewPresenter>(bind, canvas);
        BindView<UiBattleActivateView, UiBattleActivateViewPresenter>(bind, canvas);
        BindView<UiMap2DView, UiMap2DViewPresenter>(bind, canvas);
        // Bound after the map, so that it lies on top of it.
        BindView<UiBattleActivateMapView, UiBattleActivateMapViewPresenter>(bind, canvas);
        BindView<UiBallistaView, UiBallistaViewPresenter>(bind, canvas);
        // The only view of this group on the panels, so it stays behind the map and the results of
        // the battle.
        BindView<UiBuffIconView, UiBuffIconPresenter>(bind, panels);
        // Victory and defeat close the group, so that they cover the other views of the battle.
        BindView<UiVictoryView, UiVictoryViewPresenter>(bind, canvas);
        BindView<UiDefeatView, UiDefeatViewPresenter>(bind, canvas);
    }

    private void BindOffers(Bindings bind, Canvas canvas, Canvas panels)
    {
        BindView<UiChestReward, UiChestRewardPresenter>(bind, canvas);
        BindView<UiRwChestHarvestBoostView, UiRwChestHarvestBoostPresenter>(bind, canvas);
        BindView<UiWeaponReward, UiWeaponRewardPresenter>(bind, canvas);
        bind.Single<MissionHelp>();
        bind.Single<MissionHelpSale>();
        BindView<UiOfferResourcesButtonView, UiOfferResourcesButtonViewPresenter>(bind, panels);
        BindView<UiRewardedKeepsView, UiRewardedKeepsViewPresenter>(bind, canvas);
        // The button is bound after its window, but on the panels, so the open window still covers
        // it.
        BindView<UiRewardedKeepsButtonView, UiRewardedKeepsButtonViewPresenter>(bind, panels);
        BindView<UiOfferNotEnoughView, UiOfferNotEnoughViewPresenter>(bind, canvas);
        BindView<UiPopupNotEnoughRwView, UiPopupNotEnoughRwViewPresenter>(bind, canvas);
        BindView<UiTimerSpeedUpPopupView, UiTimerSpeedUpPopupViewPresenter>(bind, canvas);
        BindView<UiRateUsView, UiRateUsPresenter>(bind, canvas);
        BindView<UiOfferIconsView, UiOfferIconsPresenter>(bind, panels);
        BindView<UiOfferPopupContainerView, UiOfferPopupContainerPresenter>(bind, canvas);
    }

    private void BindShop(Bindings bind, Canvas canvas)
    {
        BindView<UiTestStoreView, UiTestStoreViewPresenter>(bind, canvas);
        bind.Single<TestStore>();
        bind.Single<PurchaseController>();
        bind.Single<PackGoods>();
        bind.Single<IapNoAdsController>();
        bind.Single<ShopDeals>();
        bind.Single<ChestSection>();
        bind.Single<CoinSection>();
        bind.Single<PackSection>();
        // Lies in front of the popups for offers, whose group is bound earlier.
        BindView<UiShopView, UiShopViewPresenter>(bind, canvas);
        bind.Single<ShopController>();
    }

    private void BindDays(Bindings bind, Canvas canvas, Canvas panels)
    {
        bind.Single<FeatureNews>();
        BindView<UiDailyRewardsButtonView, UiDailyRewardsButtonPresenter>(bind, panels);
        bind.Single<DailyGifts>();
        bind.Single<DailyRewardTab>();
        bind.Single<DailyMissionTab>();
        BindView<UiDailyActivityView, UiDailyActivityViewPresenter>(bind, canvas);
    }

    private void BindHero(Bindings bind, Canvas canvas, Canvas panels)
    {
        bind.Single<LessonSale>();
        bind.Single<LessonCoins>();
        // Bound without a view. It is a different class from UiCharacterUpgradeViewPresenter,
        // which drives the window further down.
        bind.Single<UiCharUpgradeViewPresenter>();
        BindView<UiInventoryButtonView, UiInventoryButtonViewPresenter>(bind, panels);
        bind.Single<HeroStage>();
        bind.Single<SkillsTab>();
        // One class serves two tabs, and only the argument tells the two bindings apart.
        bind.Single<GearTab>().With(EFeatureUnlockType.Equipment);
        bind.Single<GearTab>().With(EFeatureUnlockType.Tools);
        bind.Single<SkinsTab>();
        bind.Single<ResourcesTab>();
        BindView<UiCharacterUpgradeView, UiCharacterUpgradeViewPresenter>(bind, canvas);
        // The windows for single items follow the upgrade window, so they open on top of it.
        BindView<UiCharacterItemMergeView, UiCharacterItemMergeViewPresenter>(bind, canvas);
        BindView<UiCharacterItemInfoView, UiCharacterItemInfoViewPresenter>(bind, canvas);
        BindView<UiCharacterItemDisassembleView, UiCharacterItemDisassembleViewPresenter>(bind, canvas);
        BindView<UiCharItemReceivedInfoView, UiCharItemReceivedInfoViewPresenter>(bind, canvas);
    }

    private void BindMarket(Bindings bind, Canvas canvas)
    {
        bind.Single<SellExchangeTabViewHandler>();
        bind.Single<BuyExchangeTabViewHandler>();
        BindView<UiExchangeView, UIExchangePresenter>(bind, canvas);
        BindView<UiExchangePopupView, UiExchangePopupPresenter>(bind, canvas);
        BindView<UiItemSellView, UiItemSellViewPresenter>(bind, canvas);
        bind.Single<BoardCamera>();
        // Calls the binding method directly, because this view has no presenter: the entity view
        // handler bound next drives it.
        bind.BindView<UiTradeOffersView>(assets, canvas);
        bind.BindGameEntityViewHandler<UiTradeOffersEntityViewHandler, UiTradeOffersView>();
    }

    /// <summary>
    /// Supplies the asset store, so that a caller names only the types and the canvas. The canvas
    /// chosen here and the moment of the call together set the view's depth.
    /// </summary>
    private void BindView<TView, TPresenter>(Bindings bind, Canvas canvas) where TView : UiView where TPresenter : class, IUiPresenter
        => bind.BindViewPresenter<TView, TPresenter>(assets, canvas);
}
