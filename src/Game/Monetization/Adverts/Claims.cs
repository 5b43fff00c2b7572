using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Shell.Analytics;

namespace Keepshore.Game.Monetization.Adverts;

/// <summary>
/// How every button gives what it promises. The price is taken first, then the gain is booked and the save asked for, all in one step;
/// only then does anything fly. One claim that costs something at a time.
/// </summary>
public sealed class Claims(ICurrencyController purse, IAdController adverts, SignalBus signals, Clock clock)
{
    /// <summary>Seconds in which the second tap of a quick finger buys nothing.</summary>
    private const double Rest = .3;

    /// <summary>Counts of places that don't go by how often their advert was offered.</summary>
    private readonly Dictionary<string, Func<int>> _counts = [];

    private double _restsUntil;

    public bool HasTickets => purse.HasTickets;

    /// <summary>The player sees an advert for something that he has not got yet.</summary>
    public bool IsAtAdvert { get; private set; }

    private bool IsLocked => IsAtAdvert || clock.Realtime < _restsUntil;

    /// <summary>There is a ticket, or an advert is ready.</summary>
    public bool CanPay(string place) => HasTickets || adverts.CanActivateReward(place);

    /// <summary>The player has earned it.</summary>
    /// <param name="give">Books the gain and ends the right to it.</param>
    /// <param name="show">Only shows what was booked.</param>
    public void Free(Action give, Action? show = null)
    {
        give();
        signals.Fire(new SignalSaveGame());
        show?.Invoke();
    }

    /// <summary>False when the player has not enough.</summary>
    /// <inheritdoc cref="Free"/>
    public bool ForPrice(CurrencyAmount price, Action give, Action? show = null)
    {
        if (!purse.HasCurrency(price))
            return false;
        if (!IsLocked)
            Pay(() => purse.SpendCurrency(price), give, show);
        return true;
    }

    /// <summary>For a trade that books both sides itself. One that was refused shows nothing.</summary>
    /// <inheritdoc cref="Free"/>
    public void ForTrade(Func<bool> trade, Action show)
    {
        if (IsLocked || !trade())
            return;
        _restsUntil = clock.Realtime + Rest;
        signals.Fire(new SignalSaveGame());
        show();
    }

    /// <summary>Nothing happens without a ticket.</summary>
    /// <inheritdoc cref="Free"/>
    public void ForTicket(Action give, Action? show = null)
    {
        if (!IsLocked && purse.HasTickets)
            Pay(() => purse.SpendTicketReward(), give, show);
    }

    /// <summary>Gives only when the advert was seen to its end.</summary>
    /// <param name="what">The currency that is given, where that is counted.</param>
    /// <param name="otherwise">Called when it was broken off.</param>
    /// <inheritdoc cref="Free"/>
    public void ForAdvert(string place, Action give, Action? show = null, string what = "none", Action? otherwise = null)
    {
        if (IsLocked || !adverts.IsRewardedAvailable(place))
            return;
        IsAtAdvert = true;
        Tell(place, EUiOfferAction.claim, what);
        adverts.ShowRewarded(place, isEarned =>
        {
            IsAtAdvert = false;
            if (!isEarned)
            {
                otherwise?.Invoke();
                return;
            }
            Tell(place, EUiOfferAction.income, what);
            Free(give, show);
        });
    }

    /// <summary>For a ticket, and for an advert only when the player has none.</summary>
    /// <inheritdoc cref="ForAdvert"/>
    public void ForTicketOrAdvert(string place, Action give, string what = "none")
    {
        if (HasTickets)
            ForTicket(give);
        else
            ForAdvert(place, give, what: what);
    }

    /// <summary>Counts that an advert was offered, and looked at.</summary>
    public void TellOffered(string place, string what)
    {
        adverts.IncrementAdShowCount(place);
        TellNoticed(place);
        Tell(place, EUiOfferAction.show, what);
        Tell(place, EUiOfferAction.click, what);
    }

    /// <summary>Counts that an advert is offered somewhere in sight. With tickets nobody needs one.</summary>
    public void TellSeen(string place, string what = "none")
    {
        if (HasTickets)
            return;
        adverts.IncrementAdShowCount(place);
        Tell(place, EUiOfferAction.show, what);
    }

    /// <summary>Counts that the player looks at what he has seen before.</summary>
    /// <inheritdoc cref="TellSeen"/>
    public void TellLookedAt(string place, string what = "none")
    {
        if (HasTickets)
            return;
        TellNoticed(place);
        Tell(place, EUiOfferAction.click, what);
    }

    /// <summary>What is told of a place names this count.</summary>
    public void CountBy(string place, Func<int> count) => _counts[place] = count;

    /// <summary>Counts what the player does with an offered advert.</summary>
    /// <param name="what">The currency that is given, or empty where none is.</param>
    public void Tell(string place, EUiOfferAction action, string what = "none") => signals.Fire(new SignalAnalyticsCustomSend("custom_ctr", new Dictionary<string, object>
    {
        ["count"] = _counts.TryGetValue(place, out var count) ? count() : adverts.GetAdShowCount(place),
        ["place"] = what.Length > 0 ? $"{what}_{place}" : place,
        ["action_type"] = $"{action}",
    }));

    private void TellNoticed(string place)
        => signals.Fire(new SignalAnalyticsCustomSend("rewarded_offer", new Dictionary<string, object> { ["place"] = place }));

    private void Pay(Action pay, Action give, Action? show)
    {
        _restsUntil = clock.Realtime + Rest;
        pay();
        Free(give, show);
    }
}
