using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Data;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Economy.Currencies;

/// <summary>Shows an amount of a currency, such as a price or the contents of a pile.</summary>
public sealed class UiCurrencyView : UiCurrencyViewBase
{
    private TweenSystem? _tweens;
    private (string Id, long Amount)? _drawn;
    private Tween _punch;

    /// <summary>The number that is shown, and the sign before it; null until there is one.</summary>
    private (string Sign, long Count)? _written;

    public Label? textMaximum { get; init; }

    public string CurrencyId { get; private set; } = "";
    public long Amount { get; private set; }

    public void Construct(TweenSystem tweens, ILocalizationProvider? localization = null)
    {
        _tweens = tweens;
        localization?.OnChangeLanguage.Subscribe(_ => WriteAgain()).TiedTo(this);
    }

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
        Write(addPlus ? "+" : "", Amount);
        icon.Picture = currency.icon;
    }

    /// <summary>Writes an amount that changes while the player watches, and punches the icon.</summary>
    public void Redraw(long count)
    {
        _drawn = null;
        Write("", count);
        _punch.Kill();
        icon.Transform.LocalScale = Vector3.One;
        _punch = _tweens?.Punch(icon, .1f, .1f).TiedTo(icon) ?? default;
    }

    /// <summary>Shows a picture instead of an amount.</summary>
    public void ShowPicture(Picture? picture)
    {
        (_drawn, _written) = (null, null);
        (icon.Picture, textAmount.Text) = (picture, "");
    }

    public override string ToString() => $"{CurrencyId}: {Amount}";

    private void Write(string sign, long count)
    {
        _written = (sign, count);
        textAmount.Text = sign + count.ToFormatNumber();
    }

    /// <summary>Writes the number as the new language does.</summary>
    private void WriteAgain()
    {
        if (_written is var (sign, count))
            Write(sign, count);
    }
}

/// <summary>The icon of a currency and a short number.</summary>
public class UiCurrencyViewBase : UiView
{
    public required Label textAmount { get; init; }
    public required Image icon { get; init; }

    /// <summary>The button that the amount is while the player lacks it; null if it is none.</summary>
    public SourceButton? Source { get; init; }

    public void Draw(Picture? picture, long amount) => (icon.Picture, textAmount.Text) = (picture, amount.ToFormatNumber());
}
