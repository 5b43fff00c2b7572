using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Analytics;

namespace Keepshore.Game.Economy.Adverts;

/// <summary>
/// Carries out what the player buys, trades or takes with a button or by standing in a zone. The price is taken first; then the
/// gain is booked and a save is requested, all in one step. Animations start only after that. Only one paid claim can be in
/// progress at a time. For places, see <see cref="IAdController"/>.
/// </summary>
public sealed class Claims(ICurrencyController purse, IAdController adverts, SignalBus signals, Clock clock)
{
    /// <summary>Time after a payment in which further paid claims are ignored, in seconds, so that a double click doesn't buy twice.</summary>
    private const double LockTime = .2;

    /// <summary>Counters that are reported for some places instead of how often their advert was offered.</summary>
    private readonly Dictionary<string, Func<int>> _counts = [];

    private double _lockedUntil;

    public bool HasTickets => purse.HasTickets;

    /// <summary>Whether the player is watching an advert whose reward was not given yet.</summary>
    public bool IsAtAdvert { get; private set; }

    private bool IsLocked => IsAtAdvert || clock.Realtime < _lockedUntil;

    /// <summary>Whether the player has a ticket, or an advert is available.</summary>
    public bool CanPay(string place) => HasTickets || adverts.IsRewardedAvailable(place);

    /// <summary>Gives something free of charge.</summary>
    /// <param name="give">Books the gain, and records it as taken if the player can have it only once.</param>
    /// <param name="show">Shows the gain after it was booked.</param>
    public void ForFree(Action give, Action? show = null)
    {
        give();
        signals.Fire(new SignalSaveGame());
        show?.Invoke();
    }

    /// <summary>
    /// Gives something for a price. Returns false only when the player can't pay it; a claim that is ignored during or right after another one returns
    /// true.
    /// </summary>
    /// <inheritdoc cref="ForFree"/>
    public bool ForPrice(CurrencyAmount price, Action give, Action? show = null)
    {
        if (!purse.HasCurrency(price))
            return false;
        if (!IsLocked)
            Pay(() => purse.SpendCurrency(price), give, show);
        return true;
    }

    /// <summary>Runs a trade that books both sides itself. A refused trade shows nothing.</summary>
    /// <inheritdoc cref="ForFree"/>
    public void ForTrade(Func<bool> trade, Action show)
    {
        if (IsLocked || !trade())
            return;
        _lockedUntil = clock.Realtime + LockTime;
        signals.Fire(new SignalSaveGame());
        show();
    }

    /// <summary>Gives something for a ticket. Does nothing without one.</summary>
    /// <inheritdoc cref="ForFree"/>
    public void ForTicket(Action give, Action? show = null)
    {
        if (!IsLocked && purse.HasTickets)
            Pay(() => purse.SpendTicketReward(), give, show);
    }

    /// <summary>Gives something for an advert that was watched to its end.</summary>
    /// <param name="currencyId">Id of the currency that is given, for analytics.</param>
    /// <param name="otherwise">Called when the advert was cancelled.</param>
    /// <inheritdoc cref="ForFree"/>
    public void ForAdvert(string place, Action give, Action? show = null, string currencyId = "none", Action? otherwise = null)
    {
        if (IsLocked || !adverts.IsRewardedAvailable(place))
            return;
        IsAtAdvert = true;
        Report(place, EUiOfferAction.claim, currencyId);
        adverts.ShowRewarded(place, isEarned =>
        {
            IsAtAdvert = false;
            if (!isEarned)
            {
                otherwise?.Invoke();
                return;
            }
            Report(place, EUiOfferAction.income, currencyId);
            ForFree(give, show);
        });
    }

    /// <summary>Gives something for a ticket, or for an advert if the player has no tickets.</summary>
    /// <inheritdoc cref="ForAdvert"/>
    public void ForTicketOrAdvert(string place, Action give, string currencyId = "none")
    {
        if (HasTickets)
            ForTicket(give);
        else
            ForAdvert(place, give, currencyId: currencyId);
    }

    /// <summary>Reports that an advert was offered and that the player looked at the offer.</summary>
    public void ReportOffered(string place, string currencyId)
    {
        adverts.IncrementAdShowCount(place);
        ReportOpened(place);
        Report(place, EUiOfferAction.show, currencyId);
        Report(place, EUiOfferAction.click, currencyId);
    }

    /// <summary>Reports that a window with the offer of an advert was opened.</summary>
    public void ReportOpened(string place)
        => signals.SendAnalytics("rewarded_offer", ("place", place));

    /// <summary>Reports that the offer of an advert is visible. Does nothing for a player with tickets, who needs no advert.</summary>
    public void ReportSeen(string place, string currencyId = "none")
    {
        if (HasTickets)
            return;
        // A place with a counter of its own isn't counted here.
        if (!_counts.ContainsKey(place))
            adverts.IncrementAdShowCount(place);
        Report(place, EUiOfferAction.show, currencyId);
    }

    /// <summary>Reports that the player looks at an offer that was visible before. Does nothing for a player with tickets.</summary>
    public void ReportLookedAt(string place, string currencyId = "none")
    {
        if (HasTickets)
            return;
        ReportOpened(place);
        Report(place, EUiOfferAction.click, currencyId);
    }

    /// <summary>Sets the counter that is reported for a place instead of how often its advert was offered.</summary>
    public void SetCounter(string place, Func<int> count) => _counts[place] = count;

    /// <summary>Reports what the player does with the offer of an advert.</summary>
    /// <param name="currencyId">Id of the currency that is given, or "none". It is reported with the place, unless it is empty.</param>
    public void Report(string place, EUiOfferAction action, string currencyId = "none")
        => signals.SendAnalytics("custom_ctr",
            ("count", _counts.TryGetValue(place, out var count) ? count() : adverts.GetAdShowCount(place)),
            ("place", currencyId.Length > 0 ? $"{currencyId}_{place}" : place),
            ("action_type", $"{action}"));

    private void Pay(Action pay, Action give, Action? show)
    {
        _lockedUntil = clock.Realtime + LockTime;
        pay();
        ForFree(give, show);
    }
}
