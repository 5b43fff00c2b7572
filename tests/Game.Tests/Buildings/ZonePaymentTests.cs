/*
 * Drives a ZonePayment directly through Open, Close, Refill, Refund and Confirm, and checks the
 * purse, the saved amounts and the number of completions. The constructor prepares a payment at
 * the mark of the current goal. Tests about other places make a second one, which shares the save
 * entry and the completion counter with the first. Pieces of a payment need time to fly, so the
 * waits between the calls decide what has landed.
 */
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Progression.Missions;
using Keepshore.Playtest.Players;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Buildings;

/// <summary>A payment on its own, without the signs of its zone.</summary>
public sealed class ZonePaymentTests : IDisposable
{
    private readonly GameFixture _game = new(stage: PreparedGame.SecondChapter);
    /// <summary>
    /// Three of the ten logs are already paid, so 7 logs and 4 planks are left. The key must match
    /// the guid given in MakePayment.
    /// </summary>
    private readonly Dictionary<string, Dictionary<string, long>> _saved = new() { ["guid"] = new() { ["Wood"] = 3 } };
    private readonly ZonePayment _payment;
    /// <summary>
    /// Raised by the Complete callback of both payments, so a test can also see that a price was
    /// completed just once.
    /// </summary>
    private int _completed;

    public ZonePaymentTests()
    {
        _game.Arrive();
        _payment = MakePayment(_game.Get<IMissionsController>().PaidMark!);
        _game.Set(("Wood", 20), ("Planks", 0));
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void APaymentContinuesFromTheSave()
    {
        // 10 - 3 logs and 4 - 0 planks.
        Assert.Equal([7, 4], Left());
        _game.Give("Planks", 9);
        _payment.Open();
        _game.StepUntil(() => _completed > 0, "the whole price");
        // Of the 9 planks only the missing 4 are taken, which leaves 5.
        Assert.Equal((5, 1), (_game.GetAmount("Planks"), _completed));
        Assert.Equal((10, 4), (_saved["guid"]["Wood"], _saved["guid"]["Planks"]));
    }

    /// <summary>The player may have got them for something else.</summary>
    [Fact]
    public void APriceThatThePlayerCouldNotPayTakesNothingOfWhatArrives()
    {
        _payment.Open();
        _game.Wait(5);
        // Without planks the price can't be met, so the 20 logs are still there and the payment
        // waits.
        Assert.Equal((20, true), (_game.GetAmount("Wood"), _payment.IsWaiting));
        _game.Give("Planks", 9);
        _payment.Refill();
        _game.Wait(2);
        // Planks that arrive later stay in the purse, even after Refill.
        Assert.Equal((9, 0, true), (_game.GetAmount("Planks"), _completed, _payment.IsWaiting));
        Assert.Equal([7, 4], Left());
    }

    [Fact]
    public void ACancelledPaymentIsRefunded()
    {
        _payment.Open();
        _game.Wait(1.2f);
        _payment.Refund();
        _game.Wait(2);
        // The refund includes the three logs from the earlier save, 20 + 3 = 23, and removes the
        // save entry, so the full price is due again.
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
        // Read right after closing. Without planks the purse must still hold this amount two
        // seconds later. With them the price is completed and 20 - 7 = 13 logs remain.
        long wood = _game.GetAmount("Wood");
        Assert.InRange(wood, 14, 20);
        _game.Wait(2);
        Assert.Equal((completed == 1 ? 13 : wood, completed), (_game.GetAmount("Wood"), _completed));
    }

    /// <summary>The same price at a place that the current goal doesn't lead to.</summary>
    [Fact]
    public void AnotherPriceThanThatOfTheGoalTakesNothingBeforeItCanBePaidWhole()
    {
        var place = new SceneObject("place");
        _game.Loop.Scene.Add(place);
        var payment = MakePayment(place);
        payment.Open();
        _game.Wait(2);
        // Even with enough logs nothing is taken, because the planks are missing.
        Assert.Equal((20, false, true), (_game.GetAmount("Wood"), payment.CanContinue, payment.IsWaiting));
        payment.Close();
        // 3 of 10 logs were paid before, so this is exactly the rest. The goal requires it too.
        _game.Set(("Wood", 7), ("Planks", 4));
        payment.Open();
        _game.Wait(2);
        // Being able to pay the whole rest is not enough at such a place. The payment waits for
        // Confirm.
        Assert.Equal((7, false, true), (_game.GetAmount("Wood"), payment.CanContinue, payment.IsWaiting));
        payment.Confirm();
        Assert.True(payment.CanContinue);
        _game.StepUntil(() => _completed > 0, "the whole price");
        Assert.Equal((0, 0), (_game.GetAmount("Wood"), _game.GetAmount("Planks")));
    }

    /// <summary>Three logs had been paid before. The player may also spend what is missing with a button, while the last pieces are in the air.</summary>
    [Theory]
    [InlineData(.5f, false)]
    [InlineData(1.1f, true)]
    public void AnUnfinishedPaymentComesBackIfTheGoalDoesNotAskForIt(float seconds, bool spendsTheRest)
    {
        var place = new SceneObject("place");
        _game.Loop.Scene.Add(place);
        var payment = MakePayment(place);
        _game.Set(("Wood", 7), ("Planks", 4));
        var spent = 0L;
        // Sums up what is reported as spent. A payment that comes back must not show up here.
        using var spending = _game.Get<ICurrencyController>().OnCurrencySpend.Subscribe(amount => spent += amount.Amount);
        payment.Open();
        payment.Confirm();
        _game.Wait(seconds);
        // The save counts landed pieces on top of the old three. Below ten, the price is still
        // unfinished when the hero leaves.
        long landed = _saved["guid"]["Wood"];
        Assert.InRange(landed, 3, 9);
        payment.Close();
        long wood = _game.GetAmount("Wood");
        if (spendsTheRest)
            _game.Set(("Wood", 0));
        _game.Wait(3);
        // If the purse held 5 logs on closing, 2 were on their way. They return to make 7 again,
        // or 2 if the player has spent the 5 meanwhile.
        Assert.Equal((spendsTheRest ? 7 - wood : 7, 4, 0), (_game.GetAmount("Wood"), _game.GetAmount("Planks"), _completed));
        // The save falls back to the three logs from before, not to zero.
        Assert.Equal((3, 0), (_saved["guid"]["Wood"], spent));
    }

    /// <summary>The first currency lands before the other.</summary>
    [Fact]
    public void APaymentEndsWithoutTheHeroOnceTheRestOfAllCurrenciesIsInTheAir()
    {
        var place = new SceneObject("place");
        _game.Loop.Scene.Add(place);
        var payment = MakePayment(place);
        _game.Set(("Wood", 7), ("Planks", 4));
        payment.Open();
        payment.Confirm();
        // True once the rest of each currency is no more than what is in the air, or is zero where
        // nothing flies.
        _game.StepUntil(() => payment.Accounts.All(static account => account.Remaining <= (account.Incoming?.InAir ?? 0)), "the last pieces to leave");
        payment.Close();
        _game.Wait(3);
        Assert.Equal((1, 0, 0), (_completed, _game.GetAmount("Wood"), _game.GetAmount("Planks")));
    }

    private ZonePayment MakePayment(ISceneItem place)
    {
        // The price is created once and returned by each call of Prices.
        CurrencyAmount[] price = [_game.MakeAmount("Wood", 10), _game.MakeAmount("Planks", 4)];
        return new ZonePayment("guid", place, _game.Get<ZoneServices>())
        {
            Prices = () => price, Saved = () => _saved, Complete = () => _completed++, Changed = () => { },
        };
    }

    private IEnumerable<long> Left() => _payment.GetLeft().Select(static amount => amount.Amount);
}
