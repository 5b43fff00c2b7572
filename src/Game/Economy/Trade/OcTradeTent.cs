using Keepshore.Engine.Flights;
using Keepshore.Engine.Logging;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Piles;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using R3;

namespace Keepshore.Game.Economy.Trade;

/// <summary>A tent where customers queue for goods and pay for them.</summary>
public sealed class OcTradeTent : CurrencyGroupBuilding, ICharacterFormationProvider
{
    private readonly Subject<Unit> _onPurchaseProcessComplete = new();
    private TradeTentLevelData? _data;
    private Log _log = null!;
    private IMainPlayerProvider _players = null!;

    public Observable<Unit> OnPurchaseProcessComplete => _onPurchaseProcessComplete;

    /// <summary>Where the hero serves.</summary>
    public required TriggerZone TradeTriggerZonePlayerLeader { get; init; }

    /// <summary>Where sellers serve.</summary>
    public required TriggerZone TradeTriggerZonePlayer { get; init; }

    /// <summary>Where customers leave their coins.</summary>
    public required OcCollectionZone CollectionZone { get; init; }

    public required IReadOnlyList<OcTradeTentLevelData> LevelData { get; init; }

    public override IReadOnlyList<TriggerZone> Zones => [.. base.Zones, TradeTriggerZonePlayerLeader, TradeTriggerZonePlayer];

    public int MaximumQueueSize => GetDataByBuildingLevel(Level)?.MaximumQueueSize ?? 0;

    /// <summary>Seconds of a sale, by the fastest who serves now; none while nobody does.</summary>
    public float? ServiceTime
    {
        get
        {
            var data = GetDataByBuildingLevel(Level);
            // Serving costs the hero nothing, so he does it also while nothing is taken from him.
            var (hero, seller) = (_players.PlayerMain?.TriggerZone == TradeTriggerZonePlayerLeader, TradeTriggerZonePlayer.IsActive);
            if (data is null || !hero && !seller)
                return null;
            return MathF.Min(hero ? data.ServiceSpeedPlayer : float.MaxValue, seller ? data.ServiceSpeedBot : float.MaxValue);
        }
    }

    protected override long RoomForCoins => CollectionZone.Stock.Limit - CollectionZone.Stock.Total;

    public void Construct(Log log, IMainPlayerProvider players) => (_log, _players) = (log, players);

    /// <summary>A level that the table has forgotten is as the last one that was asked for.</summary>
    public TradeTentLevelData? GetDataByBuildingLevel(int level)
    {
        if (_data?.BuildingLevel == level)
            return _data;
        if (Config.GetMarketsData().GetDataByLevel(BuildingId, level) is { } data)
            return _data = data;
        _log.Error($"OcTradeTent GetDataByBuildingLevel {BuildingId} TradeTentLevelData error level : {level}");
        return _data;
    }

    /// <summary>All goods of this level and of those below it, each as the highest of them has it.</summary>
    public override IReadOnlyList<TradeTentResourceLevelData> GetResourceLevelDataAvailableByLevel(int level)
        => [.. Config.GetMarketsData().GetDataFromLevelDown(BuildingId, level).SelectMany(static data => data.ResourceLevelData).DistinctBy(static good => good.Currency.Id)];

    /// <summary>Gives goods to a customer and takes his coins, both in this moment. The coins then fly onto the pile.</summary>
    public Flight Sell(CurrencyAmount order, CharacterView customer, float purchaseMult)
    {
        var price = Find(order.Id)?.CurrencyAmount ?? throw new ArgumentException($"{BuildingId} sells no {order.Id}", nameof(order));
        long units = Stock.Take(order.Id, order.Amount);
        customer.DropLootInStackWithVisualClamp(new CurrencyAmount(order.Currency, units), CollectDropPoint.Transform.Position);
        var coins = new CurrencyAmount(price.Currency, (long)Math.Round(units * price.Amount * (double)purchaseMult));
        return CollectionZone.StockZone.Put(coins, customer.GetTargetPoint(), (int)Math.Max(1, units));
    }

    /// <summary>A customer has paid.</summary>
    public void PurchaseProcessComplete() => _onPurchaseProcessComplete.OnNext(Unit.Default);

    protected override TradeTentResourceLevelData ChooseWish() => Goods[0];

    protected override void Init()
    {
        base.Init();
        Entity.AddTradeTent(this);
        foreach (var queue in LevelData)
            queue.UiMarketTradeView.Hide();
    }
}

[Game(43)]
public sealed class TradeTentComponent : DataComponent<OcTradeTent>;
