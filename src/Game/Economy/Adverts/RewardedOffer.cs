using Keepshore.Engine.Canvases.Widgets;

namespace Keepshore.Game.Economy.Adverts;

/// <summary>A reward with two buttons, of which at most one is visible: one for a player with tickets, the other one for an advert.</summary>
public sealed class RewardedOffer
{
    private readonly Claims _claims;
    private readonly ButtonRewardSmart _advert;
    private readonly Button _ticket;
    private string _currencyId = "none";

    /// <param name="give">Books the gain.</param>
    /// <param name="show">Shows the gain after it was booked.</param>
    /// <param name="otherwise">Called when the advert was cancelled.</param>
    public RewardedOffer(Claims claims, ButtonRewardSmart advert, Button ticket, Action give, Action? show = null, Action? otherwise = null)
        : this(claims, advert, ticket, () => give, show, otherwise)
    {
    }

    /// <param name="prepare">Returns the action that books the gain, or null when there is nothing to pay for. Called at the press,
    /// since the selection may have changed when the advert ends.</param>
    /// <param name="show">Shows the gain after it was booked.</param>
    /// <param name="otherwise">Called when the advert was cancelled.</param>
    public RewardedOffer(Claims claims, ButtonRewardSmart advert, Button ticket, Func<Action?> prepare, Action? show = null, Action? otherwise = null)
    {
        (_claims, _advert, _ticket) = (claims, advert, ticket);
        advert.Activated.Subscribe(_ =>
        {
            if (prepare() is { } give)
                claims.ForAdvert(advert.AdPlacement, give, End, _currencyId, otherwise);
        }).TiedTo(advert);
        ticket.Clicked.Subscribe(_ =>
        {
            if (prepare() is { } give)
                claims.ForTicket(give, End);
        }).TiedTo(ticket);

        void End()
        {
            // The player may have used his last ticket.
            ChooseButton();
            show?.Invoke();
        }
    }

    /// <summary>Whether there is a reward at the moment. Without one, neither button is visible.</summary>
    public bool IsAvailable { get; set; } = true;

    /// <summary>Whether the player can get the reward for an advert now.</summary>
    public bool IsForAdvert => IsAvailable && !_claims.HasTickets;

    /// <summary>Shows the button that applies now.</summary>
    /// <param name="currencyId">Id of the currency that is given, for analytics.</param>
    public void Prepare(string place, string currencyId = "none")
    {
        _currencyId = currencyId;
        _advert.SetAdPlacement(place);
        ChooseButton();
    }

    /// <summary>Shows the button that applies now, and reports the offer of an advert.</summary>
    /// <param name="wasSeen">Whether the offer was visible before the player opened it.</param>
    /// <inheritdoc cref="Prepare"/>
    public void Present(string place, string currencyId = "none", bool wasSeen = false)
    {
        Prepare(place, currencyId);
        if (!IsForAdvert)
            return;
        if (wasSeen)
            _claims.ReportLookedAt(place, currencyId);
        else
            _claims.ReportOffered(place, currencyId);
    }

    /// <summary>Shows the button that applies now. The number of tickets may have changed.</summary>
    public void ChooseButton()
    {
        _ticket.Object.IsActive = IsAvailable && _claims.HasTickets;
        _advert.Object.IsActive = IsForAdvert;
    }
}
