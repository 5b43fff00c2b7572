/*
 * Chooses by the active scene how much of the game gets bound. Install binds nothing in the
 * Loading and UiDevelop scenes and four save services in the start scene. In any other scene it
 * passes the same Bindings object first to BindEcsCore, which fills in the contexts and systems,
 * then to BindServices, and applies the remote tables last. The position of a line in these lists
 * is also its running order, so moving one can change behaviour without any compile error.
 */
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Battle.Buffs;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Cameras;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Characters.Indicators;
using Keepshore.Game.Characters.Navigation;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Construction;
using Keepshore.Game.Construction.Castle;
using Keepshore.Game.Construction.Presentations;
using Keepshore.Game.Construction.Unlocks;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Data.States;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Economy.Loot;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views.Handlers;
using Keepshore.Game.Goods.Exchange;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Goods.Piles;
using Keepshore.Game.Goods.Production;
using Keepshore.Game.Goods.Trade;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Finds;
using Keepshore.Game.Monetization;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Monetization.Rewarded;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services;
using Keepshore.Game.Services.Logging;
using Keepshore.Game.Services.Pools;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Visuals;
using Keepshore.Game.Visuals.Effects;

namespace Keepshore.Game.Composition;

/// <summary>
/// Binds the game of a level, or in the start scene only what loads the save. Systems run, and services receive the level's objects and the save, in the order
/// of their bindings. Where that matters, a comment says why. All others stand below the name of their folder, and each folder after those that it may use.
/// </summary>
public sealed class GameSceneInstallers(LevelSwitch levels, RemoteTables remoteTables, Log log) : IInstaller
{
    /// <summary>Order of the service that hands out the level's objects and the save: after all services that subscribe to its signals.</summary>
    private const int LastToInitialize = 1000;

    public void Install(Bindings bind)
    {
        // Both scenes leave before anything is bound or logged. A scene that is named neither here
        // nor in the next test falls through to the full set of level bindings, so a new scene
        // that has no level in it must be added to one of the two tests.
        if (levels.Active is SceneNames.Loading or SceneNames.UiDevelop)
            return;
        log.Info($"[{nameof(GameSceneInstallers)}] InstallBindings");
        if (levels.Active == SceneNames.Start)
        {
            // The start scene writes both log lines, the general one above and this one. The skip
            // refers to the level bindings, since the four below are still made.
            log.Info($"[{nameof(GameSceneInstallers)}] skip InstallBindings");
            // These four types are also bound on the level path, which this branch never reaches,
            // so a change to what loading the save needs has to be made in both places. Here
            // DataLoadController has no explicit order, whereas in a level it has one.
            bind.Single<LevelObjects>();
            bind.Single<DataLoadController>();
            bind.Single<SaveWriter>();
            bind.Single<GameDataController>();
            return;
        }
        bind.Single<RemoteLoggerCustomProperties>();
        // The systems and contexts go into the bindings before any service does, so in the shared
        // binding order everything from BindEcsCore precedes everything from BindServices, apart
        // from bindings with an explicit order.
        BindEcsCore(bind);
        BindServices(bind);
        // A direct call on the injected tables and not a binding, so it takes effect during
        // installation. Both early returns above skip it, which means that the remote
        // configuration is applied here for level scenes only.
        remoteTables.ApplyConfig();
    }

    private void BindEcsCore(Bindings bind)
    {
        // The tag in this message is not the name of this class, so search the log for
        // GameEcsInstaller to find this step.
        log.Info("[GameEcsInstaller] InstallBindings");
        // The argument is evaluated on the spot, so the shared contexts are created once in each
        // pass through here, before the first system is bound.
        bind.BindContexts(Contexts.CreateSharedInstance());
        BindSystems(bind);
        // Must stay below BindSystems. Because systems run in binding order, whatever this
        // registers comes after the systems of that list and can deal with what they changed in
        // the same pass.
        bind.BindEventsAndCleanup();
        bind.Single<MainBootstrap>().ToInterfaces();
        bind.Single<GameCommandBuffer>();
    }

