/*
 * Checks how the game leads the player to a resource he lacks: by the targets it looks up, by
 * hints and counters he can press, and by the offers of an upgrade zone. The constructor starts a
 * game with HalfOffers in it, and the tests then raise buildings to decide which sources exist.
 * What the player sees is compared with the place that IResourceTargetProvider or the building's
 * own zones name. Tests that watch the camera first let it come to rest, since a flight that still
 * presents a new building could be mistaken for the one under test.
 */
using System.Numerics;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters.Hints;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Goods.Piles;
using Keepshore.Game.Goods.Production;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Construction;

public sealed class MissingResourceTests : IDisposable
{
    private const string House = "BuildingHouse1", Smithy = "BuildingSmithy";

    /// <summary>
    /// xUnit creates a new instance of this class for each test case, so each one has its own
    /// offers and its own game.
    /// </summary>
    private readonly HalfOffers _offers = new();
    private readonly GameFixture _game;

    public MissingResourceTests()
    {
        _game = new GameFixture(installers: [_offers]);
        _game.Arrive();
        // Enough coins for every price here, so that only goods are missing.
        _game.Give("RegularCoins", 1200);
    }

    private IResourceTargetProvider Targets => _game.Get<IResourceTargetProvider>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void GoodsAreFoundWhereTheyGrowWhereTheyAreMadeAndWhereTheyAreSold()
    {
        Assert.Equal("Wood", Targets.GetNearestMiningResourceByType("Wood")!.CollectedCurrency!.Id);
        // The smithy counts as a source of iron only once it is built: the lookup gives null now,
        // and the smithy's entity after one level.
        Assert.Null(Targets.GetProductionCurrenciesBuildings("Iron"));
        _game.Building(Smithy).LevelUp();
        Assert.Equal(_game.Building(Smithy).Entity, Targets.GetProductionCurrenciesBuildings("Iron")!.Entity);
        // Iron has to be ordered first. The sawmill needs wood, and then its planks lie on their pile.
        Assert.Equal(_game.Building(Smithy).Object.Require<RecipeDesk>().Zone.Object, Targets.GetTargetBuildingArrowTransformRoot("Iron"));
        _game.Building("BuildingSawmill").LevelUp();
        var mill = _game.Building("BuildingSawmill").Entity;
        Assert.Equal(mill.ResourceConverter.Data.DropTriggerZone.Object, Targets.GetTargetBuildingArrowTransformRoot("Planks"));
        // A single plank in stock is enough to move the target from the zone where wood is dropped
        // to the zone where planks are collected.
        mill.BuildingCollectionZone.Data.Stock.Add("Planks", 1);
        Assert.Equal(mill.BuildingCollectionZone.Data.CollectTriggerZone.Object, Targets.GetTargetBuildingArrowTransformRoot("Planks"));

        // No building produces bread yet, so the player can only buy it, from level 3 of the market on.
        var bread = _game.MakeAmount("Bread", 5);
        var coins = _game.MakeAmount("RegularCoins", 5);
        Assert.False(Targets.HasNotAvailableResources([coins, bread], out _, out _));
        _game.Building("BuildingMarket").LevelUp(3);
        Assert.True(Targets.HasNotAvailableResources([coins, bread], out var found, out _));
        // The coins come first in the price, but the hero has more than 5 of them, so the bread
        // must be the one named.
        Assert.Equal("Bread", found.Id);
    }

    [Fact]
    public void APriceWithAGoodThatIsOnlySoldLeadsToTheMarket()
    {
        (string, int)[] town = [("BuildingSawmill", 1), ("BuildingGateNorth", 1), ("BuildingGateWest", 1), ("BuildingHouse2", 5), ("BuildingMarket", 3)];
        foreach (var (id, level) in town)
            _game.Building(id).LevelUp(level);
        _game.Wait(2);
        _game.StepUntil(() => _game.Loop.Director.IsIdle, "the camera to return");
        var zone = _game.Building("BuildingHouse2").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!;
        var hint = ((CanvasBuild)zone.CanvasTriggerZone!).Help!.marketInfo;
        // The hero stands 2.4 to the side of the zone's centre, near enough for the hint to appear
        // without stepping onto the mark.
        _game.Put(zone.Transform.Position + new Vector3(2.4f, 0, 0));
        _game.StepUntil(() => hint.Object.IsActiveInScene, "the hint");
        Assert.Equal(_game.MakeAmount("Glass", 1).Currency!.icon, hint.icon.Picture);

        hint.button.Click();
        // The expected place comes from the same provider that the other tests ask, and the
        // camera's focus has to come within 1 of it.
        var market = Targets.GetResourcesDisposeBuilding(out _)!.triggerZone.Transform.Position;
        _game.StepUntil(() => Vector3.Distance(_game.Loop.Director.Focus.Transform.Position, market) < 1, "the view of the market");
    }

