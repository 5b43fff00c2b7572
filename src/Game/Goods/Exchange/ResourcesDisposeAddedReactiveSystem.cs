using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Flying;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Goods.Exchange;

/// <summary>
/// Buys the hero's goods when he stops in the zone. They fly into the building, and each piece is paid in the step in
/// which it lands; what flies back to the purse is only an effect.
/// </summary>
public sealed class ResourcesDisposeAddedReactiveSystem(
    GameContext context, GameConfig gameConfig, ICurrencyController purse, IMainPlayerProvider characters, TweenSystem tweens,
    UiFxViewPresenter effects)
    : BuildingRoleSystem<OcResourcesDispose, ResourcesDisposeComponent>(context)
{
    /// <summary>Time over which sales are collected into one displayed gain, in seconds.</summary>
    private const float GainInterval = .5f;

    /// <summary>Booked gains that are not shown yet, by currency id.</summary>
    private readonly Dictionary<string, long> _gains = [];
    private Tween _gainTimer;

    private ConvertersData Prices => gameConfig.GetConvertersTableData();

    protected override void SetUp(BuildingView building, OcResourcesDispose market)
    {
        var (near, drop, sign) = (market.activateUiTriggerZone, market.dropTriggerZone, market.uiResourcesDisposeView);
        sign.Object.IsActive = false;
        near.ShowAt(building, static level => level > 0);
        drop.ShowAt(building, level => level > 0 && level < Prices.FullUIFromLevel);
        near.OnActivate.Subscribe(_ => ShowPrices(building, sign)).TiedTo(near);
        near.OnDeactivate.Subscribe(_ => sign.Hide()).TiedTo(near);
        building.OnLevelUp.Where(_ => near.IsActive).Subscribe(_ => ShowPrices(building, sign)).TiedTo(near);
        purse.OnCurrencyChange.Where(_ => near.IsActive).Subscribe(_ => ShowTotal(building, sign)).TiedTo(near);
        drop.OnActivate.Subscribe(_ => BeginSales(building, market)).TiedTo(drop);
        // Goods already in the air still land and are paid.
        drop.OnDeactivate.Subscribe(_ => market.Sold.StopPayments()).TiedTo(drop);
    }

    private void ShowPrices(BuildingView building, UiResourcesDisposeView sign)
    {
        // At higher levels, the market's window shows all prices instead.
        bool isPriced = building.Level < Prices.FullUIFromLevel;
        sign.Show(true);
        sign.collectionUiCurrencySellItem.Clear();
        sign.rootCurrencyExchange.IsActive = !isPriced;
        foreach (var row in Prices.GetAvailableDataByLevelSellFromLevel(building.Level))
        {
            if (sign.collectionUiCurrencySellItem.Count() == 0)
                sign.imageCurrencyExchange.Picture = purse.GetCurrencyDataById(row.CurrencyExchange)?.icon;
            var item = sign.collectionUiCurrencySellItem.AddItem();
            item.uiCurrencyViewFrom.SetCurrencyAmount(purse.MakeAmount(row.ResourceDisposeCur, 1));
            item.uiCurrencyViewTo.SetCurrencyAmount(purse.MakeAmount(row.CurrencyExchange, row.SellPrice));
            item.uiCurrencyViewFrom.textAmount.Object.IsActive = item.uiCurrencyViewTo.Object.IsActive = isPriced;
        }
        ShowTotal(building, sign);
    }

    /// <summary>Shows what the hero would get for all his goods, or that he has none.</summary>
    private void ShowTotal(BuildingView building, UiResourcesDisposeView sign)
    {
        var rows = SalesAt(building);
        sign.rootIsEmpty.IsActive = rows.Count == 0;
        // Amounts of different currencies can't be added up.
        sign.rootTotal.IsActive = building.Level < Prices.FullUIFromLevel && rows.DistinctBy(static row => row.CurrencyExchange).Count() == 1;
        if (sign.rootTotal.IsActive)
            sign.total.SetCurrencyAmount(purse.MakeAmount(rows[0].CurrencyExchange, rows.Sum(row => CurrencyAmount.Exchange(GetHeld(row), row.SellPrice))));
    }

    /// <summary>Returns the prices of the hero's goods that the building buys.</summary>
    private List<ConvertersScheme> SalesAt(BuildingView building)
        => Prices.ConvertersTableData.FindAll(row => row.SellFromLevel <= building.Level && GetHeld(row) > 0);

    private long GetHeld(ConvertersScheme row) => purse.GetAmount(row.ResourceDisposeCur);

    /// <summary>Starts to sell each kind of good, with a short delay between them.</summary>
    private void BeginSales(BuildingView building, OcResourcesDispose market)
    {
        int sales = 0;
        foreach (var row in SalesAt(building))
            tweens.RealDelay(sales++ * gameConfig.spawnMultipleLootDelay, () => Sell(row, building, market)).TiedTo(building);
    }

    private void Sell(ConvertersScheme row, BuildingView building, OcResourcesDispose market)
    {
        var account = market.Sold.AccountOf(purse.GetCurrencyDataById(row.ResourceDisposeCur)!);
        if (!market.dropTriggerZone.IsActive || !account.IsCompleted || characters.PlayerMain is not { } hero)
            return;
        purse.SpendGradualResources(account, GetHeld(row), building, hero,
            landed => Pay(purse.MakeAmount(row.CurrencyExchange, CurrencyAmount.Exchange(landed.Amount, row.SellPrice)), building));
    }

    private void Pay(CurrencyAmount gain, BuildingView building)
    {
        purse.AddCurrency(gain);
        _gains[gain.Id] = CurrencyAmount.Sum(_gains.GetValueOrDefault(gain.Id), gain.Amount);
        if (!_gainTimer.IsRunning)
            _gainTimer = tweens.GameDelay(GainInterval, () => ShowGains(building)).TiedTo(building);
    }

    private void ShowGains(BuildingView building)
    {
        foreach (var (id, amount) in _gains)
            effects.ShowCollectSimpleAnimation(amount, purse.GetCurrencyDataById(id)!, building.Transform.Position);
        _gains.Clear();
    }
}

