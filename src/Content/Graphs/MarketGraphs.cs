using Keepshore.Engine.Behaviour;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Tasks;
using Keepshore.Game.Goods.Customers;
using Keepshore.Game.Goods.Workers.Tasks;
using static Keepshore.Engine.Behaviour.Graph;

namespace Keepshore.Content.Graphs;

/// <summary>The daily routine of customers and sellers.</summary>
internal static class MarketGraphs
{
    /// <summary>Time that a customer at a counter waits for the goods that he chose first, in seconds.</summary>
    private const float CounterTimeout = 12;

    /// <summary>Queues at a tent, buys, goes home and begins again.</summary>
    public static Node Buy(CharacterBlackboard customer)
    {
        Variable<Link<SceneObject>> lookedAt = new();
        return WithMovement(customer, lookedAt, Repeat(Sequence(
            new BotTraderSetTradeTent(), new BotPurchase(lookedAt),
            new BotPurchaseMoveToSpawnPoint(), Wait(customer.BotDurationSleep))));
    }

    /// <summary>Takes goods from a counter, pays at a cashier, goes home and begins again. A customer who gets no goods goes home without paying.</summary>
    public static Node BuyAtCounter(CharacterBlackboard customer)
    {
        Variable<Link<SceneObject>> lookedAt = new();
        var hasGoods = If(() => customer.Character.Value.Object.Require<CcCounterTrader>().CurrencyOrders.Count > 0);
        return WithMovement(customer, lookedAt, Repeat(Sequence(
            Selector(
                Sequence(
                    Selector(hasGoods, Sequence(new BotCounterTraderSetCounter(), new BotCounterTraderMoveToCounterBuilding(lookedAt),
                        new BotPurchaseCounter(lookedAt, CounterTimeout))),
                    new BotCounterTraderSetCashier(), new BotPurchaseCashier(lookedAt)),
                // Succeeds at once, so that a customer who got nothing goes home too.
                Wait(0)),
            new BotPurchaseMoveToSpawnPoint(), Wait(customer.BotDurationSleep))));
    }

    /// <summary>Finds a queue without a seller, and serves it from then on.</summary>
    public static Node Sell(CharacterBlackboard seller)
    {
        Variable<Link<SceneObject>> lookedAt = new();
        return WithMovement(seller, lookedAt, Sequence(new BotSellerSetTradeTent(), new BotSellerMoveToSellPoint(lookedAt), new BotSellerPurchaseProcess()));
    }

    private static Node WithMovement(CharacterBlackboard person, Variable<Link<SceneObject>> lookedAt, Node routine)
        => Parallel(WorkerGraphs.MoveLegs(person), new BotRotationToVariableTarget(person.SpeedRotate, lookedAt), routine);
}
