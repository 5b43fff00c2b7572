using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Migrations;
using Keepshore.Game.Data.States;
using Keepshore.Game.Economy;
using Keepshore.Game.Ecs;
using Keepshore.Game.Inventory;
using Keepshore.Game.Progression;
using Xunit;

namespace Keepshore.Game.Tests.Data;

public sealed class BalanceStrategyTests : IDisposable
{
    private readonly World _world = new();
    private readonly GameFixture _game;

    public BalanceStrategyTests()
    {
        _game = new GameFixture(more: [_world]);
        _game.Arrive();
    }

    [Theory]
    [InlineData(2, 200, 1, 200)]
    [InlineData(2, 200, .4f, 300)]
    [InlineData(2, 100, 1, 100)]
    [InlineData(1, 90, 20, 99)]
    [InlineData(3, 500, 1, 350)]
    [InlineData(2, 0, 1, null)]
    public void ExperienceKeepsItsLevelAndItsPartOfIt(int level, int experience, float factor, int? expected)
    {
        _game.Get<GameConfig>().GetLevelsConfigData().XpLevels = [0, 100, 250, 400];
        Player.SetLevel(level);
        Player.SetXp(experience);
        long before = _game.Get<ICurrencyController>().GetAmount("Experience");
        Run(new ExperienceMigration { xpCurrency = "Experience", xpMul = factor });
        Assert.Equal(expected ?? before, _game.Get<ICurrencyController>().GetAmount("Experience"));
    }

    [Fact]
    public void BuildingsRiseWithWhatTheyGoWith()
    {
        Build(("House", 2), ("Mill", 0), ("Tower", 5), ("Shop", 1));
        Run(new BuildingMigration
        {
            buildingDependencies =
            [
                new(new("House", 2), new BuildingInfo("Mill", 1), new BuildingInfo("Tower", 3), new BuildingInfo("Nowhere", 1)),
                new(new("House", 3), new BuildingInfo("Shop", 9)),
            ],
        });
        Assert.Equal(["Mill 1"], _world.Saved);

        Run(new Migration_0_15_0 { settings = [("House", "Tower"), ("Nowhere", "Shop"), ("", "Shop")] });
        Assert.Equal(["Mill 1", "Tower 2"], _world.Saved);
    }

    [Theory]
    [InlineData(7, "loot of ten")]
    [InlineData(5, "loot of five")]
    [InlineData(11, null)]
    public void LootComesByThePlayersLevel(int level, string? given)
    {
        Player.SetLevel(level);
        Run(new LootCollectionsMigration { settings = [(10, "loot of ten"), (5, "loot of five")] });
        Assert.Equal(given is null ? [] : [$"window {given}"], _world.Given);
        Assert.Equal(_world.Given.Count, _game.Get<IInventoryItemsProvider>().GetItemCountById(given ?? ""));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void WhoHasATentHasSeenHisFirstOrders(int level, bool expected)
    {
        Build(("Tent", level));
        _world.Tent = _world.Buildings["Tent"].Entity;
        Run(new MarketOrdersMigration());
        Assert.Equal(expected, _game.Get<IMarketOrdersState>().HasFirstInitOrder);
    }

    public void Dispose() => _game.Dispose();

    private IPlayer Player => _game.Get<IPlayerService>().Player;

    private void Run(ABalanceMigrationStrategy strategy)
    {
        _game.Services.Inject(strategy);
        strategy.Migrate();
    }

    private void Build(params (string Id, int Level)[] buildings)
    {
        foreach (var (id, level) in buildings)
        {
            var view = _game.Loop.Scene.Add(new SceneObject(id, new BuildingView())).Require<BuildingView>();
            view.CreateEntity(_game.Get<GameContext>(), _game.Services);
            view.SetLevel(level);
            _world.Buildings.Add(id, view);
        }
    }

    /// <summary>Stands in for what the strategies ask, and writes down what they give.</summary>
    private sealed class World : IInstaller, IBuildingsProvider, IBuildingsController,
        ILootCollectionsProvider, IUiCharItemReceivedInfoViewPresenter
    {
        public Dictionary<string, BuildingView> Buildings { get; } = [];

        public GameEntity? Tent { get; set; }

        public List<string> Saved { get; } = [];

        public List<string> Given { get; } = [];

        public void Install(Bindings bind)
        {
            bind.Instance<IBuildingsProvider>(this).ToItself();
            bind.Instance<IBuildingsController>(this).ToItself();
            bind.Instance<ILootCollectionsProvider>(this).ToItself();
            bind.Instance<IUiCharItemReceivedInfoViewPresenter>(this).ToItself();
        }

        public BuildingView? GetBuildingViewById(string id) => Buildings.GetValueOrDefault(id);

        public GameEntity? GetTradeTent() => Tent;

        public void SaveBuildingData(BuildingView view) => Saved.Add($"{view.Object.Name} {view.Level}");

        public bool GetRewardsFromLootCollection(string id, out List<KeyValuePair<string, int>> items, out List<CurrencyAmount> currencies)
        {
            (items, currencies) = ([KeyValuePair.Create(id, 1)], []);
            return true;
        }

        public void OpenChestReward(List<KeyValuePair<string, int>> items, List<CurrencyAmount> currencies, Action? closeAction) => Given.Add($"window {items[0].Key}");

        public void OpenRewardsListItem(RewardsListItem rewardsListItem, Action? closeAction) => Given.Add("list");
    }
}
