using Keepshore.Engine.Composition;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Goods.Trade;
using Keepshore.Playtest.Harness;

namespace Keepshore.Playtest.Players;

/// <summary>Earns coins: fills orders, and brings goods to the tent and the counter.</summary>
internal sealed class Trade(ScriptedPlayer player, IServices services)
{
    /// <summary>Minimum amount of goods for which the player goes to sell.</summary>
    private const int MinLoad = 20;

    /// <summary>Speed that is assumed before the first attempt to get a good.</summary>
    private static readonly (double Units, double Seconds) AssumedPace = (20, 10);

    private readonly IBuildingsProvider _buildings = services.Get<IBuildingsProvider>();
    private readonly IMarketOrdersService _orders = services.Get<IMarketOrdersService>();
    private readonly Dictionary<string, (double Units, double Seconds)> _paces = [];
    private readonly CurrenciesData _currencies = services.Get<GameConfig>().GetCurrenciesData();
    private OrderFromBoard? _order;

    /// <summary>Whether the player skips orders that can't be filled, while that is free.</summary>
    public bool SkipsOrders { get; init; }

    /// <summary>What the player still needs for a purchase whose coins he has. He neither sells these goods nor fills orders with them.</summary>
    public IReadOnlyList<CurrencyAmount> Saved { get; set; } = [];

    public Errands Errands { get; } = new(player, services);
    private OcTradeTent? Tent => _buildings.GetTradeTent()?.TradeTent.Data is { Level: > 0 } tent ? tent : null;

    /// <summary>The mark in front of the board of orders, which stands beside the tent.</summary>
    private TriggerZone Board => _buildings.GetTradeTent()!.Building.Object.Require<OcMarketOrders>().ActivateTriggerZone;

    /// <summary>Whether the player has to serve the customers, because no seller does.</summary>
    private bool HasToServe => Tent is { NeedsHero: true };

    public long WorthOf(CurrencyAmount amount) => WorthOf(amount.Id) * amount.Amount;

    /// <summary>Does one thing that helps to earn coins, such as selling or getting goods.</summary>
    /// <param name="coins">Number of coins that the player still needs.</param>
    /// <returns>False when the player can only wait.</returns>
    public bool Earn(long coins)
    {
        // Without the tent nothing can be sold, and the tent costs wood.
        if (Tent is not { } tent)
            return Errands.Get("Wood", MinLoad);
        if (FillOrders() || GetForOrder())
            return true;
        foreach (var stall in FindStalls())
        {
            if (!IsWorthTheTrip(stall))
                continue;
            bool mustServe = stall == tent && HasToServe;
            Errands.Activity = new(mustServe ? ActivityKind.Serves : ActivityKind.Sells);
            player.StopIn(stall.CollectTriggerZone);
            player.Wait(1);
            if (mustServe)
                player.WaitUntilOrTimeout(() => tent.CollectionZone.IsFull || tent.CollectionZone.Stock.Total >= coins || tent.Stock.Total == 0);
            return true;
        }
        if (_order is null)
            ChooseOrder();
        return GetForOrder() || GetForStalls();
    }

    /// <summary>Fills every order for which the goods are there, and may skip others.</summary>
    /// <returns>False when no order can be filled, or one would take what he saves.</returns>
    private bool FillOrders()
    {
        var ready = _orders.ActiveOrders.Where(order => !order.IsClaim && _orders.HasResources(order)).ToList();
        if (ready.Count == 0 || ready.Exists(TakesSaved))
            return false;
        Errands.Activity = new(ActivityKind.FillsOrders);
        var view = services.Get<UiTradeOffersView>();
        player.OpenIn(Board, view);
        while (view.claimRewardBtn.IsAvailable)
        {
            player.Press(view.claimRewardBtn.Object);
            player.Wait(1);
        }
        while (SkipsOrders && view.removeOrderBtn.IsAvailable)
        {
            player.Press(view.removeOrderBtn.Object);
            player.Wait(1);
        }
        return true;
    }

    private long WorthOf(string good) => _currencies.GetDataById(good)?.BasePrice ?? 1;