/// <summary>A building that buys goods from the hero.</summary>
public sealed class OcResourcesDispose : Role<OcResourcesDispose, ResourcesDisposeComponent>
{
    /// <summary>Zone round the building. The sign is shown while the hero is inside.</summary>
    public required TriggerZone activateUiTriggerZone { get; init; }

    /// <summary>Zone where the hero sells.</summary>
    public required TriggerZone dropTriggerZone { get; init; }

    public required UiResourcesDisposeView uiResourcesDisposeView { get; init; }

    /// <summary>Everything that the hero has sold here since the level started.</summary>
    public Stock Sold { get; } = new();
}

[Game(34)]
public sealed class ResourcesDisposeComponent : DataComponent<OcResourcesDispose>;

/// <summary>Sign over a building with the goods it buys.</summary>
public sealed class UiResourcesDisposeView : UiView
{
    public required UiCollection<UiCurrencySellItem> collectionUiCurrencySellItem { get; init; }

    /// <summary>Shown behind the goods while they have no prices.</summary>
    public required SceneObject rootCurrencyExchange { get; init; }

    /// <summary>The currency that the building pays.</summary>
    public required Image imageCurrencyExchange { get; init; }

    /// <summary>Shown while the hero can sell all his goods at once, with what they bring.</summary>
    public required SceneObject rootTotal { get; init; }

    public required UiCurrencyView total { get; init; }

    /// <summary>Shown while the player has none of the goods.</summary>
    public required SceneObject rootIsEmpty { get; init; }
}

/// <summary>A good and its price.</summary>
public sealed class UiCurrencySellItem : UiView
{
    public required UiCurrencyView uiCurrencyViewFrom { get; init; }
    public required UiCurrencyView uiCurrencyViewTo { get; init; }
}
