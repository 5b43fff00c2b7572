using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Goods.Piles;

/// <summary>A building's pile of goods. Workers, machines and customers fill it; the hero empties it when he stops beside it.</summary>
public sealed class OcCollectionZone(TriggerZone collectTriggerZone, StockFormation stockZone) : Role<OcCollectionZone, BuildingCollectionZoneComponent>
{
    private readonly Subject<CurrencyAmount> _onCollectCurrency = new();
    private GameConfig _config = null!;
    private IRewardProvider _rewards = null!;
    private TweenSystem _tweens = null!;
    private Tween _punch;

    /// <summary>Zone where the hero stops to collect.</summary>
    public TriggerZone CollectTriggerZone => collectTriggerZone;

    /// <summary>The pieces that lie here.</summary>
    public StockFormation StockZone => stockZone;

    public Stock Stock => stockZone.Stock;

    /// <summary>Emits every amount that the hero has received from here into his purse.</summary>
    public Observable<CurrencyAmount> OnCollectCurrency => _onCollectCurrency;

    public bool IsFull { get; private set; }
    public UiBuildingFullWarningView? UiBuildingFullWarningView { get; init; }

    /// <summary>The good for which the pile is made. Its base amount determines the capacity.</summary>
    public required string Good { get; init; }

    /// <summary>Whether the pile's good is carried on the hero's back instead of going into the purse. The hero must fetch such a good himself.</summary>
    public bool HoldsCarriedGood => _config.GetCurrencyData(Good) is { shouldPlayerStack: true };

    /// <summary>Capacity at each level of the building, as a multiple of the good's base amount or in units.</summary>
    public required IReadOnlyList<float> MaximumAmountMultLevelData { get; init; }

    /// <summary>Whether the capacity grows with the player.</summary>
    public bool ShouldOverrideMaxResourceAmount { get; init; } = true;

    /// <summary>The good of which most lies here.</summary>
    private string ShownGood
    {
        get
        {
            var (shown, most) = (Good, 0L);
            foreach (var (good, units) in Stock.Goods)
            {
                if (units > most)
                    (shown, most) = (good, units);
            }
            return shown;
        }
    }

    public void Construct(GameConfig config, IRewardProvider rewards, TweenSystem tweens)
    {
        (_config, _rewards, _tweens) = (config, rewards, tweens);
        collectTriggerZone.HasUse = () => Stock.Total > 0;
    }

    public void CollectCurrency(CurrencyAmount amount) => _onCollectCurrency.OnNext(amount);

    /// <summary>Shows on the mark how much lies here, and of what.</summary>
    public void DrawAmount()
        => (collectTriggerZone.CanvasTriggerZone as CanvasCollect)?.Draw(_config.GetCurrencyData(ShownGood)?.icon, Stock.Total, Stock.Limit);

    public void SetIsFull(bool value)
    {
        IsFull = value;
        if (UiBuildingFullWarningView is not { } sign)
            return;
        sign.Show(value);
        _punch.Complete();
        if (value)
            _punch = _tweens.Punch(sign, sign.Transform.LocalScale.X * .4f, .4f, vibrato: 6).TiedTo(sign);
    }

    /// <summary>Returns the capacity in units at a level of the building.</summary>
    public int MaxResourceAmount(int level)
    {
        if (!ShouldOverrideMaxResourceAmount)
            return (int)MaximumAmountMultLevelData.AtLevel(level);
        var currencies = _config.GetCurrenciesData();
        float baseAmount = currencies.GetDefaultCurrencyAmountForSmartMode(Good) * _rewards.GetMult(currencies.GetDataById(Good)?.SRMult ?? "");
        return (int)(MaximumAmountMultLevelData.AtLevel(level) * baseAmount);
    }
}

[Game(4)]
public sealed class BuildingCollectionZoneComponent : DataComponent<OcCollectionZone>;

/// <summary>A mark that shows how much lies on the pile beside it.</summary>
public sealed class CanvasCollect(UiCurrencyView view) : CanvasTriggerZone
{
    public void Draw(Picture? icon, long units, long capacity)
    {
        view.icon.Picture = icon;
        // Updated even when the amount is the same, since the capacity may have changed.
        SetProgress(capacity > 0 ? (float)units / capacity : 0);
        if (view.Amount == units && units > 0)
            return;
        view.SetAmount(units);
        view.Redraw(units);
        view.textAmount.Object.IsActive = units > 0;
    }
}

/// <summary>Sign over a pile that is full.</summary>
public sealed class UiBuildingFullWarningView : UiView;
