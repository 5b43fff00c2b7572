using Keepshore.Engine.Flights;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Goods.Piles;

namespace Keepshore.Game.Goods.Trade;

/// <summary>The place where customers of the counters pay.</summary>
public sealed class OcCashier : Role<OcCashier, CashierComponent>, ICharacterFormationProvider
{
    private readonly Subject<Unit> _onPurchaseProcessComplete = new();
    private GameConfig _config = null!;

    public Observable<Unit> OnPurchaseProcessComplete => _onPurchaseProcessComplete;

    /// <summary>Pile for the customers' coins.</summary>
    public required OcCollectionZone CollectionZone { get; init; }

    public required IReadOnlyList<OcTradeTentLevelData> LevelData { get; init; }
    public int MaximumQueueSize => Data.MaximumQueueSize;

    /// <summary>Duration of a payment, in seconds.</summary>
    public float ServiceTime => Data.ServiceSpeedBot;

    private CashierLevelData Data
        => Entity.Building is { Level: > 0 } building ? _config.GetMarketsData().GetCashierLevelData(building.BuildingData.Id, building.Level) : default;

    public void Construct(GameConfig config) => _config = config;

    /// <summary>Returns the price of goods from a counter. Unlike at the trade tent, the multiplier is rounded down.</summary>
    public CurrencyAmount GetPrice(CurrencyAmount goods, float purchaseMult)
    {
        // This setting of the adverts also names the currency in which customers pay.
        var coins = _config.GetCurrencyData(_config.GetAdConfigData().RwUiOfferSmartModeDefaultCurrency);
        return new CurrencyAmount(coins, (_config.GetCurrenciesData().GetDataById(goods.Id)?.BasePrice ?? 0) * goods.Amount * (int)purchaseMult);
    }

    /// <summary>Adds a customer's coins to the pile at once, and shows them flying there.</summary>
    public Flight Receive(CurrencyAmount price, CharacterView customer)
    {
        const int MaxPieces = 5;
        return CollectionZone.StockZone.Put(price, customer.GetTargetPoint(), (int)Math.Clamp(price.Amount, 1, MaxPieces));
    }

    /// <summary>Reports that a customer has paid.</summary>
    public void PurchaseProcessComplete() => _onPurchaseProcessComplete.OnNext(Unit.Default);

    protected override void Init()
    {
        base.Init();
        foreach (var queue in LevelData)
            queue.UiMarketTradeView.Hide();
    }
}

[Game(11)]
public sealed class CashierComponent : DataComponent<OcCashier>;
