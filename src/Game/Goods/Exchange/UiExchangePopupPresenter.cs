/*
 * Lets the player choose an amount with a slider and trades it. Open stores the direction and the
 * good, sets up the controls and evaluates once; each later move of the slider evaluates again and
 * replaces the stored operation. Trade passes that operation to the claims, and after a success
 * the window closes when the animation ends. The interactable state of the buttons doubles as the
 * mark of a finished trade, so Open, Trade and CloseWhenTraded must agree on it.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Solids;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Flying;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Goods.Exchange;

/// <summary>Asks how much of a good the player wants to sell or buy.</summary>
public sealed class UiExchangePopupPresenter(
    IExchangeService exchange, ICurrencyController purse, Claims claims, UiFxViewPresenter effects, IClosableViewHandler closable,
    IClosableBackgroundViewHandler closableBackground)
    : UiPresenter<UiExchangePopupView>
{
    private EExchangeType _exchangeType;
    private string _currencyId = "";
    /// <summary>
    /// Result of the last Evaluate, so it matches the amounts on display.
    /// </summary>
    private ExchangeOperation _operation;

    public override void Initialize()
    {
        base.Initialize();
        View.Object.IsActive = false;
        View.Back = Hide;
        closable.Initialize(this, View);
        closableBackground.Initialize(this, View);
        // Changes while the window is hidden are skipped, such as when Open sets the slider. Open
        // therefore calls Evaluate itself.
        View.currencySrcSlider.Changed.Where(_ => IsShow()).Subscribe(_ => Evaluate()).TiedTo(Disposables);
        View.sellBtn.Clicked.Merge(View.buyBtn.Clicked).Subscribe(_ => Trade()).TiedTo(Disposables);
    }

    /// <param name="currencyId">Id of the good to trade.</param>
    public void Open(EExchangeType exchangeType, string currencyId)
    {
        (_exchangeType, _currencyId) = (exchangeType, currencyId);
        var info = exchange.GetInfo(exchangeType, currencyId);
        Show(info.SourceCurrency, View.currencySrcImg, View.currencySrcName);
        Show(info.DesiredCurrency, View.currencyDsrImg, View.currencyDsrName);
        // With a SourceCurrencyRate of 10, a stock of 9 isn't enough: the slider and both buttons
        // disappear and the notice shows. From 10 on, the slider and the button for the direction
        // appear.
        bool isEnough = purse.HasCurrency(info.SourceCurrency, info.SourceCurrencyRate), isSale = exchangeType == EExchangeType.Sell;
        View.notEnoughCurrencyText.Object.IsActive = !isEnough;
        View.currencySrcSlider.Object.IsActive = isEnough;
        View.sellBtn.Object.IsActive = isEnough && isSale;
        View.buyBtn.Object.IsActive = isEnough && !isSale;
        // Undoes the lock that Trade sets after a success. CloseWhenTraded takes it as the sign of
        // a reopened window.
        View.sellBtn.IsInteractable = View.buyBtn.IsInteractable = true;
        View.currencySrcAmount.Tint = isEnough ? View.availableColor : View.unavailableColor;
        // A sale starts with the whole stock, a purchase at half.
        View.currencySrcSlider.Value = isSale ? 1 : .5f;
        Evaluate();
        View.OpenInFront(this);
    }

    private void Show(string currencyId, Image image, Label name)
    {
        var currency = purse.GetCurrencyDataById(currencyId)!;
        image.Picture = currency.icon;
        name.Text = Translate(currency.GetCaptionForLocalize);
    }

    private void Evaluate()
    {
        _operation = exchange.Evaluate(_exchangeType, _currencyId, View.currencySrcSlider.Value);
        View.currencySrcAmount.Text = _operation.SourceCurrencyRequired.ToFormatNumber();
        View.currencyDsrAmount.Text = _operation.DesiredCurrencyAmount.ToFormatNumber();
    }

    private void Trade()
    {
        // Keeps the operation that was on display at the click. The field may be replaced before
        // the callback runs, and the animation must show what was traded.
        var operation = _operation;
        claims.ForTrade(operation.Invoke, () =>
        {
            // Blocks a second trade while the animation runs.
            View.sellBtn.IsInteractable = View.buyBtn.IsInteractable = false;
            effects.ShowCollectAdvanceAnimation(
                operation.DesiredCurrencyAmount, purse.GetCurrencyDataById(operation.Info.DesiredCurrency)!, View.currencyDsrImg.Rect,
                    complete: CloseWhenTraded);
        });
    }

    /// <summary>Closes the window after a trade, unless it was opened again in the meantime, which enables its buttons.</summary>
    private void CloseWhenTraded()
    {
        // One button is enough to check, since both are set together.
        if (IsShow() && !View.buyBtn.IsInteractable)
            View.HideAnimation(this);
    }
}

/// <summary>
/// Two currencies, and a slider for the amount. In names, <c>Src</c> is the source currency, which the player gives, and <c>Dsr</c> the desired one.
/// </summary>
public sealed class UiExchangePopupView : UiViewCanvasGroup, IClosableView, IClosableBackgroundView
{
    public required Colour availableColor { get; init; }
    public required Colour unavailableColor { get; init; }
    public required Image currencySrcImg { get; init; }
    public required Image currencyDsrImg { get; init; }
    public required Label currencySrcName { get; init; }
    public required Label currencyDsrName { get; init; }
    public required Label currencySrcAmount { get; init; }
    public required Label currencyDsrAmount { get; init; }
    public required Slider currencySrcSlider { get; init; }
    public required Button sellBtn { get; init; }
    public required Button buyBtn { get; init; }
    public required Label notEnoughCurrencyText { get; init; }
    public required Button CloseBtn { get; init; }
    public required Button CloseBackgroundBtn { get; init; }
}
