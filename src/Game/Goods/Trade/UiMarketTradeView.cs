using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Goods.Trade;

/// <summary>
/// A bubble over a customer: the goods that he wants, with a badge if they are missing, or the price that he has to pay, and the
/// progress of the service.
/// </summary>
public sealed class UiMarketTradeView : UiView
{
    public required UiCurrencyView currencyView { get; init; }
    public required Image imageProgress { get; init; }

    /// <summary>Shown while the goods are missing.</summary>
    public required SceneObject isErrorRoot { get; init; }

    public void Show(CurrencyAmount amount, bool isMissing = false)
    {
        currencyView.SetCurrencyAmount(amount);
        isErrorRoot.IsActive = isMissing;
        SetProgress(0);
        AnimationShow();
    }

    public void SetProgress(float share) => imageProgress.FillAmount = share;
}