    [Fact]
    public void APressOnACounterNamesTheGoodAndShowsWhereItIs()
    {
        _game.Building("BuildingTradeTent").LevelUp();
        _game.Building("BuildingSawmill").LevelUp();
        Settle();
        Check("Wood", "Get: Wood", Targets.GetNearestMiningResourceByType("Wood")!.Object);
        var mill = _game.Building("BuildingSawmill").Entity;
        // An empty mill needs wood first.
        Check("Planks", "Sawmill: fetch planks", mill.ResourceConverter.Data.DropTriggerZone.Object);
        mill.BuildingCollectionZone.Data.Stock.Add("Planks", 3);
        // The words are the same for an empty and a stocked mill, so only the place tells the two
        // cases apart.
        Check("Planks", "Sawmill: fetch planks", mill.BuildingCollectionZone.Data.CollectTriggerZone.Object);
        // Customers pay as soon as there is something to buy.
        Check("RegularCoins", "Trade tent: fetch coins", _game.Building("BuildingTradeTent").Entity.TradeTent.Data.CollectTriggerZone.Object);
        Check("Gem", "Gems: you earn them with goals", null);
        Check("Bread", "Bread: not to be had here yet", null);
        _game.Building("BuildingMarket").LevelUp(3);
        Settle();
        Check("Bread", "Market: buy bread", Targets.GetResourcesDisposeBuilding(out _)!.triggerZone.Object);

        // Presses the counter of one currency and compares the hint and the flight that follow.
        // Pass null as the place if the camera must stay where it is.
        void Check(string id, string words, SceneObject? place)
        {
            _game.Give(id, 1);
            var purse = _game.Get<UiPlayerResourcesView>();
            // Single fails the test unless exactly one counter in the two collections together
            // belongs to this currency.
            purse.collectionResourceItems.GetItems().Concat(purse.collectionImportantResourceItems.GetItems()).Single(item => item.CurrencyId == id)
                .Object.Require<Button>().Click();
            _game.Wait(.3f);
            Assert.Equal(words, _game.Get<UiHintsView>().hintSimpleNotificationView.textCaption.Text);
            // Works in both directions: without a place the camera must be idle, and with one it
            // must already be on its way after .3 seconds.
            Assert.Equal(place is null, _game.Loop.Director.IsIdle);
            if (place is not null)
                _game.StepUntil(() => Vector3.Distance(_game.Loop.Director.Focus.Transform.Position, place.Transform.Position) < 1, $"the view of {id}");
            // The next check reads IsIdle too, so it must not begin during this flight.
            _game.StepUntil(() => _game.Loop.Director.IsIdle, "the camera to return");
        }

        void Settle()
        {
            // Right after a level is gained the camera may still be idle. Without this pause, the
            // wait below could end before the flight has even begun.
            _game.Wait(2);
            _game.StepUntil(() => _game.Loop.Director.IsIdle, "the camera to return");
        }
    }

    /// <summary>The player expects the ground there, and walks by dragging the mouse over it.</summary>
    [Fact]
    public void ADragThatBeginsOnACounterSteersTheHero()
    {
        _game.Give("Wood", 1);
        _game.Wait(1);
        var (counter, start) = (_game.Get<UiPlayerResourcesView>().collectionResourceItems.GetItems()[0].Object.Require<Button>(), _game.Hero);
        var (place, mouse) = (_game.Loop.Canvases.ToScreen(counter.Rect), _game.Loop.Input.Frame);
        // Makes sure that the press really lands on the counter. Otherwise the drag would begin on
        // the ground and prove nothing.
        Assert.Equal(counter.Object, _game.Loop.Canvases.Hit(place));
        for (int i = 0; i < 60; i++)
        {
            // The first step presses exactly on the counter. Each later one moves the pointer 2
            // further left, up to 118 in the last step, and the hero has to follow towards smaller
            // X.
            mouse.SetPointer(PointerState.Mouse, place - new Vector2(2 * i, 0), true);
            _game.Step();
        }
        // The button is released where it was pressed, over the counter again. The camera must
        // stay idle all the same, so the drag doesn't count as a click.
        mouse.SetPointer(PointerState.Mouse, place, false);
        _game.Step();
        Assert.True(start.X - _game.Hero.X > 1);
        Assert.True(_game.Loop.Director.IsIdle);
    }

    [Fact]
    public void OnlyWhatIsMissingOfAPriceCanBePressed()
    {
        _game.Building(House).LevelUp();
        _game.Wait(8);
        var zone = _game.Building(House).Entity.UpgradeTrigger.Data.UpgradeTriggerZone!;
        _game.WalkTo(zone.Transform.Position.X, zone.Transform.Position.Z);
        _game.Wait(3);
        // Maps each currency of the zone's price to its button. ToDictionary throws if two buttons
        // share a currency.
        var prices = zone.Object.FindAll<SourceButton>().ToDictionary(static price => price.CurrencyId, static price => price.Object.Require<Button>());
        Assert.True(prices["Wood"].IsAvailable);
        _game.Give("Wood", 500);
        _game.Step();
        // The button must follow the purse within one step, while the hero is still in the zone.
        Assert.False(prices["Wood"].IsAvailable);
    }

