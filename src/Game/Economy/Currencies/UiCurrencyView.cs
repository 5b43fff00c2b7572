using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Data;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Economy.Currencies;

/// <summary>Shows an amount of a currency, such as a price or the contents of a pile.</summary>
public sealed class UiCurrencyView : UiCurrencyViewBase
{
    private TweenSystem? _tweens;
    private (string Id, long Amount)? _drawn;
    private Tween _punch;

    public Label? textMaximum { get; init; }

    public string CurrencyId { get; private set; } = "";
    public long Amount { get; private set; }

    public void Construct(TweenSystem tweens) => _tweens = tweens;

    public void SetCurrencyId(string id) => CurrencyId = id;

    public void SetAmount(long value) => Amount = value;

    public void SetCurrencyAmount(CurrencyAmount currencyAmount, bool addPlus = false)
    {
        var currency = currencyAmount.Currency ?? throw new ArgumentException("An amount without a currency cannot be shown", nameof(currencyAmount));
        CurrencyId = currency.Id;
        Amount = currencyAmount.Amount;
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
        _punch.Kill();
        icon.Transform.LocalScale = Vector3.One;
        _punch = _tweens?.Punch(icon, .1f, .1f).TiedTo(icon) ?? default;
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
