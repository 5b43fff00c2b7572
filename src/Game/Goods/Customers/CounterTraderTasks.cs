/*
 * Takes a counter customer through his visit: choosing a counter, walking there, taking goods,
 * joining a cashier's queue and paying. The tasks hand their results on through CcCounterTrader,
 * which holds the counter, the cashier and the unpaid orders. The order matters, because later
 * tasks use CounterBuilding and Cashier without a null check.
 */
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Flights;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Tasks;
using Keepshore.Game.Data;
using Keepshore.Game.Goods.Trade;

namespace Keepshore.Game.Goods.Customers;

/// <summary>Waits until a counter is open, and chooses one.</summary>
public sealed class BotCounterTraderSetCounter : Node
{
    protected override Progress OnStep() => Object.Require<CcCounterTrader>().SetCounterBuilding() ? Progress.Done : Progress.Running;
}

/// <summary>Walks to a free place at the counter, or to an occupied one when all are taken.</summary>
public sealed class BotCounterTraderMoveToCounterBuilding(Variable<Link<SceneObject>> lookedAt) : WalkToTask(near: .5f)
{
    private SceneObject _place = null!;

    protected override Vector3? Goal => _place.Transform.Position;

    protected override void OnEnter()
    {
        base.OnEnter();
        var (points, random) = (Object.Require<CcCounterTrader>().CounterBuilding!.BotsPoints, Character.Services.Random);
        // When no place is free, he only walks to a random occupied one and doesn't join it. The
        // counter needs at least one point for this.
        _place = (points.JoinAnywhere(Character, random) ?? points.Items[random.Next(points.Items.Count)]).Indicator;
    }

    protected override void OnStop()
    {
        base.OnStop();
        // He looks at the counter from the end of the walk until BotPurchaseCounter stops and
        // clears the variable.
        lookedAt.Value = Object.Require<CcCounterTrader>().CounterBuilding!.Object;
    }
}

/// <summary>
/// Takes goods from the counter when no other customer does. If they are missing for too long, the customer chooses once more, and fails unless that
/// choice is available at once.
/// </summary>
/// <param name="maxPurchaseDuration">Seconds that he waits for his first choice.</param>
public sealed class BotPurchaseCounter(Variable<Link<SceneObject>> lookedAt, Variable<float> maxPurchaseDuration) : CharacterTask
{
    private CcCounterTrader _trader = null!;
    private CustomerOrder? _order;
    /// <summary>
    /// Held from the start of the service until the goods are taken or the task stops.
    /// </summary>
    private IDisposable? _claim;
    private float _time;
    private float _waited;
    private bool _hasChosenAgain;

    private OcCounter Counter => _trader.CounterBuilding!;

    protected override void OnSetUp()
    {
        base.OnSetUp();
        _trader = Object.Require<CcCounterTrader>();
    }

    protected override void OnEnter()
    {
        _order = null;
        _claim = null;
        _time = 0;
        _waited = 0;
        _hasChosenAgain = false;
    }

    protected override Progress OnStep()
    {
        // One step can pass all three stages: asking, claiming and counting the first delta.
        if (_order is null && !TryAsk())
            return Progress.Running;
        if (_claim is null && !TryStartService())
            return Wait();
        _time += Owner.Delta;
        _trader.UiMarketTradeView.SetProgress(_time / Counter.ServiceTime);
        if (_time < Counter.ServiceTime)
            return Progress.Running;
        // OnStop disposes the claim once more, so it must bear a second call.
        _claim!.Dispose();
        _trader.Take(_order!.Amount);
        return Progress.Done;
    }

    protected override void OnStop()
    {
        // If the task is stopped during the service, this releases the claim although nothing was
        // taken.
        _claim?.Dispose();
        _trader.UiMarketTradeView.Hide();
        lookedAt.Value = default;
    }

    private bool TryAsk()
    {
        if (Counter.ChooseOrder(Character, _trader.PurchaseMult) is not { } order)
            return false;
        _order = order;
        _trader.UiMarketTradeView.Show(order.Amount, order.IsMissing);
        return true;
    }

