using Keepshore.Engine.Flights;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Goods.Piles;

namespace Keepshore.Game.Goods.Trade;

/// <summary>A tent where customers queue for goods and pay for them.</summary>
public sealed class OcTradeTent : CurrencyGroupBuilding, ICharacterFormationProvider
{
    private readonly Subject<Unit> _onPurchaseProcessComplete = new();
    private TradeTentLevelData? _data;

    /// <summary>The level for which <see cref="_data"/> was looked up.</summary>
    private int _level;
    private Log _log = null!;

    public Observable<Unit> OnPurchaseProcessComplete => _onPurchaseProcessComplete;

    /// <summary>Zone where the hero serves.</summary>
    public required TriggerZone TradeTriggerZonePlayerLeader { get; init; }

    /// <summary>Zone where sellers serve.</summary>
    public required TriggerZone TradeTriggerZonePlayer { get; init; }

    /// <summary>Pile for the customers' coins.</summary>
    public required OcCollectionZone CollectionZone { get; init; }

    public required IReadOnlyList<OcTradeTentLevelData> LevelData { get; init; }
    public override IReadOnlyList<TriggerZone> Zones => [.. base.Zones, TradeTriggerZonePlayerLeader, TradeTriggerZonePlayer];
    public int MaximumQueueSize => GetDataByBuildingLevel(Level)?.MaximumQueueSize ?? 0;

    /// <summary>Duration of a sale in seconds, by the seller or else by the hero; null while nobody serves.</summary>
    public float? ServiceTime
    {
        get
        {
            var data = GetDataByBuildingLevel(Level);
            return !NeedsHero ? data?.ServiceSpeedBot : TradeTriggerZonePlayerLeader.IsActive ? data?.ServiceSpeedPlayer : null;
        }
    }

    /// <summary>Whether customers are served only while the hero stands here.</summary>
    public bool NeedsHero => !TradeTriggerZonePlayer.IsActive;
    public override long RoomForCoins => CollectionZone.Stock.Limit - CollectionZone.Stock.Total;

    public void Construct(Log log) => _log = log;

    /// <summary>Returns the data of a level. If the table lacks the level, returns the data that was found last.</summary>
    public TradeTentLevelData? GetDataByBuildingLevel(int level)
    {
        if (_level == level)
            return _data;
        _level = level;
        if (Config.GetMarketsData().GetDataByLevel(BuildingId, level) is { } data)
            _data = data;
        else
            _log.Error($"OcTradeTent GetDataByBuildingLevel {BuildingId} TradeTentLevelData error level : {level}");
        return _data;
    }

    /// <summary>Returns the goods of this level and all lower ones. For a good in several levels, the highest level counts.</summary>
    public override IReadOnlyList<TradeTentResourceLevelData> GetResourceLevelDataAvailableByLevel(int level)
        => [.. Config.GetMarketsData().GetDataFromLevelDown(BuildingId, level).SelectMany(static data => data.ResourceLevelData)
            .DistinctBy(static good => good.Currency.Id)];

    /// <summary>Hands goods to a customer and books his coins at once. The coins then fly onto the pile.</summary>
    public Flight Sell(CurrencyAmount order, CharacterView customer, float purchaseMult)
    {
        var goods = new CurrencyAmount(order.Currency, Stock.Take(order.Id, order.Amount));
        customer.DropLootInStackWithVisualClamp(goods, CollectDropPoint.Transform.Position);
        return CollectionZone.StockZone.Put(GetPrice(goods, purchaseMult), customer.GetTargetPoint(), (int)Math.Max(1, goods.Amount));
    }

    /// <summary>Returns what a customer pays for goods at the current level.</summary>
    public CurrencyAmount GetPrice(CurrencyAmount goods, float purchaseMult)
    {
        var price = Find(goods.Id)?.CurrencyAmount ?? throw new ArgumentException($"{BuildingId} does not sell {goods.Id}", nameof(goods));
        return new CurrencyAmount(price.Currency, (long)Math.Round(goods.Amount * price.Amount * (double)purchaseMult));
    }

    /// <summary>Reports that a customer has paid.</summary>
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
