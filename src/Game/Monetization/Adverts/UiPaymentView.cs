namespace Keepshore.Game.Monetization.Adverts;

/// <summary>Shows the price of a reward with an icon: a ticket, an advert, or the wait for the next advert.</summary>
public sealed class UiPaymentView : Component
{
    public required SceneObject Ticket { get; init; }
    public required SceneObject Film { get; init; }
    public required SceneObject Clock { get; init; }

    public void Show(Claims claims, string place)
    {
        bool hasTickets = claims.HasTickets, canPay = claims.CanPay(place);
        Ticket.IsActive = hasTickets;
        Film.IsActive = canPay && !hasTickets;
        Clock.IsActive = !canPay;
    }
}
