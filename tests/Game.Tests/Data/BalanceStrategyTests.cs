/*
 * Runs single balance migrations against a started game and checks what they leave in the save,
 * the purse, the inventory and the scene. The constructor brings the game to its arrival, each
 * test sets up a state, and Run injects the strategy and calls Migrate directly, so versions play
 * no part here. xUnit creates a new instance for each test case, so every case has its own game,
 * which Dispose ends.
 */
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Ecs;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Inventory.Finds;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Migrations;
using Keepshore.Game.Services.Scenes;
using Xunit;

namespace Keepshore.Game.Tests.Data;

public sealed class BalanceStrategyTests : IDisposable
{
    private readonly GameFixture _game = new();

    public BalanceStrategyTests() => _game.Arrive();

    /// <param name="experience">Total experience by the former tables.</param>
    /// <param name="factor">Factor that converts the experience to the new tables.</param>
    /// <param name="expected">Total experience afterwards; null if it is not changed.</param>
    [Theory]
    [InlineData(2, 200, 1, 200)]
    // The converted 80 are 80 % of the first level, so the player gets 80 % of the second.
    [InlineData(2, 200, .4f, 300)]
    [InlineData(2, 100, 1, 100)]
    [InlineData(1, 90, 20, 99)]
    // Progress towards the last level is not kept.
    [InlineData(3, 500, 1, 350)]
    [InlineData(2, 0, 1, null)]
    public void MigratedExperienceKeepsTheLevelAndTheProgressWithinIt(int level, int experience, float factor, int? expected)
    {
        // Each entry is the price of one step, not a total: level 2 begins at 100, level 3 at 100
        // + 250 = 350 and level 4 at 750. With factor .4, 200 becomes 80, and the player gets 100
        // + 80 % of 250 = 300. With factor 20, 90 becomes 1800, but level 1 is kept, so the result
        // stops at 99, one short of level 2.
        _game.Get<GameConfig>().GetLevelsConfigData().XpLevels = [0, 100, 250, 400];
        Player.SetLevel(level);
        Player.SetXp(experience);
        // Read after SetXp, so that the case without an expected value compares with the
        // experience just set.
        long before = _game.GetAmount("Experience");
        Run(new ExperienceMigration { xpCurrency = "Experience", xpMul = factor });
        Assert.Equal(expected ?? before, _game.GetAmount("Experience"));
    }

    [Fact]
    public void RequiredBuildingsRiseAndReplacementsTakeOverLevels()
    {
        _game.Building("BuildingHouse1").LevelUp(2);
        _game.Building("BuildingWoodcutter").LevelUp(5);
        // The house has level 2, so the first entry applies and the second, which asks for 3, does
        // not. A requirement only raises: the sawmill goes from 0 to 1, while the woodcutter keeps
        // 5 although 3 would do. The unknown building is passed over and does not stop the others.
        Run(new BuildingMigration
        {
            buildingDependencies =
            [
                new(new("BuildingHouse1", 2), new BuildingInfo("BuildingSawmill", 1), new BuildingInfo("BuildingWoodcutter", 3),
                    new BuildingInfo("Nowhere", 1)),
                new(new("BuildingHouse1", 3), new BuildingInfo("BuildingClerk", 9)),
            ],
        });
        Assert.Equal((1, 5, 0), (SavedLevel("BuildingSawmill"), SavedLevel("BuildingWoodcutter"), SavedLevel("BuildingClerk")));

        // Here the level is taken over as it is, even downwards: the woodcutter falls from 5 to
        // the house's 2. A source that does not exist leaves its target alone.
        Run(new Migration_0_15_0 { settings = [("BuildingHouse1", "BuildingWoodcutter"), ("Nowhere", "BuildingClerk"), ("", "BuildingClerk")] });
        Assert.Equal((2, 0), (SavedLevel("BuildingWoodcutter"), SavedLevel("BuildingClerk")));
    }

