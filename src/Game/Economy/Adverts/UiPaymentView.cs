namespace Keepshore.Game.Economy.Adverts;

/// <summary>Shows the price of a reward with an icon: a ticket, an advert, or a clock while the player has to wait until he can pay.</summary>
public sealed class UiPaymentView : Component
{
    public required SceneObject Ticket { get; init; }
    public required SceneObject Postcard { get; init; }
    public required SceneObject Clock { get; init; }

    public void Show(Claims claims, string place)
    {
        bool canPay = claims.CanPay(place), hasTickets = claims.HasTickets;
        Ticket.IsActive = hasTickets;
        Postcard.IsActive = canPay && !hasTickets;
        Clock.IsActive = !canPay;
    }
}
