/*
 * Registers a scene's services and systems, choosing by the active level: nothing for the loading
 * and UI development scenes, two data services for the start scene, and the full game for any
 * other level. For such a level, Install works through four static lists (ECS core, providers,
 * factories, controllers) and then applies the remote tables' config. Services find one another
 * through their constructors, so one may depend on a type that is bound further down. The place in
 * a list instead decides when an object gets its turn among the others, so moving a line can
 * change behaviour even though everything still resolves.
 */
using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Game.Battle.Attacks;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Battle.Buffs;
using Keepshore.Game.Battle.Indicators;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Battle.Targets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Castle;
using Keepshore.Game.Buildings.Presentations;
using Keepshore.Game.Buildings.Unlocks;
using Keepshore.Game.Buildings.Upgrades;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data;
using Keepshore.Game.Data.States;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Exchange;
using Keepshore.Game.Economy.Harvest;
using Keepshore.Game.Economy.Loot;
using Keepshore.Game.Economy.Orders;
using Keepshore.Game.Economy.Piles;
using Keepshore.Game.Economy.Production;
using Keepshore.Game.Economy.Purse;
using Keepshore.Game.Economy.Trade;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views.Handlers;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Lessons;
using Keepshore.Game.Monetization;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Monetization.Rewarded;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Progression;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Progression.Rewards;
using Keepshore.Game.Shell.Logging;
using Keepshore.Game.Shell.Navigation;
using Keepshore.Game.Shell.Pools;
using Keepshore.Game.Shell.Remote;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Visuals;
using Keepshore.Game.Visuals.Cameras;
using Keepshore.Game.Visuals.Effects;
using Keepshore.Game.World;

namespace Keepshore.Game.Shell.Composition;

/// <summary>
/// Binds the game of a level, or in the start scene only what loads the save. The order of the bindings matters: systems run, and services receive the level's
/// objects and the save, in this order.
/// </summary>
public sealed class GameSceneInstallers(Levels levels, RemoteTables remoteTables, Log log) : IInstaller
{
    /// <summary>Initializes after all services that subscribe to the signals it sends.</summary>
    private const int LastToInitialize = 1000;

    public void Install(Bindings bind)
    {
        // These scenes leave before anything is bound, so they get no log line from here and their
        // remote config isn't applied either.
        if (levels.Active is SceneNames.Loading or SceneNames.UiDevelop)
            return;
        // The log tells the cases apart: a level writes only this line, the start scene writes it
        // and then the skip message, and the loading scene writes neither.
        log.Info($"[{nameof(GameSceneInstallers)}] InstallBindings");
        // The return is needed because BindControllers binds the same two services, and going on
        // would bind them a second time. Whoever changes how one of them is bound has to look at
        // both places. DataLoadController gets no explicit order here, where only
        // GameDataController is bound beside it.
        if (levels.Active == SceneNames.Start)
        {
            log.Info($"[{nameof(GameSceneInstallers)}] skip InstallBindings");
            bind.Single<DataLoadController>();
            bind.Single<GameDataController>();
            return;
        }
        bind.Single<RemoteLoggerCustomProperties>();
        BindEcsCore(bind);
        BindProviders(bind);
        BindFactories(bind);
        BindControllers(bind);
        // Runs during installation itself, once the four lists are through, and is reached only in
        // a level that has passed both early returns.
        remoteTables.ApplyConfig();
    }

    /// <summary>
    /// Contexts come first, then the systems that work on them, then events and cleanup.
    /// </summary>
    private static void BindEcsCore(Bindings bind)
    {
        // Systems need the contexts as soon as they are constructed: DynamicCameraZoneSystem, for
        // one, gets its entity group from the GameContext in a field initializer.
        bind.BindContexts(Contexts.CreateSharedInstance());
        BindSystems(bind);
        // Stays behind BindSystems, so that what it binds has its turn after the systems listed
        // there. Ahead of them, it would come before they have done their work of the step.
        bind.BindEventsAndCleanup();
        bind.Single<MainBootstrap>().ToInterfaces();
        bind.Single<GameCommandBuffer>();
    }

