using Keepshore.Engine.Tweens;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Progression.Rewards;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Widgets;
using R3;

namespace Keepshore.Game.Economy.Piles;

/// <summary>A building's pile of goods. Workers, machines and customers fill it; the hero who stops beside it takes all away.</summary>
public sealed class OcCollectionZone(TriggerZone collectTriggerZone, StockFormation stockZone) : Role<OcCollectionZone, BuildingCollectionZoneComponent>
{
    private readonly Subject<CurrencyAmount> _onCollectCurrency = new();
    private GameConfig _config = null!;
    private IRewardProvider _rewards = null!;
    private TweenSystem _tweens = null!;
    private Tween _punch;

    /// <summary>Where the hero stops to collect.</summary>
    public TriggerZone CollectTriggerZone => collectTriggerZone;

    /// <summary>Where the pieces lie.</summary>
    public StockFormation StockZone => stockZone;

    public Stock Stock => stockZone.Stock;

    /// <summary>Every amount that the hero has got from here into his purse.</summary>
    public Observable<CurrencyAmount> OnCollectCurrency => _onCollectCurrency;

    public bool IsFull { get; private set; }

    public UiBuildingFullWarningView? UiBuildingFullWarningView { get; init; }

    /// <summary>The good in whose measures the pile's size is told.</summary>
    public required string Good { get; init; }

    /// <summary>The good goes onto the hero's back, not into his purse, so it never comes to him by itself.</summary>
    public bool IsCarried => _config.GetCurrencyData(Good) is { shouldPlayerStack: true };

    /// <summary>How many measures fit at each level of the building.</summary>
    public required IReadOnlyList<float> MaximumAmountMultLevelData { get; init; }

    public void Construct(GameConfig config, IRewardProvider rewards, TweenSystem tweens) => (_config, _rewards, _tweens) = (config, rewards, tweens);

    public void CollectCurrency(CurrencyAmount amount) => _onCollectCurrency.OnNext(amount);

    /// <summary>Writes on the ground how much there is.</summary>
    public void DrawAmount() => (collectTriggerZone.CanvasTriggerZone as CanvasCollect)?.Draw(Stock.Total, Stock.Limit);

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

    /// <summary>Units that fit at a level of the building. A measure grows with the player.</summary>
    public int MaxResourceAmount(int level)
    {
        var currencies = _config.GetCurrenciesData();
        float measure = currencies.GetDefaultCurrencyAmountForSmartMode(Good) * _rewards.GetMult(currencies.GetDataById(Good)?.SRMult ?? "");
        return (int)(MaximumAmountMultLevelData.AtLevel(level) * measure);
    }
}

[Game(4)]
public sealed class BuildingCollectionZoneComponent : DataComponent<OcCollectionZone>;

/// <summary>Shows on the ground how much lies on a pile.</summary>
public sealed class CanvasCollect(UiCurrencyView view) : CanvasTriggerZone
{
    public void Draw(long units, long most)
    {
        // A better building holds more.
        SetProgress(most > 0 ? (float)units / most : 0);
        if (view.Amount == units && units > 0)
            return;
        view.SetAmount(units);
        view.Redraw(units);
        view.textAmount.Object.IsActive = units > 0;
    }
}

/// <summary>Says over a pile that no more fits.</summary>
public sealed class UiBuildingFullWarningView : UiView;