    private bool TryStartService()
    {
        var (stock, good, units) = (Counter.Stock, _order!.Amount.Id, _order.Amount.Amount);
        // He takes an order whole or not at all: with 2 units in stock, an order for 3 keeps
        // waiting.
        if (stock.IsBeingTaken || stock[good] < units)
            return false;
        _claim = stock.Claim(Character, good, units, isTaking: true);
        _trader.UiMarketTradeView.isErrorRoot.IsActive = false;
        Character.ApplyAnimationTrigger(CharacterMotions.Buy);
        return true;
    }

    /// <summary>The time is not counted while another customer is served, or while this counter is empty and no other is open.</summary>
    private Progress Wait()
    {
        if (Counter.Stock.IsBeingTaken || Counter.Stock.Total == 0 && !_trader.HasOtherCounters)
            return Progress.Running;
        _waited += Owner.Delta;
        if (_waited < maxPurchaseDuration.Value)
            return Progress.Running;
        // The waited time isn't reset after the second choice. With a limit of 10, he chooses
        // again at 10, and the next step that gets past the checks above fails the task.
        if (_hasChosenAgain)
            return Progress.Failed;
        _hasChosenAgain = true;
        // If no order is offered now, the old one stays and is tried once more.
        TryAsk();
        return Progress.Running;
    }
}

/// <summary>Waits until a cashier's queue has room, and takes a place in it.</summary>
public sealed class BotCounterTraderSetCashier : Node
{
    protected override Progress OnStep() => Object.Require<CcCounterTrader>().SetCashier() ? Progress.Done : Progress.Running;
}

/// <summary>Queues at the cashier and pays for everything that the customer carries.</summary>
public sealed class BotPurchaseCashier(Variable<Link<SceneObject>> lookedAt) : QueueTask(lookedAt)
{
    private CcCounterTrader _trader = null!;
    private UiMarketTradeView? _bubble;
    private CurrencyAmount? _price;
    /// <summary>
    /// Null until he pays, then the flight of the money. Once that has ended, Serve completes the
    /// purchase and clears it for the next order.
    /// </summary>
    private Flight? _payment;
    private float _time;

    protected override SceneObject Market => Cashier.Object;
    private OcCashier Cashier => _trader.Cashier!;

    protected override void OnSetUp()
    {
        base.OnSetUp();
        // The task works only on a CcCounterTrader; the cast throws for another kind of customer.
        _trader = (CcCounterTrader)Customer;
    }

    protected override void OnEnter()
    {
        base.OnEnter();
        // This frees only his place. CounterBuilding stays set, because Settle and the return of
        // unpaid goods still need it.
        _trader.LeaveCounter();
        _price = null;
        _payment = null;
        _bubble = null;
    }

    protected override Progress Serve()
    {
        if (_payment is { IsRunning: true })
            return Progress.Running;
        // Comes before the check for further orders, so that the last purchase is completed too
        // before the task is done.
        if (_payment is not null)
            Complete();
        if (_trader.CurrencyOrders is not [var order, ..])
            return Progress.Done;
        // Begin runs once for each order, because the price stays set until Complete clears it.
        _price ??= Begin(order);
        _time += Owner.Delta;
        _bubble!.SetProgress(_time / Cashier.ServiceTime);
        // While the collection zone is full, the time runs on, and he pays in the first step that
        // finds room.
        if (_time >= Cashier.ServiceTime && !Cashier.CollectionZone.IsFull)
            Pay(_price);
        return Progress.Running;
    }

    protected override void OnStop()
    {
        base.OnStop();
        // Null when he stops before his first order has begun.
        _bubble?.Hide();
    }

    private CurrencyAmount Begin(CurrencyAmount order)
    {
        var price = Cashier.GetPrice(order, _trader.PurchaseMult);
        _time = 0;
        _bubble = Cashier.GetDataByCharacterFormation(_trader.UsedCharacterFormation!).UiMarketTradeView;
        _bubble.Show(price);
        Character.ApplyAnimationTrigger(CharacterMotions.Buy);
        return price;
    }

    private void Pay(CurrencyAmount price)
    {
        // The order leaves the list before the money has arrived, so its goods aren't given back
        // if he is removed meanwhile. The running flight keeps Serve from beginning the next
        // order.
        _trader.Settle();
        _payment = Cashier.Receive(price, Character);
        _bubble!.Hide();
    }

    private void Complete()
    {
        (_price, _payment) = (null, null);
        Cashier.PurchaseProcessComplete();
    }
}
