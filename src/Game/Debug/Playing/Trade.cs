using Keepshore.Engine.Composition;
using Keepshore.Engine.Scripts;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Orders;
using Keepshore.Game.Economy.Trade;

namespace Keepshore.Game.Debug.Playing;

/// <summary>Makes coins of goods: he fills orders, and brings the tent and the counter what they sell.</summary>
internal sealed class Trade(ScriptedPlayer player, IServices services)
{
    /// <summary>For less he does not go to the tent.</summary>
    private const int Load = 20;

    /// <summary>What he expects of a good that he has not tried yet.</summary>
    private static readonly (double Units, double Seconds) Hope = (20, 10);

    private readonly IBuildingsProvider _buildings = services.Get<IBuildingsProvider>();
    private readonly IMarketOrdersService _orders = services.Get<IMarketOrdersService>();
    private readonly Dictionary<string, (double Units, double Seconds)> _experience = [];
    private readonly CurrenciesData _worths = services.Get<GameConfig>().GetCurrenciesData();
    private OrderFromBoard? _order;

    /// <summary>Orders that he cannot fill make way for others as long as that is free.</summary>
    public bool DeclinesOrders { get; init; }

    /// <summary>How he gets what he sells.</summary>
    public Errands Errands { get; } = new(player, services);

    private OcTradeTent? Tent => _buildings.GetTradeTent()?.TradeTent.Data is { Level: > 0 } tent ? tent : null;

    /// <summary>Nobody else serves the customers.</summary>
    private bool HasToServe => Tent is { TradeTriggerZonePlayer.IsActive: false };

    public long WorthOf(CurrencyAmount amount) => WorthOf(amount.Id) * amount.Amount;

    /// <returns>False when there is nothing to do but to wait.</returns>
    public bool Earn(long coins)
    {
        if (Tent is not { } tent)
            return Errands.Get("Wood", Load);
        if (_orders.HasResourcesOrders())
        {
            FillOrders();
            return true;
        }
        if (GetForOrder())
            return true;
        foreach (var market in FindMarkets())
        {
            if (!IsWorthTheWay(market))
                continue;
            Errands.Deed = "sells";
            player.StopIn(market.CollectTriggerZone);
            player.Wait(1);
            if (market == tent && HasToServe)
                player.Await(() => tent.CollectionZone.IsFull || tent.CollectionZone.Stock.Total >= coins || tent.Stock.Total == 0);
            return true;
        }
        if (_order is null)
            ChooseOrder();
        return GetForOrder() || GetForMarkets();
    }

    /// <summary>Hands over the goods of every order that can be filled.</summary>
    private void FillOrders()
    {
        Errands.Deed = "fills orders";
        var view = services.Get<UiTradeOffersView>();
        player.OpenIn(_buildings.GetTradeTent()!.BuildingView.BuildingView.Object.Require<OcMarketOrders>().ActivateTriggerZone, view);
        while (view.claimRewardBtn.IsAvailable)
        {
            player.Press(view.claimRewardBtn.Object);
            player.Wait(1);
        }
        while (DeclinesOrders && view.removeOrderBtn.IsAvailable)
        {
            player.Press(view.removeOrderBtn.Object);
            player.Wait(1);
        }
    }

    private long WorthOf(string good) => _worths.GetDataById(good)?.BasePrice ?? 1;

    private IEnumerable<CurrencyGroupBuilding> FindMarkets()
    {
        foreach (var entity in _buildings.GetAllBuildings())
        {
            if (entity.BuildingView.BuildingView.Level == 0)
                continue;
            if (entity.HasTradeTent)
                yield return entity.TradeTent.Data;
            if (entity.HasCounter)
                yield return entity.Counter.Data;
        }
    }

    private bool IsWorthTheWay(CurrencyGroupBuilding market)
    {
        if (_order?.Requires?.Any(line => market.Stock.Room(line.Id!) > 0 && Errands.Held(line.Id!) > 0) == true)
            return false;
        long brings = market.Goods.Sum(good => Math.Min(market.Stock.Room(good.Currency.Id), Errands.Held(good.Currency.Id)));
        if (market is OcTradeTent && HasToServe)
            return market.Stock.Total + brings >= Load;
        return brings >= (market.Stock.Total == 0 ? Load : Math.Max(Load, market.Goods.Max(static good => good.MaxCapacity) / 2));
    }

    /// <summary>The one that pays best for his time.</summary>
    private void ChooseOrder()
        => _order = _orders.ActiveOrders.Where(order => !order.IsClaim && MissingFor(order).All(line => Errands.Knows(line.Id!)))
            .MaxBy(order => order.Rewards!.Sum(reward => WorthOf(reward.Id!) * _orders.GetMultAmount(reward)) / MissingFor(order).Sum(line => (line.Amount - Errands.Held(line.Id!)) / PaceOf(line.Id!)));

    /// <summary>What he collects for an order he does not sell before.</summary>
    private bool GetForOrder()
    {
        if (_order is { IsClaim: true } || _order is not null && !_orders.ActiveOrders.Contains(_order))
            _order = null;
        return _order is not null && MissingFor(_order).Exists(line => Get(line.Id!, line.Amount));
    }

    private List<OrderCurrencyVo> MissingFor(OrderFromBoard order) => [.. (order.Requires ?? []).Where(line => Errands.Held(line.Id!) < line.Amount)];

    /// <summary>What sells best for his time.</summary>
    private bool GetForMarkets()
    {
        var wanted = FindMarkets().SelectMany(static market => market.Goods.Select(good => (good.Currency.Id, Room: market.Stock.Room(good.Currency.Id), Load: Math.Max(Load, good.MaxCapacity / 2))))
            .Where(good => good.Room > Errands.Held(good.Id))
            .OrderByDescending(good => WorthOf(good.Id) * PaceOf(good.Id));
        return wanted.ToList().Exists(good => Get(good.Id, Math.Min(good.Room, good.Load)));
    }

    /// <summary>Units of a good that he gets in a second.</summary>
    private double PaceOf(string good) => _experience.GetValueOrDefault(good, Hope) is var (units, seconds) ? units / seconds : 0;

    private bool Get(string good, long amount)
    {
        // What was long ago counts little.
        const double Memory = .9;
        var (start, held) = (player.Loop.Clock.Realtime, Errands.Held(good));
        if (!Errands.Get(good, amount))
            return false;
        var (units, seconds) = _experience.GetValueOrDefault(good, Hope);
        _experience[good] = (units * Memory + Math.Max(0, Errands.Held(good) - held), seconds * Memory + player.Loop.Clock.Realtime - start);
        return true;
    }
}