    private static void BindSystems(Bindings bind)
    {
        // Removes the objects that the player destroyed on earlier visits. This comes before the entities are created, or they would give their items again.
        bind.Single<ClearSaveDestroyedMapGuidSystem>();
        // Second in the list on purpose. Objects destroyed on earlier visits are gone by now, and
        // all systems further down come after this one, so they find the level's entities already
        // made.
        bind.Single<WorldObjectInitializeSystem>();

        // Ecs
        bind.Single<ComponentDisposeSystem<GameEntity>>();
        // A closed generic type covers one kind of entity only. The binding for GameEntity does
        // nothing for OfferEntity, so a further kind of entity would need its own line.
        bind.Single<ComponentDisposeSystem<OfferEntity>>();
        bind.Single<ViewsAddedReactiveSystem>();

        // Characters
        bind.Single<BuildTargetAddedReactiveSystem>();
        bind.Single<BuildingAttackExecuteSystem>();
        bind.Single<ProductionCharacterExecuteSystem>();
        bind.Single<SquadRepairExecuteSystem>();
        bind.Single<OverrideInteractiveObjectsAddedReactiveSystem>();
        bind.Single<DynamicCameraZoneSystem>();

        // Goods
        bind.Single<ProductionCurrencyAddedReactiveSystem>();
        bind.Single<WarehouseAddedReactiveSystem>();
        bind.Single<ResourceExchangerAddedReactiveSystem>();
        bind.Single<ResourcesDisposeAddedReactiveSystem>();
        bind.Single<CurrenciesExchangeSystem>();
        // Stands below ProductionCurrencyAddedReactiveSystem, so in one pass a newly added
        // producer is handled there before this system works on it. The collection zone pair that
        // follows keeps the same order, added first and executed second.
        bind.Single<ProductionCurrencyExecuteSystem>();
        bind.Single<CollectionZoneAddedReactiveSystem>();
        bind.Single<CollectionZoneExecuteSystem>();
        bind.Single<TradeTentAddedReactiveSystem>();
        bind.Single<CounterAddedReactiveSystem>();

        // Construction
        bind.Single<BuildTriggerZoneAddedReactiveSystem>();
        bind.Single<UpgradeTriggerZoneAddedReactiveSystem>();
        bind.Single<UnlockBuildingByDestroyResourcesSystem>();
        bind.Single<ResourcesDestroyByLevelUpAddedReactiveSystem>();

        // Inventory
        bind.Single<BuildingCharacterUpgradeAddedReactiveSystem>();
        bind.Single<DestroyWhenPlayerStayTimeSystem>();
        bind.Single<DropItemOnDestroySystem>();
        bind.Single<GiveItemOnDestroySystem>();
        // Counterpart of ClearSaveDestroyedMapGuidSystem at the head of the list, which removes on
        // a later visit what was recorded as destroyed. It stands after the systems that drop or
        // give items on destruction, so those come first in a pass.
        bind.Single<SaveDestroyedMapGuidSystem>();

        // Battle
        bind.Single<BallistaAddedReactiveSystem>();
        bind.Single<AttributeInitializeSystem>();
        // Comes after both the system for added ballistas and the one that initializes attributes,
        // so keep it below them.
        bind.Single<BallistaExecuteSystem>();
        bind.Single<BuffExecuteSystem>();
        bind.Single<BuffEffectsSystem>();

        // Monetization
        bind.Single<RwChestAddedReactiveSystem>();
        bind.Single<RwCardAddedReactiveSystem>();
        bind.Single<RwBotHiringAddedReactiveSystem>();
        bind.Single<RwWeaponAddedReactiveSystem>();
        bind.Single<LoadOffersSystem>();
        // The offer systems run in the order listed: load, create, activate, show, time, then
        // handle purchased, closed and destroyed offers. Changing the order can shift a step of an
        // offer's life to the next pass.
        bind.Single<CreateOfferCommandSystem>();
        bind.Single<ActiveOffersSystem>();
        bind.Single<ShowOfferSystem>();
        bind.Single<OfferTimerSystem>();
        bind.Single<PurchasedOfferSystem>();
        bind.Single<ClosedOfferSystem>();
        bind.Single<DestroyedOfferSystem>();
    }

