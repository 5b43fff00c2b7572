using Keepshore.Engine.Canvases;
using Keepshore.Engine.Objects;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Economy.Trade;

/// <summary>A bubble over a customer: what he wants or has to pay, whether he can have it, and how far he is served.</summary>
public sealed class UiMarketTradeView : UiView
{
    public required UiCurrencyView currencyView { get; init; }

    public required Image imageProgress { get; init; }

    /// <summary>Seen as long as something is missing.</summary>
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
