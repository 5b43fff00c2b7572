using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Content.Buildings;

/// <summary>The signs of the zones where buildings are paid for, of construction sites and of locked buildings.</summary>
public static class ZoneSigns
{
    /// <summary>Side of the zone in which a building is paid for, in metres.</summary>
    public const float ZoneSize = 3;

    private const float PriceSize = 74;

    /// <summary>Maximum width of a note, and the size of its letters, in units of its canvas.</summary>
    private const float NoteWidth = 900, NoteSize = 54;

    /// <summary>Distance from a note's text to its left and right edge, and to its upper and lower one, in units of its canvas.</summary>
    private const float NoteMargin = 22, NotePadding = 5;

    /// <summary>Maximum number of lines in a note under a price, which is a sentence, and in one that only says what to do.</summary>
    private const int GainLines = 3, AdviceLines = 2;

    /// <summary>Distance within which the sign of a locked building is visible, in metres.</summary>
    private const float SignRange = 9;

    /// <summary>The picture of a good, with an amount below it.</summary>
    public static readonly Template<UiCurrencyView> Price = new("Price", static () => MakePrice(showsSource: false));

    /// <summary>The same as a part of a price, which shows where the player gets what he lacks.</summary>
    private static readonly Template<UiCurrencyView> Cost = new("Price", static () => MakePrice(showsSource: true));

    /// <summary>Makes the mark and the signs of the zone for a new building.</summary>
    public static CanvasBuild New() => WithPlate(GroundMarks.New(ZoneSize));

    /// <summary>Makes the mark and the signs of the zone for a building's next level.</summary>
    public static CanvasBuild Next(bool opensWindow) => WithPlate(GroundMarks.Next(ZoneSize, opensWindow));

    /// <summary>Makes the sign with the remaining time of a construction, a button to shorten it, and one to claim the result.</summary>
    public static UiTimerBuildingView Timer()
    {
        var sign = WorldSigns.AtBuilding("Timer", 320, 200, lift: 3.4f);
        sign.IsActive = false;
        var time = Texts.Light(44);
        var fill = new Image(Looks.GreenFill) { Fill = Fill.FromLeft };
        var bar = sign.Add(new SceneObject("Bar", Rect.At(.5f, 1, 300, 62, new(0, -6)), new Image(Looks.DarkTrack)));
        bar.Add(new SceneObject("Fill", Rect.Filling(6, 6, 6, 6), fill));
        bar.Add(new SceneObject("Time", Rect.Filling(), time));
        var speedUp = Buttons.Round("SpeedUp", Rect.At(.5f, 0, 104, 104, new(0, 12)), Looks.Gold, SymbolBook.Clock);
        var claim = Buttons.Round("Claim", Rect.At(.5f, 0, 104, 104, new(0, 12)), Looks.Green, SymbolBook.Tick);
        sign.Add(speedUp.Object);
        sign.Add(claim.Object);
        return sign.Add(new UiTimerBuildingView { textTimer = time, imageSliderProgress = fill, buttonSpeedup = speedUp, buttonClaim = claim });
    }

    /// <summary>Makes the sign that says what a locked building requires.</summary>
    public static CanvasRequiredLevel Required()
    {
        var sign = WorldSigns.AtBuilding("Required", 500, 440, lift: 3.6f, SignRange);
        // Scales the sign down, so that it doesn't hide the hero beside it.
        sign.Transform.LocalScale *= .55f;
        var (caption, level) = (Texts.Light(66), Texts.Light(66));
        var plate = sign.Add(new SceneObject("Plate", Rect.At(.5f, 0, null, null), new Image(Looks.Tip),
            new Row { Padding = new Edges(32, 48, 32, 20), Spacing = 8 }));
        plate.Add(new SceneObject("Caption", Rect.Sized(null, null), caption));
        var star = plate.Add(new SceneObject("Level", Rect.Sized(160, 160), Icons.Of(Icons.Star)));
        star.Add(new SceneObject("Number", Rect.Filling(), level));
        var padlock = Rect.At(.5f, 1, 120, 120, new(0, 60));
        padlock.IgnoresLayout = true;
        plate.Add(new SceneObject("Lock", padlock, Icons.Of(SymbolBook.Lock)));
        return sign.Add(new CanvasRequiredLevel { textCaption = caption, textLevel = level, iconLevelStar = star });
    }

    /// <summary>Adds the note to a mark without a price that tells the hero to come again.</summary>
    public static SceneObject AddAdvice(SceneObject mark) => AddNote(mark, MakeNote("Again", "mark_again"));

    /// <summary>Adds the note to a machine that tells the hero to come again with more, since it takes goods once a visit.</summary>
    public static SceneObject AddEnough(SceneObject mark) => AddNote(mark, MakeNote("Enough", "mark_enough"));

    /// <summary>Adds the note to a stall that tells the hero to stay, since he sells for as long as he stands there.</summary>
    public static SceneObject AddStay(SceneObject mark) => AddNote(mark, MakeNote("Stay", "mark_stay"));

    /// <summary>Adds the note to a mark that says its name while the hero stands there.</summary>
    /// <param name="caption">Key of the name.</param>
    public static SceneObject AddName(SceneObject mark, string caption) => AddNote(mark, MakeNote("Name", caption));

