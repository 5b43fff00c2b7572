using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Economy.Adverts;

/// <summary>Offers to skip part of a wait, or all of it. After opening it, the caller starts its timer or updates the remaining time.</summary>
public interface IUiTimerSpeedUpPopupViewPresenter
{
    /// <param name="id">Identifies the wait.</param>
    /// <param name="skipAction">Called with the number of skipped seconds.</param>
    /// <param name="close">Called when the window closes.</param>
    void Open(string id, string adPlacement, Action<int> skipAction, Action? close);

    /// <param name="totalTimeSeconds">Length of the whole wait.</param>
    void StartTimer(DateTime completeDateTime, int totalTimeSeconds);

    void StartTimer(int leftTimeSeconds, int totalTimeSeconds);

    /// <summary>Whether the window is open for this wait.</summary>
    bool IsActive(string id);

    /// <summary>Updates the remaining time, for waits that have a timer of their own.</summary>
    void UpdateTimer(int leftTimeSeconds, int totalTimeSeconds);

    void Close();
}

/// <inheritdoc cref="IUiTimerSpeedUpPopupViewPresenter"/>
public sealed class UiTimerSpeedUpPopupViewPresenter(
    Claims claims, ICurrencyController purse, GameConfig gameConfig, IUiOfferNotEnoughViewPresenter notEnough, Clock clock)
    : UiPresenter<UiTimerSpeedUpPopupView>, IUiTimerSpeedUpPopupViewPresenter
{
    private RewardedOffer _offer = null!;
    private string _id = "";
    private int _leftSeconds;
    private Action<int>? _skip;
    private Action? _close;

    private bool IsOpened => _skip is not null;
    private AdConfig Settings => gameConfig.GetAdConfigData();
    private CurrencyAmount Price => new(purse.GetCurrencyDataById(Settings.SkipTimeCurrency),
        (_leftSeconds + Settings.SkipTimeToCurrencyRatio - 1) / Settings.SkipTimeToCurrencyRatio);

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
        View.buttonCurrencyClaim.Clicked.Subscribe(_ => SkipAll()).TiedTo(Disposables);
        View.timer.LeftChanged.Subscribe(ShowLeft).TiedTo(Disposables);
        // The wait may have ended during the advert.
        _offer = new RewardedOffer(claims, View.buttonRewardClaim, View.buttonTicketsClaim, () => _skip?.Invoke(Settings.SkipTimeToRwRatio));
    }

    public void Open(string id, string adPlacement, Action<int> skipAction, Action? close)
    {
        _id = id;
        _skip = skipAction;
        _close = close;
        View.OpenInFront(this);
        _offer.Present(adPlacement);
    }

    public void StartTimer(DateTime completeDateTime, int totalTimeSeconds) => View.timer.StartTimer(completeDateTime, totalTimeSeconds, Close);

    public void StartTimer(int leftTimeSeconds, int totalTimeSeconds) => StartTimer(clock.UtcNow.AddSeconds(leftTimeSeconds), totalTimeSeconds);

    public bool IsActive(string id) => IsOpened && id == _id;

    public void UpdateTimer(int leftTimeSeconds, int totalTimeSeconds)
    {
        View.timer.ShowLeft(leftTimeSeconds, totalTimeSeconds);
        if (leftTimeSeconds <= 0)
            Close();
    }

    public void Close()
    {
        if (!IsOpened)
            return;
        var close = _close;
        (_skip, _close) = (null, null);
        View.HideAnimation(this);
        close?.Invoke();
    }

    private void ShowLeft(int seconds)
    {
        _leftSeconds = seconds;
        View.textSkipCountCurrency.Text = TimeUtils.ToHmsString(seconds);
        View.textSkipCountRw.Text = Settings.SkipTimeToRwRatio < seconds
            ? TimeUtils.ToHmsString(Settings.SkipTimeToRwRatio) : Translate("ui_popupSpeedUp_skip_now");
        var price = Price;
        View.uiCurrencyViewButtonCurrencyClaim.icon.Picture = price.Currency?.icon;
        View.uiCurrencyViewButtonCurrencyClaim.textAmount.Text = price.Amount.ToFormatNumber();
    }

    private void SkipAll()
    {
        int seconds = _leftSeconds;
        if (IsOpened && !claims.ForPrice(Price, () => _skip?.Invoke(seconds)))
            notEnough.Open(Price);
    }
}

/// <summary>The remaining time, and two ways to shorten it.</summary>
public sealed class UiTimerSpeedUpPopupView : UiWindowView
{
    public required UiTimerView timer { get; init; }

    /// <summary>Time that the currency skips.</summary>
    public required Label textSkipCountCurrency { get; init; }

    /// <summary>Time that a ticket or an advert skips.</summary>
    public required Label textSkipCountRw { get; init; }

    public required Button buttonCurrencyClaim { get; init; }
    public required UiCurrencyViewBase uiCurrencyViewButtonCurrencyClaim { get; init; }
    public required ButtonRewardSmart buttonRewardClaim { get; init; }
    public required Button buttonTicketsClaim { get; init; }
}