    [Theory]
    [InlineData(7, "Sword_Epic")]
    [InlineData(5, "Axe_Epic")]
    [InlineData(11, null)]
    public void LootDependsOnThePlayersLevel(int level, string? expected)
    {
        Player.SetLevel(level);
        var loot = _game.Get<GameConfig>().GetLootCollectionsTableData();
        loot.TableData =
        [
            .. from id in (string[])["Sword_Epic", "Axe_Epic"]
               select new LootCollectionsScheme
               {
                   // One id serves as collection and as item, and the full chance with equal
                   // limits of 1 leaves nothing to luck, so the test can expect exactly one item.
                   LootCollection = id, LCItems = id, LootItemChance = 100, LCMin = 1, LCMax = 1,
                   LootItem = id, LootItemID = id, LootItemType = "Item", LIMin = 1, LIMax = 1,
               },
        ];
        loot.ApplyData();
        // The number is the highest level that still gets the loot. Level 7 fits just 10 and gets
        // the sword, level 5 fits both and gets the axe of the lower limit, and level 11 is above
        // both and gets nothing, so no window opens.
        Run(new LootCollectionsMigration { settings = [(10, "Sword_Epic"), (5, "Axe_Epic")] });
        var window = _game.Get<UiCharItemReceivedInfoView>();
        Assert.Equal(expected is not null, window.IsShow());
        Assert.Equal(expected is null ? [] : [expected], window.collectionSlotInventoryCells.GetItems().Select(static slot => slot.uiInventoryCell.Id));
        Assert.Equal(expected is null ? 0 : 1, _game.Get<IInventoryItemsProvider>().GetItemCountById(expected ?? ""));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void PlayersWithATradeTentSkipTheFirstOrders(int level, bool expected)
    {
        _game.Building("BuildingTradeTent").SetLevel(level);
        // Cleared first, so that a true afterwards can come only from the migration.
        _game.Get<IMarketOrdersState>().HasFirstInitOrder = false;
        Run(new MarketOrdersMigration());
        Assert.Equal(expected, _game.Get<IMarketOrdersState>().HasFirstInitOrder);
    }

    [Fact]
    public void PaymentsForWhatIsClosedNowComeBack()
    {
        _game.Building("BuildingHouse1").LevelUp(1);
        _game.Building("BuildingWoodcutter").LevelUp(9);
        var saved = _game.Save.LevelVo;
        // The first of each pair is still open.
        foreach (var (payments, id, amount) in ((Dictionary<string, Dictionary<string, long>>, string, int)[])
            [(saved.BuildZoneAccumulated, "BuildingTradeTent", 1), (saved.BuildZoneAccumulated, "BuildingSawmill", 2),
                (saved.UpgradeZoneAccumulated, "BuildingHouse1", 4), (saved.UpgradeZoneAccumulated, "BuildingWoodcutter", 8)])
            payments[_game.Building(id).Guid] = new() { ["RegularCoins"] = amount };
        // The payments were written straight into the save, so the game has to start again to load
        // them. The balance is read after that, as the base for the refund.
        _game.Restart();
        _game.Arrive();
        long before = _game.GetAmount("RegularCoins");
        Run(new ClosedPaymentMigration());
        Run(new ClosedPaymentMigration());
        // The amounts 1, 2, 4 and 8 make each sum unique: 10 can only be 2 for the sawmill and 8
        // for the woodcutter. The second run adds nothing, so a refunded payment must not be left
        // to be refunded again.
        Assert.Equal(before + 10, _game.GetAmount("RegularCoins"));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    public void RemovedObjectsAreRepaidInCoinsAndOwnersOfTheHouseGetTheSmithy(int house, int smithy)
    {
        _game.Building("BuildingHouse1").SetLevel(house);
        var purse = _game.Get<ICurrencyController>();
        var coins = _game.Get<GameConfig>().GetCurrencyData("RegularCoins");
        long before = purse.GetAmount("RegularCoins");
        // Exactly one entry pays: the purse rises by 50, not by 90, 5 or a sum of several. An
        // entry without a price is allowed.
        Run(new InteractiveObjectsDestroyMigration { settings = [(9, new(coins, 90)), (0, new(coins, 5)), (5, new(coins, 50)), (4, null)] });
        _game.Step(2);
        Assert.Equal((before + 50, smithy), (purse.GetAmount("RegularCoins"), _game.Building("BuildingBlacksmithUnlock").Level));
        Assert.NotEmpty(_game.Save.LevelVo.CollectedResourceDestroyed);
        // Objects that are to be repaired, and those without a Guid, may stay in the scene.
        Assert.DoesNotContain(_game.Loop.Scene.FindAll<InteractiveObject>(), static thing => !thing.ShouldRepair && thing.Guid.Length > 0);
    }

    [Fact]
    public void ItemsInRemovedObjectsAreGivenOnce()
    {
        _game.Sail();
        // The chest and the name of its item are fetched before the migration, because the object
        // is gone afterwards. Inactive objects are searched as well.
        var chest = Assert.Single(_game.Loop.Scene.FindAll<CollectableObject>(alsoInactive: true));
        string item = chest.giveItemOnDestroy.values.items[0].name;
        Run(new InteractiveObjectsDestroyMigration());
        _game.Wait(1.6f);
        Assert.True(chest.IsGone);
        Assert.Equal(1, _game.Get<IInventoryItemsProvider>().GetItemCountById(item));
        Assert.Contains(chest.saveDestroyedMapGuid.values.mapGuid.Guid, _game.Save.LevelVo.DestroyedWoGuids);

        // Loading the level again shows that the saved Guid keeps the chest away: neither the
        // object nor an entity that would give its item returns, and the count stays at 1.
        _game.Get<ISceneController>().LoadGameLevel();
        _game.Arrive();
        _game.Sail();
        Assert.Empty(_game.Loop.Scene.FindAll<CollectableObject>());
        Assert.Equal(0, _game.Get<GameContext>().GetGroup(GameMatcher.GiveItemOnDestroy).Count);
        Assert.Equal(1, _game.Get<IInventoryItemsProvider>().GetItemCountById(item));
    }

    public void Dispose() => _game.Dispose();

    private IPlayer Player => _game.Get<IPlayerService>().Player;

    /// <summary>
    /// The strategy is created with new, outside the container, so its services must be injected
    /// before Migrate.
    /// </summary>
    private void Run(ABalanceMigrationStrategy strategy)
    {
        _game.Services.Inject(strategy);
        strategy.Migrate();
    }

    /// <summary>
    /// Reads the save rather than the building in the scene. A building without an entry counts as
    /// level 0.
    /// </summary>
    private int SavedLevel(string id) => _game.Save.LevelVo.BuildingVo.GetValueOrDefault(_game.Building(id).Guid)?.Level ?? 0;
}
