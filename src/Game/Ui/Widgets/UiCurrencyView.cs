using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Flights;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Ecs;
using Keepshore.Game.Economy;
using Keepshore.Game.Visuals;
using R3;

namespace Keepshore.Game.Ui.Widgets;

/// <summary>An amount of a currency and, where there is a most, how much of that is paid or stored.</summary>
public sealed class UiCurrencyView : UiCurrencyViewBase
{
    private readonly Subject<float> _onSetProgress = new();
    private TweenSystem? _tweens;
    private bool _hasSetMaxProgress;
    private (string Id, long Amount)? _drawn;

    public IAnimator? ovroAnimator;
    public Label? textMaximum;
    public Label? textSlash;
    public Image? imageProgress;

    /// <summary>What flies into this view now.</summary>
    public Flight? SpendCurrencyTween;
    public Tween PunchScaleTween;

    /// <summary>What customers have set aside at a counter.</summary>
    public readonly Dictionary<GameEntity, long> Reserved = [];

    /// <summary>What customers are buying right now.</summary>
    public readonly Dictionary<GameEntity, long> InPurchaseProcess = [];

    /// <summary>Tells the part of the most that is reached.</summary>
    public Observable<float> OnSetProgress => _onSetProgress;

    public string CurrencyId { get; private set; } = "";

    public long Amount { get; private set; }

    public CurrencyAmount? CurrencyAmount { get; private set; }

    /// <summary>How much a mission still asks for.</summary>
    public long ItemCount { get; set; }

    public long AccumulatedProgressAmount { get; private set; }

    public long MaxProgress { get; private set; }

    /// <summary>The reward shown here was taken.</summary>
    public bool IsClaim { get; set; }

    public float Progress => MaxProgress >= 1 ? (float)AccumulatedProgressAmount / MaxProgress : 0;

    public bool IsFull => _hasSetMaxProgress && AccumulatedProgressAmount >= MaxProgress;

    /// <summary>Below zero when more than the most came in.</summary>
    public long Remaining => MaxProgress - AccumulatedProgressAmount;

    /// <summary>Nothing is on its way here.</summary>
    public bool IsCompleted => SpendCurrencyTween is not { IsRunning: true };

    public void Construct(TweenSystem tweens) => _tweens = tweens;

    public void SetCurrencyId(string id) => CurrencyId = id;

    public void SetAmount(long value) => Amount = value;

    public void SetCurrencyAmount(CurrencyAmount currencyAmount, bool addPlus = false)
    {
        var currency = currencyAmount.Currency ?? throw new ArgumentException("An amount without a currency cannot be shown", nameof(currencyAmount));
        (CurrencyId, Amount, CurrencyAmount) = (currency.Id, currencyAmount.Amount, currencyAmount);
        // The record may be the one that was drawn before, with another amount in it.
        if (_drawn == (CurrencyId, Amount))
            return;
        _drawn = (CurrencyId, Amount);
        textAmount.Text = (addPlus ? "+" : "") + Amount.ToFormatNumber();
        icon.Picture = currency.icon;
    }

    /// <summary>Shows a number that changes in front of the player: the sign answers.</summary>
    public void Redraw(long count)
    {
        _drawn = null;
        textAmount.Text = count.ToFormatNumber();
        PunchScaleTween.Kill();
        icon.Transform.LocalScale = Vector3.One;
        PunchScaleTween = _tweens?.Punch(icon, .1f, .1f).TiedTo(icon) ?? default;
    }

    public void SetMaxProgress(long value) => (MaxProgress, _hasSetMaxProgress) = (value, true);

    public void SetAccumulatedProgressAmount(long value) => AccumulatedProgressAmount = value;

    public void IncrementProgress(long delta)
    {
        AccumulatedProgressAmount += delta;
        SetProgress(Progress);
    }

    public void SetProgress(float fraction)
    {
        imageProgress?.FillAmount = fraction;
        _onSetProgress.OnNext(fraction);
    }

    /// <summary>Forgets what was paid; the most stays known but no longer counts as set.</summary>
    public void Reset()
    {
        _hasSetMaxProgress = false;
        AccumulatedProgressAmount = 0;
        imageProgress?.FillAmount = 0;
    }

    public override string ToString() => $"CurrencyId: {CurrencyId}, AccumulatedProgressAmount: {AccumulatedProgressAmount}";
}