    private static void BindSystems(Bindings bind)
    {
        // Each closed generic type is a service of its own, so game entities and offer entities
        // need separate lines. A further entity type would need another.
        bind.Single<ComponentDisposeSystem<GameEntity>>();
        bind.Single<ComponentDisposeSystem<OfferEntity>>();
        bind.Single<ClearSaveDestroyedMapGuidSystem>();
        bind.Single<WorldObjectInitializeSystem>();
        bind.Single<BuildTriggerZoneAddedReactiveSystem>();
        bind.Single<UpgradeTriggerZoneAddedReactiveSystem>();
        bind.Single<UnlockBuildingByDestroyResourcesSystem>();
        bind.Single<BuildTargetAddedReactiveSystem>();
        bind.Single<BallistaAddedReactiveSystem>();
        bind.Single<ProductionCurrencyAddedReactiveSystem>();
        bind.Single<DestroyWhenPlayerStayTimeSystem>();
        // Takes the camera and character controllers through its constructor, although both are
        // bound only later, in BindControllers. Its place here therefore concerns the order of
        // updates and not its dependencies.
        bind.Single<DynamicCameraZoneSystem>();
        bind.Single<AttributeInitializeSystem>();
        bind.Single<ViewsAddedReactiveSystem>();
        bind.Single<ResourcesDestroyByLevelUpAddedReactiveSystem>();
        bind.Single<BuildingCharacterUpgradeAddedReactiveSystem>();
        bind.Single<WarehouseAddedReactiveSystem>();
        bind.Single<RwChestAddedReactiveSystem>();
        bind.Single<RwCardAddedReactiveSystem>();
        bind.Single<RwBotHiringAddedReactiveSystem>();
        bind.Single<RwWeaponAddedReactiveSystem>();
        bind.Single<OverrideInteractiveObjectsAddedReactiveSystem>();
        bind.Single<ResourceExchangerAddedReactiveSystem>();
        bind.Single<ResourcesDisposeAddedReactiveSystem>();
        bind.Single<CurrenciesExchangeSystem>();
        bind.Single<DropItemOnDestroySystem>();
        bind.Single<GiveItemOnDestroySystem>();
        // An execute system stands below the added-reactive system for the same components, as
        // here, for collection zones and for ballistas. What the reactive system sets up for a new
        // entity can then be used in the same step; the other way round, it would have to wait for
        // the next one.
        bind.Single<ProductionCurrencyExecuteSystem>();
        bind.Single<CollectionZoneAddedReactiveSystem>();
        bind.Single<CollectionZoneExecuteSystem>();
        bind.Single<ProductionCharacterExecuteSystem>();
        bind.Single<BuildingAttackExecuteSystem>();
        bind.Single<BallistaExecuteSystem>();
        bind.Single<SquadRepairExecuteSystem>();
        bind.Single<TradeTentAddedReactiveSystem>();
        bind.Single<CounterAddedReactiveSystem>();
        bind.Single<BuffExecuteSystem>();
        bind.Single<BuffEffectsSystem>();
        // Stands below the systems that drop and give items on destruction, so these have had
        // their turn in a step before this one runs.
        bind.Single<SaveDestroyedMapGuidSystem>();
        // From here to the end, the systems deal with offers and pass work along in one step: each
        // finds what the ones above it have left. A new offer system belongs at the point in this
        // chain where its input is ready.
        bind.Single<LoadOffersSystem>();
        bind.Single<CreateOfferCommandSystem>();
        bind.Single<ActiveOffersSystem>();
        bind.Single<ShowOfferSystem>();
        bind.Single<OfferTimerSystem>();
        bind.Single<PurchasedOfferSystem>();
        bind.Single<ClosedOfferSystem>();
        bind.Single<DestroyedOfferSystem>();
    }

    /// <summary>
    /// Comes before the factories and controllers, so that wherever binding order counts,
    /// BuildingsProvider, for example, is served before BuildingsController.
    /// </summary>
    private static void BindProviders(Bindings bind)
    {
        bind.Single<InputProvider>().Eager();
        bind.Single<BuildingsProvider>();
        bind.Single<CharacterProvider>();
        bind.Single<TargetBuildingProvider>();
        bind.Single<UpgradeProvider>();
        bind.Single<BuildingNeeds>();
        bind.Single<TownProgress>();
        bind.Single<BuildingNews>();
        bind.Single<BuildingComparison>();
        bind.Single<RatingRequest>();
        bind.Single<ResourceTargetProvider>();
        bind.Single<MissingResourceHints>();
        bind.Single<Shortage>();
        bind.Single<ZoneServices>();
        bind.Single<HeroStance>();
        bind.Single<CharactersHelper>();
        bind.Single<CharacterServices>();
        bind.Single<InventoryItemsProvider>().Eager();
        bind.Single<EquipmentAnimationService>();
        bind.Single<MarketOrdersState>().ToInterfaces();
        bind.Single<VfxService>();
        bind.Single<RewardProvider>();
        bind.Single<RecipesService>();
        bind.Single<LootCollectionsProvider>();
    }

