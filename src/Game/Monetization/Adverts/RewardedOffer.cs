using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Game.Ui.Widgets;
using R3;

namespace Keepshore.Game.Monetization.Adverts;

/// <summary>Two buttons for one gift: whoever has a ticket sees that button, everybody else the one for an advert.</summary>
public sealed class RewardedOffer
{
    private readonly Claims _claims;
    private readonly ButtonRewardSmart _advert;
    private readonly Button _ticket;
    private string _what = "none";

    /// <param name="give">Books the gain.</param>
    /// <param name="show">Only shows what was booked.</param>
    /// <param name="otherwise">Called when the advert was broken off.</param>
    public RewardedOffer(Claims claims, ButtonRewardSmart advert, Button ticket, Action give, Action? show = null, Action? otherwise = null)
        : this(claims, advert, ticket, () => give, show, otherwise)
    {
    }

    /// <param name="choose">Says at the press what will be given, since something else may be chosen when the advert ends. Nobody pays for nothing.</param>
    /// <param name="show">Only shows what was booked.</param>
    /// <param name="otherwise">Called when the advert was broken off.</param>
    public RewardedOffer(Claims claims, ButtonRewardSmart advert, Button ticket, Func<Action?> choose, Action? show = null, Action? otherwise = null)
    {
        (_claims, _advert, _ticket) = (claims, advert, ticket);
        advert.Button.Clicked.Where(_ => advert.CanActivate()).Subscribe(_ =>
        {
            if (choose() is { } give)
                claims.ForAdvert(advert.AdPlacement, Counted(give), End, _what, otherwise);
        }).TiedTo(advert);
        ticket.Clicked.Subscribe(_ =>
        {
            if (choose() is { } give)
                claims.ForTicket(Counted(give), End);
        }).TiedTo(ticket);

        void End()
        {
            // That may have been the last ticket.
            ChooseButton();
            show?.Invoke();
        }
    }

    /// <summary>False for what only adverts bring.</summary>
    public bool TakesTickets { get; set; } = true;

    /// <summary>Keeps what brings coins from being taken again and again.</summary>
    public CoinTickets? Limit { get; init; }

    private bool IsForTicket => TakesTickets && _claims.HasTickets;

    /// <summary>Puts the offer before the player.</summary>
    /// <param name="what">The currency that is given, where that is counted.</param>
    /// <param name="wasSeen">He has come to it himself.</param>
    public void Present(string place, string what = "none", bool wasSeen = false)
    {
        _what = what;
        _advert.SetAdPlacement(place);
        ChooseButton();
        if (IsForTicket)
            return;
        if (wasSeen)
            _claims.TellLookedAt(place, what);
        else
            _claims.TellOffered(place, what);
    }

    /// <summary>Tickets may have come or gone, and the limit may be reached.</summary>
    public void ChooseButton()
    {
        bool isOpen = Limit?.IsOpen != false;
        _ticket.Object.IsActive = isOpen && IsForTicket;
        _advert.Object.IsActive = isOpen && !IsForTicket;
    }

    private Action Counted(Action give) => Limit is not { } limit ? give : () =>
    {
        limit.Count();
        give();
    };
}
