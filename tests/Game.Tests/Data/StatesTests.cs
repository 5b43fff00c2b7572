/*
 * Checks the small state objects that stand between the game and its save: offers, purchases and
 * the market board. The constructor starts a game and waits for the arrival, and xUnit makes a new
 * instance for each test, so no state passes from one to another. The tests call the state
 * interfaces and then look at their lists or at the save itself.
 */
using Keepshore.Game.Data.Records;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Monetization.Shop;
using Xunit;

namespace Keepshore.Game.Tests.Data;

public sealed class StatesTests : IDisposable
{
    private readonly GameFixture _game = new();

    public StatesTests() => _game.Arrive();

    [Fact]
    public void OffersAndPurchasesSurviveAChangeOfLevel()
    {
        var offers = _game.Get<IOffersState>();
        // The second A is refused because an offer's id may occur once.
        Assert.Equal([true, true, true, false], new[] { "A", "B", "C", "A" }.Select(id => offers.Add(id, 5)));
        Assert.Equal((true, false), (offers.Remove("A"), offers.Remove("A")));
        Assert.True(offers.AddPurchase("gone", 1) && offers.RemovePurchase("gone"));
        // Adding the same product twice must leave one entry.
        _game.Get<IPurchasesState>().Add("keep");
        _game.Get<IPurchasesState>().Add("keep");

        // The states are fetched again after the journey, so the checks apply to those in use on
        // the new level.
        _game.Sail();
        // The last offer took the place of the removed one.
        Assert.Equal(["C", "B"], _game.Get<IOffersState>().Offers.Select(offer => offer.Id));
        Assert.Empty(_game.Get<IOffersState>().PurchasedOffers);
        Assert.Equal(["keep"], _game.Get<IPurchasesState>().PurchasedProductIds);
    }

    [Fact]
    public void OrdersHaveUniqueIdsAndRewardIndexesAreRemovedOneByOne()
    {
        var board = _game.Get<IMarketOrdersState>();
        board.ClearOrders();
        var first = new OrderFromBoard { Id = 1 };
        board.AddOrder(first);
        board.AddOrder(new OrderFromBoard { Id = 1 });
        Assert.Same(first, Assert.Single(board.Orders));
        // A different object with the same id removes the order, so the id decides and not the
        // reference.
        board.RemoveOrder(new OrderFromBoard { Id = 1 });
        Assert.Empty(board.Orders);

        // The index 5 occurs twice to show that one call removes one of them.
        board.AddRewardIndexes([5, 2, 5, 7]);
        board.RemoveRewardIndex(5);
        // The last index took the place of the removed one.
        Assert.Equal([7, 2, 5], board.RewardIndexes);

        // One day after the start of 1970 is 86400, so the save holds the date in seconds.
        board.TodayUtc = new DateTimeOffset(1970, 1, 2, 0, 0, 0, TimeSpan.Zero);
        Assert.Equal(86400, _game.Save.MarketOrders.todayUtc);
    }

    public void Dispose() => _game.Dispose();
}
