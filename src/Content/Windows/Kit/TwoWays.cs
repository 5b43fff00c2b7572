/*
 * Builds both cards and their buttons in the constructor and hands them out as properties, for the
 * owner to fill in and react to. The advert card carries two buttons, the currency card one with a
 * price tag.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Economy.Adverts;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Two cards side by side: what a ticket or an advert gives, and what a currency buys.</summary>
public sealed class TwoWays
{
    private const float CardWidth = 350;

    /// <param name="take">Key of the caption on the buttons.</param>
    public TwoWays(SceneObject content, string take)
    {
        (AdvertCard, CurrencyCard) = (AddCard(content, 0), AddCard(content, 1));
        // The advert and the ticket button take the same spot on the card, so only one of them can
        // be fully in view.
        Advert = GiftButtons.ForAdvert(ButtonPlace(), Texts.Light().Says(take));
        Ticket = GiftButtons.ForTicket(ButtonPlace(), Texts.Light().Says(take));
        Buy = Buttons.Price("Currency", ButtonPlace(), Looks.Green, Texts.Light().Says(take), Price);
        AdvertCard.Object.Add(Advert.Object);
        AdvertCard.Object.Add(Ticket.Object);
        CurrencyCard.Object.Add(Buy.Object);
        GiftButtons.Explain(Advert, Ticket, 2 * CardWidth, right: CardWidth / 2 + 28);

        static Rect ButtonPlace() => Rect.At(.5f, 0, CardWidth - 24, 142, new(0, 20));
    }

    public Card AdvertCard { get; }
    public Card CurrencyCard { get; }
    public ButtonRewardSmart Advert { get; }
    public Button Ticket { get; }
    public Button Buy { get; }
    public PriceTag Price { get; } = new();

    /// <summary>
    /// An x of 0 lines the card up with the left edge of the content, 1 with the right edge. A card
    /// is 374 wide, so the content needs 748 to keep the two apart.
    /// </summary>
    private static Card AddCard(SceneObject content, float x)
    {
        var (icon, text) = (Icons.Of(null), Texts.Dark(Texts.Big));
        var card = content.Add(new SceneObject("Offer", Rect.At(x, 0, CardWidth + 24, 340, new(0, 16)), new Image(Looks.Hollow)));
        card.Add(new SceneObject("Icon", Rect.At(.5f, 1, 72, 72, new(0, -18)), icon));
        card.Add(new SceneObject("Text", Rect.At(.5f, 1, CardWidth - 20, 70, new(0, -92)), text));
        return new Card(card, icon, text);
    }

    /// <summary>One of the two cards, and what it gives.</summary>
    public sealed record Card(SceneObject Object, Image Icon, Label Text);
}
