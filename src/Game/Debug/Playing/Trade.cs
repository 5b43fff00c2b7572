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

    private readonly IBuildingsProvider _buildings = services.Get<IBuildingsProvider>();
    private readonly IMarketOrdersService _orders = services.Get<IMarketOrdersService>();
    private readonly CurrenciesData _worths = services.Get<GameConfig>().GetCurrenciesData();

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
        foreach (var market in FindMarkets())
        {
            if (!IsWorthTheWay(market))
                continue;
            player.StopIn(market.CollectTriggerZone);
            player.Wait(1);
            if (market == tent && HasToServe)
                player.Await(() => tent.CollectionZone.IsFull || tent.CollectionZone.Stock.Total >= coins || tent.Stock.Total == 0);
            return true;
        }
        return GetForOrder() || GetForMarkets();
    }

    /// <summary>Hands over the goods of every order that can be filled.</summary>
    private void FillOrders()
    {
        var view = services.Get<UiTradeOffersView>();
        player.OpenIn(_buildings.GetTradeTent()!.BuildingView.BuildingView.Object.Require<OcMarketOrders>().ActivateTriggerZone, view);
        while (view.claimRewardBtn.IsAvailable)
        {
            player.Press(view.claimRewardBtn.Object);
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
        long brings = market.Goods.Sum(good => Math.Min(market.Stock.Room(good.Currency.Id), Errands.Held(good.Currency.Id)));
        if (market is OcTradeTent && HasToServe)
            return market.Stock.Total + brings >= Load;
        return brings > 0 && (market.Stock.Total == 0 || brings >= Math.Max(Load, market.Goods.Max(static good => good.MaxCapacity) / 2));
    }

    /// <summary>What the easiest order still lacks.</summary>
    private bool GetForOrder()
    {
        var wanted = _orders.ActiveOrders.Where(static order => !order.IsClaim)
            .Select(order => (order.Requires ?? []).Where(line => Errands.Held(line.Id!) < line.Amount).ToList())
            .Where(lines => lines.TrueForAll(line => Errands.Knows(line.Id!)))
            .OrderBy(lines => lines.Sum(line => (line.Amount - Errands.Held(line.Id!)) * WorthOf(line.Id!)));
        return wanted.SelectMany(static lines => lines).Any(line => Errands.Get(line.Id!, line.Amount));
    }

    /// <summary>What sells best.</summary>
    private bool GetForMarkets()
    {
        var wanted = FindMarkets().SelectMany(static market => market.Goods.Select(good => (good.Currency.Id, Room: market.Stock.Room(good.Currency.Id), Load: Math.Max(Load, good.MaxCapacity / 2))))
            .Where(good => good.Room > Errands.Held(good.Id))
            .OrderByDescending(good => (good.Room - Errands.Held(good.Id)) * WorthOf(good.Id));
        return wanted.ToList().Exists(good => Errands.Get(good.Id, Math.Min(good.Room, good.Load)));
    }
}