    /// <summary>
    /// MissionFactory isn't in this list; it is bound among the controllers, together with the
    /// mission kinds.
    /// </summary>
    private static void BindFactories(Bindings bind)
    {
        bind.Single<LootAnimationFactory>().Eager();
        bind.Single<CharacterFactory>();
    }

    private static void BindControllers(Bindings bind)
    {
        bind.Single<TimerMainLevelController>();
        // The order value moves only its initialization to the end. Services such as
        // CameraHighlightController subscribe to signals in their own Initialize and would miss
        // what is fired before that.
        bind.Single<DataLoadController>().Order(LastToInitialize);
        // Receives the level's objects through SetSceneData and holds an empty SceneLoadedDto
        // until then. It counts the ground surfaces in that data to decide whether the hero can be
        // put back.
        bind.Single<NavMeshController>().Eager();
        bind.Single<GameDataController>();
        bind.Single<GameStateVoHolder>().ToInterfaces();
        bind.Single<TargetCameraController>();
        bind.Single<WallFader>();
        bind.Single<PoolController>();
        bind.Single<ArrowPool>();
        bind.Single<LootShow>();
        bind.Single<GroundLoot>();
        bind.Single<ResourceMovements>();
        bind.Single<CurrencyController>().Eager();
        bind.Single<PelorinAdController>();
        bind.Single<Claims>();
        bind.Single<CoinTickets>();
        bind.Single<StandingClaims>();
        bind.Single<StandardRwChestHandler>();
        bind.Single<HarvestBoostRwChestHandler>();
        bind.Single<PlayerService>();
        bind.Single<MarketOrdersGenerator>();
        bind.Single<MarketOrdersService>();
        bind.Single<ExchangeService>();
        bind.Single<BattleController>();
        bind.Single<BallistaService>();
        bind.Single<BallistaAim>();
        bind.Single<BallistaRun>();
        bind.Single<RaiderScatter>();
        bind.Single<BuffService>();
        bind.Single<IncreaseObjectDamageBuff>();
        bind.Single<LevelOpening>();
        bind.Single<ProgressBattleController>();
        bind.Single<BattleSpoils>();
        bind.Single<LastStand>();
        bind.Single<HeroReturn>();
        bind.Single<KeepGuard>();
        bind.Single<LandedArmy>();
        bind.Single<BattleStart>();
        bind.Single<ArmyTransfer>();
        bind.Single<CastleMainDestroyController>();
        bind.Single<BattleAnalytics>();
        bind.Single<SkinsController>();
        bind.Single<RewardController>();
        bind.Single<ShopChestController>();
        bind.Single<UpgradeSequenceController>();
        bind.Single<BuildingsController>().Eager();
        bind.Single<LevelStart>();
        bind.Single<UpgradeBuildingController>();
        bind.Single<CharactersController>().Eager();
        bind.Single<InventoryItemsController>();
        bind.Single<SquadsController>();
        bind.Single<ArmyMarch>();
        bind.Single<CollectedResourceController>();
        bind.Single<ResourceClearance>();
        bind.Single<RepairIndicators>();
        bind.Single<HealthBars>();
        bind.Single<RisingNumbers>();
        bind.Single<UiCharactersIndicatorViewPresenter>();
        bind.Single<NextTargetArrow>();
        // Its Initialize subscribes to building unlocks and to the start of the level. It ignores
        // unlocks until that start signal has arrived, so it has to be listening before the signal
        // is fired.
        bind.Single<CameraHighlightController>();
        bind.Single<BuildingActionController>();
        bind.Single<FeedbacksController>();
        bind.Single<CastleLevelUpController>();
        bind.Single<CastleGrowth>();
        bind.Single<FeatureUnlockController>();
        bind.Single<DailyRewardController>();
        bind.Single<DailyMissionsController>();
        bind.Single<TargetIndicatorsController>();
        bind.Single<BuildingArrowNavigationController>();
        bind.Single<ServingHint>();
        bind.Single<UiTutorialBacklightIndicatorService>();
        bind.Single<SceneResourceController>();
        bind.Single<MissionFactory>();
        // The factory binds its mission kinds itself, through a static method that needs no
        // instance, so a new kind is added there and not in this list.
        MissionFactory.BindKinds(bind);
        bind.Single<MissionsController>();
    }
}