    private IEnumerable<CurrencyGroupBuilding> FindStalls()
    {
        foreach (var entity in _buildings.GetAllBuildings())
        {
            if (entity.Building.Level == 0)
                continue;
            if (entity.HasTradeTent)
                yield return entity.TradeTent.Data;
            if (entity is { HasCounter: true, Counter.Data.IsOpen: true } && _buildings.GetCashier() is { Building.Level: > 0 })
                yield return entity.Counter.Data;
        }
    }

    private bool IsWorthTheTrip(CurrencyGroupBuilding stall)
    {
        // A stall would also take the goods that he saves for the chosen order or for a purchase.
        if (_order?.Requires?.Any(line => WouldTake(line.Id!)) == true || Saved.Any(price => WouldTake(price.Id)))
            return false;
        long held = stall.Goods.Sum(good => Errands.Held(good.Currency.Id));
        // While he serves, the tent goes on taking goods.
        if (stall is OcTradeTent && HasToServe)
            return stall.Stock.Total + held >= MinLoad;
        return held >= MinLoad && stall.Goods.Sum(good => Math.Min(stall.Stock.Room(good.Currency.Id), Errands.Held(good.Currency.Id)))
            >= stall.Goods.Max(static good => good.MaxCapacity);

        bool WouldTake(string good) => stall.Stock.Room(good) > 0 && Errands.Held(good) > 0;
    }

    /// <summary>Chooses the order with the highest reward per second of work.</summary>
    private void ChooseOrder()
        => _order = _orders.ActiveOrders.Where(order => !order.IsClaim && !TakesSaved(order) && MissingFor(order).All(line => Errands.CanGet(line.Id!)))
            .MaxBy(order => order.Rewards!.Sum(reward => WorthOf(reward.Id!) * _orders.GetMultAmount(reward)) / MissingFor(order)
                .Sum(line => (line.Amount - Errands.Held(line.Id!)) / PaceOf(line.Id!)));

    /// <summary>Gets goods for the chosen order.</summary>
    private bool GetForOrder()
    {
        if (_order is { IsClaim: true } || _order is not null && (!_orders.ActiveOrders.Contains(_order) || TakesSaved(_order)))
            _order = null;
        return _order is not null && MissingFor(_order).Exists(line => Get(line.Id!, line.Amount));
    }

    private bool TakesSaved(OrderFromBoard order) => order.Requires?.Any(line => Saved.Any(saved => saved.Id == line.Id)) == true;

    private List<OrderCurrencyVo> MissingFor(OrderFromBoard order) => [.. order.Requires.Where(line => Errands.Held(line.Id!) < line.Amount)];

    /// <summary>Gets the goods with the highest price per second of work: twice as many as fit, since the board asks for the same ones.</summary>
    private bool GetForStalls()
    {
        var wanted = FindStalls().SelectMany(static stall => stall.Goods)
            .Select(static good => (good.Currency.Id, Load: Math.Max(MinLoad, 2 * good.MaxCapacity)))
            .Where(good => good.Load > Errands.Held(good.Id))
            .OrderByDescending(good => WorthOf(good.Id) * PaceOf(good.Id));
        return wanted.ToList().Exists(good => Get(good.Id, good.Load));
    }

    /// <summary>Returns the speed of getting a good, in units per second: the measured one, or the assumed one before the first attempt.</summary>
    private double PaceOf(string good) => _paces.GetValueOrDefault(good, AssumedPace) is var (units, seconds) ? units / seconds : 0;

    private bool Get(string good, long amount)
    {
        // Weight of earlier measurements.
        const double Memory = .9;
        var (start, held) = (player.Loop.Clock.Realtime, Errands.Held(good));
        if (!Errands.Get(good, amount))
            return false;
        var (units, seconds) = _paces.GetValueOrDefault(good, AssumedPace);
        _paces[good] = (units * Memory + Math.Max(0, Errands.Held(good) - held), seconds * Memory + player.Loop.Clock.Realtime - start);
        return true;
    }
}
