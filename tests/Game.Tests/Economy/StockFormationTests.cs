/*
 * Checks how formations hand out their places, once for pieces of goods in a pile and once for
 * customers in a queue. The children of a formation's scene object serve as its places, in their
 * order. Pieces arrive through Put, which looks up the next free place itself, while customers ask
 * for one with Join. Both tests also destroy a holder, whose place must become free without a call
 * to the formation.
 */
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Buffs;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Loot;
using Keepshore.Game.Economy.Piles;
using Xunit;

namespace Keepshore.Game.Tests.Economy;

public sealed class StockFormationTests
{
    private static readonly CurrencyData Wood = new() { Id = "Wood" }, Stone = new() { Id = "Stone" };

    private readonly Scene _scene = new(new());
    private readonly StockFormation _pile = new();

    public StockFormationTests()
    {
        var pile = new SceneObject("pile", _pile);
        for (int i = 0; i < 3; i++)
            pile.Add(new SceneObject($"{i}"));
        _scene.Add(pile);
    }

    [Fact]
    public void PiecesTakeAndFreeTheirPlaces()
    {
        var (first, stone, last) = (Put(Wood, 2), Put(Stone, 3), Put(Wood, 4));
        Assert.Null(_pile.GetFreeItem());
        Assert.Equal(_pile.Items[0], _pile.GetFirstItem("Wood"));
        Assert.Equal(_pile.Items[2], _pile.GetLastUsedItem("Wood"));
        var hidden = Put(Wood, 5);
        // Four pieces share three places, so the count is 3 - 4 = -1. The sum includes the piece
        // without a place: 2 + 3 + 4 + 5 = 14.
        Assert.Equal((-1, 14), (_pile.GetFreeItemsCount(), _pile.GetSumCurrencyAmountsFromLootAnimations()));

        // Removing a piece leaves a gap at the front. ReapplyItems then moves the others up in
        // their order, which gives the hidden piece the third place.
        _pile.Remove(first);
        Assert.Equal(_pile.Items[0], _pile.GetFreeItem());
        _pile.ReapplyItems();
        Assert.Equal([stone, last, hidden], _pile.Items.Select(static item => item.LootAnimation));
        Assert.Equal(_pile.Items[2].Indicator, hidden.Object.Parent);

        stone.Object.Destroy();
        Assert.Equal(_pile.Items[0], _pile.GetFreeItem());
    }

    [Fact]
    public void CustomersStandInAQueueUntilTheyLeaveOrVanish()
    {
        var queue = new CharacterFormation();
        var places = new SceneObject("queue", queue);
        places.Add(new SceneObject("front"));
        places.Add(new SceneObject("back"));
        _scene.Add(places);
        var (first, second, third) = (Customer(), Customer(), Customer());
        // The second argument limits how many places may be used, counted from the front. Nine
        // doesn't help the third customer, as the queue has just two.
        Assert.Equal(queue.Items[0], queue.Join(first, 1));
        Assert.Null(queue.Join(second, 1));
        Assert.Equal(queue.Items[1], queue.Join(second, 2));
        Assert.Null(queue.Join(third, 9));
        // The second customer keeps his place when he asks again, although the one before him is
        // free now.
        queue.FreeItem(first);
        Assert.Equal(queue.Items[1], queue.Join(second, 2));
        second.Object.Destroy();
        Assert.Empty(queue.Characters);
        Assert.Equal(queue.Items[0], queue.Join(third, 2));

        CharacterView Customer()
        {
            var customer = new CharacterView();
            _scene.Add(new SceneObject("customer", customer));
            return customer;
        }
    }

    /// <summary>
    /// Once the pile is full, GetFreeItem returns null, and Add accepts the piece without a place.
    /// </summary>
    private LootAnimation Put(CurrencyData currency, long amount)
    {
        var piece = new LootAnimation { currencyAmount = new CurrencyAmount(currency, amount) };
        _scene.Add(new SceneObject("piece", piece));
        _pile.Add(piece, _pile.GetFreeItem());
        return piece;
    }
}