    private static SceneObject AddNote(SceneObject mark, SceneObject note)
    {
        var sign = WorldSigns.AtMark("Advice", NoteWidth, HeightOf(AdviceLines), .4f);
        sign.Transform.LocalPosition -= new Vector3(0, 0, ZoneSize / 2 + 1.4f);
        sign.Add(new Column());
        mark.Add(sign);
        return sign.Add(note);
    }

    private static UiCurrencyView MakePrice(bool showsSource)
    {
        var (icon, amount) = (Icons.Of(null), Texts.Light(PriceSize));
        var price = new SceneObject("Price", Rect.Sized(PriceSize * 1.8f, PriceSize * 1.7f));
        price.Add(new SceneObject("Icon", Rect.At(.5f, 1, PriceSize * 1.2f, PriceSize * 1.2f), icon));
        price.Add(new SceneObject("Amount", Rect.At(.5f, 0, PriceSize * 1.8f, PriceSize), amount));
        return price.Add(new UiCurrencyView { icon = icon, textAmount = amount, Source = showsSource ? Buttons.Source(price) : null });
    }

    private static SceneObject MakeNote(string name, string text)
    {
        var note = MakeNote(name, Texts.Light(NoteSize).Says(text));
        note.Add(new LocalizationHelper());
        return note;
    }

    private static SceneObject MakeNote(string name, Label words)
    {
        (words.Wraps, words.MaxWidth) = (true, NoteWidth - 2 * NoteMargin);
        var note = new SceneObject(name, Rect.Sized(null, null), new Image(Looks.Tip), new Row { Padding = new Edges(NoteMargin, NotePadding) })
            { IsActive = false };
        note.Add(new SceneObject("Words", Rect.Sized(null, null), words));
        return note;
    }

    private static float HeightOf(int lines) => lines * NoteSize * 1.37f + 2 * NotePadding;

    /// <summary>Adds the plate for a hero who stands on the mark.</summary>
    private static CanvasBuild WithPlate(PayableMark mark)
    {
        const float PriceHeight = PriceSize * 2, Top = 1.6f;
        float height = PriceHeight + HeightOf(GainLines) + HeightOf(AdviceLines);
        var board = WorldSigns.AtMark("Board", NoteWidth, height, lift: Top - height / 2 / WorldSigns.UnitsPerMetre);
        board.Transform.LocalPosition -= new Vector3(0, 0, ZoneSize / 2 + 3.2f);
        board.Add(new Column { Align = new Vector2(.5f, 1) });
        var prices = board.Add(new SceneObject("Prices", Rect.Sized(null, PriceHeight), new Image(Looks.Tip),
            new Row { Padding = new Edges(14, 0), Spacing = 14 }) { IsActive = false });
        var gain = Texts.Light(NoteSize);
        board.Add(MakeNote("Gain", gain));
        var advice = board.Add(MakeNote("Again", "mark_pay"));

        var sign = new SceneObject("Price");
        sign.Add(mark.Ground);
        sign.Add(board);
        var help = MakeHelp();
        sign.Add(help.Object);
        return sign.Add(new CanvasBuild(mark.Prices, sign.Add(new UiCollection<UiCurrencyView>(prices, Cost)))
        {
            MissingColour = Looks.MissingOnDark,
            Light = mark.Light,
            Advice = advice,
            Gain = gain,
            imageProgress = mark.Filling,
            imagePause = mark.Pause,
            Help = help,
        });
    }

    /// <summary>
    /// Makes the buttons that help with the price. They hang above the heads of people in the zone, and only once the hero rests: while he walks, they could
    /// cover the mark to which he is going.
    /// </summary>
    private static ZoneHelp MakeHelp()
    {
        const float Size = 150;
        var sign = WorldSigns.AtMark("Help", Size * 3.2f, Size, 3.2f);
        sign.IsActive = false;
        var row = sign.Add(new SceneObject("Both", Rect.Filling(), new Row { Spacing = 20 }));

        var sold = Icons.Of(null);
        var market = Buttons.Round("Market", Rect.Sized(Size, Size), Looks.Blue, SymbolBook.Trade, 20);
        market.Object.Add(new SceneObject("Sold", Rect.At(1, 1, 92, 92, new(22, 20)), sold));

        var (goods, payment, price) = (new PriceTag(size: 56), GiftButtons.Payment(62), new SceneObject("Get", Rect.Filling(), new Row { Spacing = 12 }));
        price.Add(new SceneObject("Words", Rect.Sized(130, 56), Texts.Light(Texts.Normal, Looks.Gold.Outline).Says(GiftButtons.Take)));
        price.Add(payment.Object);
        var gift = Buttons.Price("Gift", Rect.Sized(Size * 1.8f, Size), Looks.Gold, goods.Object, price);
        gift.Object.Add(new LocalizationHelper());
        // The first Tab leads here, and then to the price.
        gift.IsMain = true;
        row.Add(market.Object);
        row.Add(gift.Object);
        return sign.Add(new ZoneHelp
        {
            marketInfo = market.Object.Add(new UiCanvasResourcesMarketInfoItem { button = market, icon = sold }),
            resourcesButton = gift.Object.Add(new UiCanvasResourcesButtonRwItem { button = gift, uiCurrencyView = goods.AddView(), payment = payment }),
        });
    }
}
