using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Tasks;
using Keepshore.Game.Characters.Workers;
using Keepshore.Game.Characters.Workers.Tasks;
using static Keepshore.Engine.Behaviour.Graph;

namespace Keepshore.Content.Graphs;

/// <summary>How those who buy and sell spend their day.</summary>
internal static class MarketGraphs
{
    /// <summary>Seconds for which a customer waits at a counter for what he wants.</summary>
    private const float Patience = 12;

    /// <summary>Queues at the tent, buys, pays and goes home, again and again.</summary>
    public static Node Buy(CharacterBlackboard customer)
    {
        Variable<Link<SceneObject>> seen = new();
        return Live(customer, seen, Repeat(Sequence(
            new BotTraderSetTradeTent(), new BotPurchase(seen),
            new BotPurchaseMoveToSpawnPoint(), Wait(customer.BotDurationSleep))));
    }

    /// <summary>Takes goods from a counter, pays at a cashier and goes home. Who gets nothing goes home at once.</summary>
    public static Node BuyAtCounter(CharacterBlackboard customer)
    {
        Variable<Link<SceneObject>> seen = new();
        var hasGoods = If(() => customer.Character.Value.Object.Require<CcCounterTrader>().CurrencyOrders.Count > 0);
        return Live(customer, seen, Repeat(Sequence(
            Selector(
                Sequence(
                    Selector(hasGoods, Sequence(new BotCounterTraderSetCounter(), new BotCounterTraderMoveToCounterBuilding(seen), new BotPurchaseCounter(seen, Patience))),
                    new BotCounterTraderSetCashier(), new BotPurchaseCashier(seen)),
                Wait(0)),
            new BotPurchaseMoveToSpawnPoint(), Wait(customer.BotDurationSleep))));
    }

    /// <summary>Finds a queue that nobody serves, and serves it for good.</summary>
    public static Node Sell(CharacterBlackboard seller)
    {
        Variable<Link<SceneObject>> seen = new();
        return Live(seller, seen, Sequence(new BotSellerSetTradeTent(), new BotSellerMoveToSellPoint(seen), new BotSellerPurchaseProcess()));
    }

    private static Node Live(CharacterBlackboard person, Variable<Link<SceneObject>> seen, Node day)
        => Parallel(WorkerGraphs.MoveLegs(person), new BotRotationToVariableTarget(person.SpeedRotate, seen), day);
}
