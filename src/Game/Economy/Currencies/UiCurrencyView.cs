using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Visuals.Clips;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Economy.Currencies;

/// <summary>Shows an amount of a currency, such as a price or the contents of a pile.</summary>
public sealed class UiCurrencyView : UiCurrencyViewBase
{
    private readonly Subject<float> _onSetProgress = new();
    private TweenSystem? _tweens;
    private (string Id, long Amount)? _drawn;

    public IAnimator? ovroAnimator { get; init; }
    public Label? textMaximum { get; init; }
    public Label? textSlash { get; init; }
    public Image? imageProgress { get; init; }

    public Tween PunchScaleTween;

    /// <summary>Emits the progress from 0 to 1.</summary>
    public Observable<float> OnSetProgress => _onSetProgress;

    public string CurrencyId { get; private set; } = "";
    public long Amount { get; private set; }
    public CurrencyAmount? CurrencyAmount { get; private set; }

    /// <summary>The amount that is still required. Unused, but kept as part of the public interface.</summary>
    public long ItemCount { get; set; }

    /// <summary>Whether the required amount is reached. Unused, but kept as part of the public interface.</summary>
    public bool IsClaim { get; set; }

    public void Construct(TweenSystem tweens) => _tweens = tweens;

    public void SetCurrencyId(string id) => CurrencyId = id;

    public void SetAmount(long value) => Amount = value;

    public void SetCurrencyAmount(CurrencyAmount currencyAmount, bool addPlus = false)
    {
        var currency = currencyAmount.Currency ?? throw new ArgumentException("An amount without a currency cannot be shown", nameof(currencyAmount));
        CurrencyId = currency.Id;
        Amount = currencyAmount.Amount;
        CurrencyAmount = currencyAmount;
        // The same object may come again with another amount in it, so the values are compared.
        if (_drawn == (CurrencyId, Amount))
            return;
        _drawn = (CurrencyId, Amount);
        textAmount.Text = (addPlus ? "+" : "") + Amount.ToFormatNumber();
        icon.Picture = currency.icon;
    }

    /// <summary>Writes an amount that changes while the player watches, and punches the icon.</summary>
    public void Redraw(long count)
    {
        _drawn = null;
        textAmount.Text = count.ToFormatNumber();
        PunchScaleTween.Kill();
        icon.Transform.LocalScale = Vector3.One;
        PunchScaleTween = _tweens?.Punch(icon, .1f, .1f).TiedTo(icon) ?? default;
    }

    public void SetProgress(float fraction)
    {
        imageProgress?.FillAmount = fraction;
        _onSetProgress.OnNext(fraction);
    }

    public override string ToString() => $"{CurrencyId}: {Amount}";
}

/// <summary>The icon of a currency and a short number.</summary>
public class UiCurrencyViewBase : UiView
{
    public required Label textAmount { get; init; }
    public required Image icon { get; init; }

    public void Draw(Picture? picture, long amount) => (icon.Picture, textAmount.Text) = (picture, amount.ToFormatNumber());
}