    [Fact]
    public void AZoneOffersWhatIsMissingUntilItIsPaid()
    {
        // The offers begin with the ballista.
        _game.Building("BuildingBallista").LevelUp();
        _game.Building(House).LevelUp();
        // The camera shows what is new in the town first.
        _game.Wait(8);
        var hints = _game.Get<MissingResourceHints>();
        // Both streams write to one list, so the final comparison checks the order and the number
        // of events as well.
        var events = new List<string>();
        hints.OnShowMissingResources.Subscribe(_ => events.Add("offered"));
        hints.OnHideMissingResources.Subscribe(_ => events.Add("over"));
        var zone = _game.Building(House).Entity.UpgradeTrigger.Data.UpgradeTriggerZone!;
        var button = ((CanvasBuild)zone.CanvasTriggerZone!).Help!.resourcesButton;
        // Beside the mark, where he pays nothing.
        _game.WalkTo(zone.Transform.Position.X + 2.4f, zone.Transform.Position.Z);
        _game.Wait(3);
        // HalfOffers halves what is missing, so 60 wood gives "+30".
        Assert.Equal((true, "+30"), (button.Object.IsActiveInScene, button.uiCurrencyView.textAmount.Text));
        button.button.Click();
        Assert.Equal("Wood", _offers.LastId);
        // The offer ends while the bought wood still flies, or a second click would buy it twice.
        _game.Get<ICurrencyController>().SpendToResourcePanel(_game.MakeAmount("Wood", 60), _game.Hero);
        _game.Step(8);
        // The purse still holds 0 wood, which shows that none has landed. The button must
        // therefore have gone because of the wood on its way.
        Assert.Equal((false, 0), (button.Object.IsActiveInScene, _game.Get<ICurrencyController>().GetAmount("Wood")));
        _game.WalkTo(0, -14);
        // Leaving the zone must not report the end a second time, as the offer was already over.
        Assert.Equal(["offered", "over"], events);
    }

    /// <summary>
    /// The hero waits where the castle's zone will appear, so he never walks into it. The help has
    /// to come although he doesn't move after the zone has opened.
    /// </summary>
    [Fact]
    public void AHeroInsideANewZoneIsOfferedHelp()
    {
        _game.Building("BuildingBallista").LevelUp();
        // The camera shows what is new in the town first.
        _game.Wait(8);
        var zone = _game.Building("Castle").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!;
        _game.WalkTo(zone.Transform.Position.X + 1, zone.Transform.Position.Z);
        // The next level of the castle requires this level of the player.
        _game.Building("CharacterLevel").LevelUp(4);
        _game.StepUntil(() => !_game.Loop.Director.IsIdle, "a flight of the camera");
        // The zone stays hidden while the camera is flying, so the hero can't be offered anything
        // yet.
        Assert.False(zone.Object.IsActiveInScene);
        _game.StepUntil(() => _game.Loop.Director.IsIdle, "the camera's return");
        _game.Wait(1);
        Assert.True(((CanvasBuild)zone.CanvasTriggerZone!).Help!.resourcesButton.Object.IsActiveInScene);
    }

    /// <summary>Offers half of every missing amount. It is bound last in each level, so that it replaces the game's own window.</summary>
    private sealed class HalfOffers : IInstaller, IUiPopupNotEnoughRwViewPresenter
    {
        /// <summary>
        /// Null until Open is called, then the currency of the latest offer.
        /// </summary>
        public string? LastId { get; private set; }

        /// <summary>
        /// Works in two stages: the game gets InLevel as a further installer, and that one binds
        /// this same object, so the test can read LastId from the instance that the game calls.
        /// </summary>
        public void Install(Bindings bind) => bind.Single(_ => new InLevel(this));

        /// <summary>
        /// Does nothing, because the tests read only the offered amounts and LastId.
        /// </summary>
        public void ShowPayment(UiPaymentView sign)
        {
        }

        public void Open(List<CurrencyAmount> currencyAmounts, CurrencyAmount offerCurrencyAmount) => LastId = offerCurrencyAmount.Id;

        /// <summary>
        /// Returns one entry for each amount, in the same order, so an empty list stays empty. 60
        /// wood becomes 30.
        /// </summary>
        public List<CurrencyAmount?> GetRewardCurrencies(List<CurrencyAmount> currencyAmounts)
            => [.. currencyAmounts.Select(static amount => (CurrencyAmount?)new CurrencyAmount(amount.Currency, amount.Amount / 2))];

        /// <summary>
        /// Takes the popup as its interface, so that this is the type under which it is handed to
        /// the bindings, not HalfOffers.
        /// </summary>
        private sealed class InLevel(IUiPopupNotEnoughRwViewPresenter popup) : IInstaller
        {
            public void Install(Bindings bind) => bind.Instance(popup);
        }
    }
}
