/*
 * Checks how a payment takes goods from the purse, records them in the save, and gives them back.
 * The constructor prepares a price of 10 wood and 4 planks, of which 3 wood are already saved as
 * paid, and a purse with 20 wood and no planks. Each test then opens the payment, lets time pass,
 * and compares the purse, the save and the number of completions.
 */
using Keepshore.Engine.Objects;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data;
using Xunit;

namespace Keepshore.Game.Tests.Construction;

/// <summary>A payment on its own, without a zone and its signs.</summary>
public sealed class ZonePaymentTests : IDisposable
{
    private readonly GameFixture _game = new();
    private readonly SceneObject _place = new("place");
    private readonly Dictionary<string, Dictionary<string, long>> _saved = new() { ["guid"] = new() { ["Wood"] = 3 } };
    private readonly ZonePayment _payment;
    private int _completed;

    public ZonePaymentTests()
    {
        _game.Arrive();
        _game.Loop.Scene.Add(_place);
        CurrencyAmount[] price = [_game.MakeAmount("Wood", 10), _game.MakeAmount("Planks", 4)];
        // The payment reaches the price and the save through functions, so the tests can look at
        // the same dictionary that it writes to.
        _payment = new ZonePayment("guid", _place, _game.Get<ZoneServices>())
        {
            Prices = () => price, Saved = () => _saved, Complete = () => _completed++, Changed = static () => { },
        };
        _game.Set(("Wood", 20), ("Planks", 0));
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void APaymentContinuesFromTheSaveAndAfterARefill()
    {
        Assert.Equal([7, 4], Left());
        _payment.Open();
        _game.Wait(5);
        // The missing 7 wood are paid, 20 - 7 = 13, but without planks the price isn't complete.
        Assert.Equal((13, 0), (_game.GetAmount("Wood"), _completed));
        Assert.Equal([0, 4], Left());
        _game.Give("Planks", 9);
        // The open payment is told about the new planks. It takes 4 of the 9, so 5 remain.
        _payment.Refill("Planks");
        _game.StepUntil(() => _completed > 0, "the whole price");
        Assert.Equal((5, 1), (_game.GetAmount("Planks"), _completed));
        Assert.Equal((10, 4), (_saved["guid"]["Wood"], _saved["guid"]["Planks"]));
    }

    [Fact]
    public void ACancelledPaymentIsRefunded()
    {
        _payment.Open();
        _game.Wait(1.2f);
        _payment.Refund();
        _game.Wait(2);
        // The refund includes the 3 wood from the save: 20 + 3 = 23. The entry in the save is
        // removed too.
        Assert.Equal((23, 0, 0), (_game.GetAmount("Wood"), _completed, _saved.Count));
        Assert.Equal([10, 4], Left());
    }

    /// <summary>The price needs 4 planks too, which are in the purse only in the second case.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(4, 1)]
    public void WhatIsInTheAirWhenTheHeroLeavesFliesBackUnlessItCompletesThePrice(int planks, int completed)
    {
        _game.Set(("Planks", planks));
        _payment.Open();
        // The last pieces have left, but not landed.
        _game.Wait(.9f);
        _payment.Close();
        long wood = _game.GetAmount("Wood");
        // At 13 all the wood would be paid, so at least one piece must still count as the player's
        // at this moment.
        Assert.InRange(wood, 14, 20);
        _game.Wait(2);
        // If the planks complete the price, the purse still falls to 20 - 7 = 13 after the hero
        // has left. Otherwise it keeps the amount that it had right after the close.
        Assert.Equal((completed == 1 ? 13 : wood, completed), (_game.GetAmount("Wood"), _completed));
    }

    private IEnumerable<long> Left() => _payment.GetLeft().Select(static amount => amount.Amount);
}
