/*
 * A trader's visit to a trade tent takes two tasks: the first gets him a place in a queue, the
 * second needs that place and fails without it. At the head of the queue, BotPurchase moves
 * through order, service and payment over many steps, and its fields remember how far it has come.
 * Goods are claimed in the tent's stock until the payment starts, and a bubble shows the order and
 * its progress.
 */
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Flights;
using Keepshore.Game.Characters;
using Keepshore.Game.Goods.Trade;

namespace Keepshore.Game.Goods.Customers;

/// <summary>Waits until a trade tent's queue has room, and takes a place in it.</summary>
public sealed class BotTraderSetTradeTent : Node
{
    /// <summary>
    /// Full queues give Running, not Failed, so the attempt is repeated in the next step.
    /// </summary>
    protected override Progress OnStep() => Object.Require<CcTrader>().SetTradeTent() ? Progress.Done : Progress.Running;
}

/// <summary>Queues at the trade tent, buys and pays.</summary>
public sealed class BotPurchase(Variable<Link<SceneObject>> lookedAt) : QueueTask(lookedAt)
{
    private CustomerOrder? _order;
    private IDisposable? _claim;
    private Flight? _payment;
    private UiMarketTradeView? _bubble;
    private float _time;
    private bool _isBeingServed;

    protected override SceneObject Market => Tent.Object;
    /// <summary>
    /// Works only for a CcTrader who already has a tent, so BotTraderSetTradeTent must have
    /// succeeded before.
    /// </summary>
    private OcTradeTent Tent => ((CcTrader)Customer).TradeTent!;

    /// <summary>
    /// Clears what an earlier purchase left behind; an old payment, for example, would make Serve
    /// skip the order and the service.
    /// </summary>
    protected override void OnEnter()
    {
        base.OnEnter();
        _order = null;
        _claim = null;
        _payment = null;
        _bubble = null;
        _time = 0;
        _isBeingServed = false;
    }

    protected override Progress Serve()
    {
        // Once payment has begun, only its flight counts. Without this early return, the elapsed
        // time would still be enough and Pay would run again.
        if (_payment is not null)
            return _payment.IsRunning ? Progress.Running : Complete();
        // The order matters: service starts only when there is an order and the tent has a service
        // time. While that time is null, the clock stands still but keeps its value.
        if (!TryOrder() || Tent.ServiceTime is not { } seconds || !TryStartService())
            return Progress.Running;
        // With a service time of 2 s and steps of 0.5 s, the bubble shows 0.25, 0.5, 0.75 and 1,
        // and the fourth step pays.
        _time += Owner.Delta;
        _bubble!.SetProgress(_time / seconds);
        if (_time >= seconds)
            Pay();
        return Progress.Running;
    }

    /// <summary>
    /// Also cleans up when the purchase ends early. After Pay, the claim is disposed here a second
    /// time.
    /// </summary>
    protected override void OnStop()
    {
        base.OnStop();
        _claim?.Dispose();
        _bubble?.Hide();
    }

    private bool TryOrder()
    {
        if (_order is not null)
            return true;
        // Null means there is nothing to order yet, and the next step asks again. A chosen order
        // is kept, so the claim and the bubble are made once.
        _order = Tent.ChooseOrder(Character, Customer.PurchaseMult);
        if (_order is null)
            return false;
        _claim = Tent.Stock.Claim(Character, _order.Amount.Id, _order.Amount.Amount);
        _bubble = Tent.GetDataByCharacterFormation(Customer.UsedCharacterFormation!).UiMarketTradeView;
        _bubble.Show(_order.Amount, _order.IsMissing);
        return true;
    }

    private bool TryStartService()
    {
        var (good, units) = (_order!.Amount.Id, _order.Amount.Amount);
        // An order of 3 waits while only 2 are free to serve. Once service has begun, the stock is
        // no longer checked.
        if (_isBeingServed || Tent.Stock.FreeToServe(good) < units)
            return _isBeingServed;
        _claim = Tent.Stock.Claim(Character, good, units, isTaking: true);
        _bubble!.isErrorRoot.IsActive = false;
        Character.ApplyAnimationTrigger(CharacterMotions.Buy);
        return _isBeingServed = true;
    }

    private void Pay()
    {
        _claim!.Dispose();
        _payment = Tent.Sell(_order!.Amount, Character, Customer.PurchaseMult);
        _bubble!.Hide();
    }

    private Progress Complete()
    {
        Tent.PurchaseProcessComplete();
        return Progress.Done;
    }
}