    private static void BindServices(Bindings bind)
    {
        // Visuals
        bind.Single<VfxService>();
        bind.Single<FeedbacksController>();

        // Ui
        bind.Single<UiTutorialBacklightIndicatorService>();

        // Data
        bind.Single<SaveWriter>();
        // Bound ahead of the economy and all later folders, since a folder may use only those
        // above it.
        bind.Single<GameDataController>();
        bind.Single<GameStateVoHolder>().ToInterfaces();

        // Services
        bind.Single<LootAnimationFactory>().Eager();
        bind.Single<TimerMainLevelController>();
        bind.Single<PoolController>();
        bind.Single<GamePause>();

        // Economy
        // The player's experience is read from his purse, which must receive the save first.
        bind.Single<CurrencyController>().Eager();
        bind.Single<PlayerService>();
        bind.Single<LootShow>();
        bind.Single<GroundLoot>();
        bind.Single<ResourceMovements>();
        bind.Single<PelorinAdController>();
        bind.Single<Claims>();
        bind.Single<CoinTickets>();
        bind.Single<RewardProvider>();
        bind.Single<LootCollectionsProvider>();

        // Buildings
        bind.Single<BuildingsProvider>();
        // From this group on, services may rely on the economy bound above. A service needed by
        // two groups belongs in the earlier one.
        bind.Single<TownProgress>();
        bind.Single<FeatureUnlockController>();

        // Characters
        bind.Single<TargetBuildingProvider>();
        bind.Single<ArrowPool>();
        bind.Single<BattleController>();
        bind.Single<RepairIndicators>();
        bind.Single<HealthBars>();
        bind.Single<RisingNumbers>();
        bind.Single<UiCharactersIndicatorViewPresenter>();
        bind.Single<InputProvider>().Eager();
        bind.Single<CharacterProvider>();
        bind.Single<CharactersHelper>();
        bind.Single<CharacterServices>();
        bind.Single<CharacterFactory>();
        bind.Single<SkinsController>();
        bind.Single<CharactersController>().Eager();
        bind.Single<SquadsController>();
        bind.Single<TrainingRules>();
        bind.Single<CollectedResourceController>();
        bind.Single<ResourceClearance>();
        bind.Single<InventoryItemsProvider>().Eager();
        bind.Single<UpgradeSequenceController>();
        bind.Single<NavMeshController>().Eager();
        bind.Single<EquipmentAnimationService>();
        bind.Single<TargetCameraController>();
        bind.Single<WallFader>();

        // Goods
        bind.Single<ResourceTargetProvider>();
        bind.Single<MarketOrdersState>().ToInterfaces();
        bind.Single<RecipesService>();
        bind.Single<MarketOrdersGenerator>();
        bind.Single<OrderBuildings>();
        bind.Single<MarketOrdersService>();
        bind.Single<ExchangeService>();

        // Construction
        bind.Single<UpgradeProvider>();
        bind.Single<BuildingNeeds>();
        bind.Single<BuildingNews>();
        bind.Single<ZoneServices>();
        bind.Single<BuildingRecords>();
        bind.Single<BuildingUnlocks>();
        bind.Single<BuildingsController>().Eager();
        bind.Single<UpgradeBuildingController>();
        bind.Single<BuildingActionController>();
        bind.Single<CastleLevelUpController>();
        bind.Single<TownGrowth>();
        bind.Single<MissingResourceHints>();
        bind.Single<StandingClaims>();
        bind.Single<BuildingHighlights>();
        bind.Single<CameraHighlightController>();

        // Inventory
        bind.Single<LeftFinds>();
        bind.Single<RewardController>();
        bind.Single<InventoryItemsController>();

        // Battle
        bind.Single<BallistaService>();
        bind.Single<BallistaCooldowns>();
        bind.Single<BallistaAim>();
        bind.Single<BallistaShots>();
        bind.Single<BallistaRun>();
        bind.Single<BallistaClaim>();
        bind.Single<BuffService>();
        bind.Single<IncreaseObjectDamageBuff>();
        bind.Single<ProgressBattleController>();
        bind.Single<IslandRewards>();
        bind.Single<BattleSpoils>();
        bind.Single<BattleResult>();
        bind.Single<RecruitsOffer>();
        bind.Single<DefeatCountdown>();
        bind.Single<BattlePause>();
        bind.Single<HeroReturn>();
        bind.Single<LandedArmy>();
        bind.Single<BattleStart>();
        bind.Single<ArmyTransfer>();
        bind.Single<CastleMainDestroyController>();
        bind.Single<LevelStopwatch>();
        bind.Single<LevelAnalytics>();

        // Progression
        bind.Single<DailyRewardController>();
        bind.Single<DayRecord>();
        bind.Single<DailyChests>();
        bind.Single<DailyGoalFactory>();
        bind.Single<DailyMissionsController>();
        bind.Single<TargetIndicatorsController>();
        bind.Single<SourceGuide>();
        bind.Single<BuildingArrowNavigationController>();
        bind.Single<MissionFactory>();
        // The mission kinds are bound by a static method of the factory class, so they are listed
        // there and not here. In the binding order they fall between MissionFactory and
        // StoryPosition.
        MissionFactory.BindKinds(bind);
        bind.Single<StoryPosition>();
        bind.Single<MissionRun>();
        bind.Single<MissionsController>();
        bind.Single<ProgressReport>();
        bind.Single<MissionAnalytics>();

        // Monetization
        bind.Single<RatingRequest>();
        bind.Single<RwChestPlaces>();
        bind.Single<StandardRwChestHandler>();
        bind.Single<HarvestBoostRwChestHandler>();
        bind.Single<ShopChestController>();

        // Shell
        bind.Single<DataLoadController>().Order(LastToInitialize);
        // DataLoadController is placed by its order of 1000 and not by its line. Services bound
        // from here on can therefore still subscribe to its signals in time, although they are
        // listed below it.
        bind.Single<LevelObjects>();
        bind.Single<FirstView>();
        bind.Single<LevelOpening>();
        bind.Single<LevelStart>();
        bind.Single<SceneResourceController>();
    }
}
