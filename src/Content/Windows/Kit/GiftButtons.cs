using Keepshore.Content.Symbols;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Visuals;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Makes the golden buttons that give something for a ticket or an advert. Both have the same place, because at most one of them is visible.</summary>
public static class GiftButtons
{
    /// <summary>Key of the usual caption. Only what is free says "Collect".</summary>
    public const string Take = "general_get";

    /// <summary>Height by which buttons with an explanation of one or two lines stand above the lower edge of a window's content.</summary>
    public const float RoomForLine = 36, RoomForLines = RoomForLine + LineHeight;

    /// <summary>Height of a line below the buttons, and the distance between them, which leaves room for the ring of the focus.</summary>
    private const float LineHeight = 32, LineGap = 24;

    /// <summary>Adds both buttons.</summary>
    /// <param name="rect">Makes the place. Called once for each button.</param>
    /// <param name="caption">Makes the caption. Called once for each button.</param>
    public static (ButtonRewardSmart Advert, Button Ticket) Add(SceneObject parent, Func<Rect> rect, Func<Label> caption)
    {
        var (advert, ticket) = (ForAdvert(rect(), caption()), ForTicket(rect(), caption()));
        parent.Add(advert.Object);
        parent.Add(ticket.Object);
        return (advert, ticket);
    }

    /// <summary>Adds both buttons for a gift that can change. Their captions say how much they give, and an icon on their corners what it is.</summary>
    /// <inheritdoc cref="Add"/>
    public static (ButtonRewardSmart Advert, Button Ticket, UiCurrencyViewBase OfAdvert, UiCurrencyViewBase OfTicket) AddHelp(
        SceneObject parent, Func<Rect> rect)
    {
        var (ofAdvert, ofTicket) = (Texts.Light(Texts.Big), Texts.Light(Texts.Big));
        var (advert, ticket) = (ForAdvert(rect(), ofAdvert), ForTicket(rect(), ofTicket));
        parent.Add(advert.Object);
        parent.Add(ticket.Object);
        return (advert, ticket, AddIcon(advert.Object, ofAdvert), AddIcon(ticket.Object, ofTicket));
    }

    /// <summary>Adds a text below each of the two buttons, which says what a ticket is, or what happens without one.</summary>
    /// <param name="width">Width of the text, in units of the canvas.</param>
    /// <param name="right">Distance from the middle of the buttons to that of the text.</param>
    public static void Explain(ButtonRewardSmart advert, Button ticket, float width, float right = 0, int lines = 1)
    {
        advert.objectsHideIfInactive = [AddNote(advert.Object, "advert_price")];
        AddNote(ticket.Object, "ticket_price");

        SceneObject AddNote(SceneObject button, string key)
        {
            var text = Texts.Soft(26).Says(key);
            text.Wraps = lines > 1;
            return button.Add(new SceneObject("Note", Rect.At(.5f, 0, width, lines * LineHeight, new(right, -lines * LineHeight - LineGap)), text));
        }
    }

    /// <summary>Makes both buttons for a larger reward, and above them its amount.</summary>
    public static UiLargerRewardView LargerReward(Rect rect)
    {
        List<Label> captions = [];
        var place = new SceneObject("Larger", rect);
        var (advert, ticket) = Add(place, static () => Rect.Filling(), () =>
        {
            captions.Add(Texts.Light());
            return captions[^1];
        });
        var amount = new PriceTag();
        Explain(advert, ticket, rect.SizeDelta.X + 20, lines: 2);
        // Above the ring of the focus, which would cover the number.
        place.Add(new SceneObject("Amount", Rect.At(.5f, 1, 250, 62, new(0, 92)), new Image(Looks.Pill) { StopsPresses = false })).Add(amount.Object);
        foreach (var button in (SceneObject[])[advert.Object, ticket.Object])
            Sparkles.Add(button, Rect.At(0, 1, 84, 84, new(-20, 20)), .6f, new Feedback { Shake = .06f });
        return place.Add(new UiLargerRewardView
        {
            buttonReward = advert, buttonTickets = ticket, captions = captions, currencyView = amount.AddView(),
        });
    }

    public static Button ForTicket(Rect rect, Label caption) => Buttons.Price("Ticket", rect, Looks.Gold, caption, new PriceTag(Icons.Ticket, "1"));

    /// <summary>
    /// Makes the icon that shows how the player pays for a gift in the world: a ticket, a postcard for an advert, or a clock while he has to wait.
    /// </summary>
    public static UiPaymentView Payment(float size)
    {
        var payment = new SceneObject("Payment", Rect.Sized(size, size));
        return payment.Add(new UiPaymentView
        {
            Ticket = AddIcon("Ticket", Icons.Ticket), Postcard = AddIcon("Postcard", SymbolBook.Postcard), Clock = AddIcon("Clock", SymbolBook.Clock),
        });

        SceneObject AddIcon(string name, Picture picture) => payment.Add(new SceneObject(name, Rect.Filling(), Icons.Of(picture)));
    }

    /// <summary>
    /// Makes the button for an advert. Until one is ready, the button is grey and shows a clock, and after a press also the time that is left.
    /// </summary>
    public static ButtonRewardSmart ForAdvert(Rect rect, Label caption)
    {
        var countdown = Texts.Light();
        var icon = new SceneObject("Icon", Rect.At(.5f, .5f, 60, 60));
        var postcard = icon.Add(new SceneObject("Postcard", Rect.Filling(), Icons.Of(SymbolBook.Postcard)));
        var clock = icon.Add(new SceneObject("Clock", Rect.Filling(), Icons.Of(SymbolBook.Clock)));
        var button = Buttons.Price("Advert", rect, Looks.Gold, caption, icon);
        var wait = icon.Parent!.Add(new SceneObject("Wait", Rect.Filling()) { IsActive = false });
        wait.Add(new SceneObject("Clock", Rect.At(.5f, .5f, 54, 54, new(-70, 0)), Icons.Of(SymbolBook.Clock)));
        wait.Add(new SceneObject("Left", Rect.At(.5f, .5f, 130, 54, new(34, 0)), countdown));
        return button.Object.Add(new ButtonRewardSmart
        {
            Button = button, rootIconAd = icon, rootLoaderAd = wait, textCountdown = countdown,
            iconReady = postcard, iconLater = clock,
        });
    }

    private static UiCurrencyViewBase AddIcon(SceneObject button, Label amount)
    {
        // Width by which the icon would cover the caption.
        const float Covered = 60;
        (amount.Rect.SizeDelta, amount.Rect.AnchoredPosition) = (new(-Covered, 0), new(Covered / 2, 0));
        var icon = Icons.Of(null);
        button.Add(new SceneObject("Gift", Rect.At(0, 1, 84, 84, new(-18, 20)), icon));
        return button.Add(new UiCurrencyViewBase { icon = icon, textAmount = amount });
    }
}
