using Keepshore.Game.Data;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Goods.Trade;
using Keepshore.Game.Services.Utilities;

namespace Keepshore.Game.Goods.Customers;

/// <summary>A customer who takes goods from a counter and pays for them at a cashier.</summary>
public sealed class CcCounterTrader : Customer
{
    private readonly List<CurrencyAmount> _currencyOrders = [];
    private IReadOnlyList<OcCounter> _counters = [];
    private IReadOnlyList<OcCashier> _cashiers = [];
    private Random _random = null!;

    /// <summary>The counter where he buys.</summary>
    public OcCounter? CounterBuilding { get; private set; }

    /// <summary>The cashier where he pays.</summary>
    public OcCashier? Cashier { get; private set; }

    /// <summary>Whether another counter is open.</summary>
    public bool HasOtherCounters
    {
        get
        {
            for (int i = 0; i < _counters.Count; i++)
            {
                if (_counters[i] != CounterBuilding && _counters[i].IsOpen)
                    return true;
            }
            return false;
        }
    }

    /// <summary>The goods that he carries and hasn't paid for.</summary>
    public IReadOnlyList<CurrencyAmount> CurrencyOrders => _currencyOrders;

    /// <summary>The sign over his head.</summary>
    public required UiMarketTradeView UiMarketTradeView { get; init; }

    public void Construct(Random random) => _random = random;

    public void SetData(SceneObject spawnPoint, IReadOnlyList<OcCounter> counters, IReadOnlyList<OcCashier> cashiers)
        => (SpawnPointTransform, _counters, _cashiers) = (spawnPoint, counters, cashiers);

    /// <summary>Chooses a random open counter, if possible one with goods; returns false when none is open.</summary>
    public bool SetCounterBuilding()
        => (CounterBuilding = Choose(static counter => counter.IsOpen && counter.Stock.Total > 0) ?? Choose(static counter => counter.IsOpen)) is not null;

    /// <summary>Chooses a cashier and queues there; returns false when all queues are full.</summary>
    public bool SetCashier() => (Cashier = Join(_cashiers, Cashier)) is not null;

    /// <summary>Takes goods from the counter. They still belong to the counter, which gets them back if he is removed before he has paid.</summary>
    public void Take(CurrencyAmount order)
    {
        CounterBuilding!.Lend(order);
        _currencyOrders.Add(order);
        Character.DropLootInStackWithVisualClamp(order.Copy(), CounterBuilding.CollectDropPoint.Transform.Position);
    }

    /// <summary>Marks the first of his unpaid orders as paid. All goods on his back vanish.</summary>
    public void Settle()
    {
        CounterBuilding!.Unpaid.Take(_currencyOrders[0].Id, _currencyOrders[0].Amount);
        _currencyOrders.RemoveAt(0);
        Character.ClearLootFromStack();
    }

    public override void Leave()
    {
        base.Leave();
        LeaveCounter();
    }

    /// <summary>Frees his place at the counter for others.</summary>
    public void LeaveCounter() => CounterBuilding?.BotsPoints.FreeItem(Character);

    protected override void Init()
    {
        base.Init();
        Entity.AddCharacterCounterTrader(this);
        UiMarketTradeView.Hide();
        Disposable.Create(GiveBack).TiedTo(this);
    }

    /// <summary>Returns a random counter; all that suit are equally likely.</summary>
    private OcCounter? Choose(Func<OcCounter, bool> suits)
    {
        var (chosen, count) = (default(OcCounter), 0);
        for (int i = 0; i < _counters.Count; i++)
        {
            if (suits(_counters[i]) && _random.TakesNext(ref count))
                chosen = _counters[i];
        }
        return chosen;
    }

    private void GiveBack()
    {
        foreach (var order in _currencyOrders)
            CounterBuilding!.TakeBack(order);
        _currencyOrders.Clear();
    }
}

[Game(51)]
public sealed class CharacterCounterTraderComponent : DataComponent<CcCounterTrader>;
