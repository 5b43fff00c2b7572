using Keepshore.Content.Symbols;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui.Effects;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Makes the buttons of windows, panels and signs.</summary>
public static class Buttons
{
    /// <summary>Makes a button with a caption, and a symbol in front of it if one is given.</summary>
    public static Button Wide(string name, Rect rect, ButtonLook look, Label caption, Picture? symbol = null)
    {
        var (button, face) = Make(name, rect, look.Face);
        caption.Outline = look.Outline;
        float left = 22;
        if (symbol is not null)
        {
            float size = rect.SizeDelta.Y * .72f;
            face.Add(new SceneObject("Symbol", Rect.At(0, .5f, size, size, new(18, 0)), Icons.Of(symbol)));
            left = size + 24;
        }
        face.Add(new SceneObject("Caption", Rect.Filling(left, 8, 22, 8), caption));
        return button;
    }

    /// <summary>Makes a button with only a symbol.</summary>
    public static Button Round(string name, Rect rect, ButtonLook look, Picture symbol, float margin = 14)
    {
        var (button, face) = Make(name, rect, look.Face);
        face.Add(new SceneObject("Symbol", Rect.Filling(margin, margin, margin, margin), Icons.Of(symbol)));
        return button;
    }

    /// <summary>Makes the close button on the upper right corner of a window.</summary>
    public static Button Cross() => Exit(Looks.Red, SymbolBook.Cross);

    /// <summary>Makes a close button that leads back to the window behind.</summary>
    public static Button Back() => Exit(Looks.Blue, SymbolBook.Back);

    /// <summary>Makes a button that buys something: the caption above, the price below.</summary>
    public static Button Price(string name, Rect rect, ButtonLook look, Label caption, PriceTag price) => Price(name, rect, look, caption, price.Object);

    /// <param name="price">The object below the caption.</param>
    /// <inheritdoc cref="Price(string, Rect, ButtonLook, Label, PriceTag)"/>
    public static Button Price(string name, Rect rect, ButtonLook look, Label caption, SceneObject price)
    {
        caption.Outline = look.Outline;
        return Price(name, rect, look, new SceneObject("Text", Rect.Filling(), caption), price);
    }

    /// <param name="caption">The object above the price.</param>
    /// <inheritdoc cref="Price(string, Rect, ButtonLook, Label, SceneObject)"/>
    public static Button Price(string name, Rect rect, ButtonLook look, SceneObject caption, SceneObject price)
    {
        var (button, face) = Make(name, rect, look.Face, isCostly: true);
        var upper = new Rect { AnchorMin = new(0, .5f), AnchorMax = new(1, 1), SizeDelta = new(-36, -10), AnchoredPosition = new(0, -3) };
        var lower = new Rect { AnchorMin = new(0, 0), AnchorMax = new(1, .5f), SizeDelta = new(-36, -8), AnchoredPosition = new(0, 5) };
        face.Add(new SceneObject("Caption", upper)).Add(caption);
        face.Add(new SceneObject("Price", lower)).Add(price);
        return button;
    }

    /// <summary>Makes a plate with a padlock, which covers a button and says what it requires.</summary>
    public static (SceneObject Plate, Label Needed) Locked(Rect rect)
    {
        var needed = Texts.Light();
        needed.Wraps = true;
        var plate = new SceneObject("Wait", rect, new Image(Looks.Tip));
        plate.Add(new SceneObject("Lock", Rect.At(0, .5f, 84, 84, new(20, 0)), Icons.Of(SymbolBook.Lock)));
        plate.Add(new SceneObject("Needed", Rect.Filling(112, 12, 18, 12), needed));
        return (plate, needed);
    }

    /// <summary>Makes a button that darkens the screen behind a window and receives the presses beside it.</summary>
    public static Button Background()
    {
        var button = new Button { GreysOut = false, TakesFocus = false };
        _ = new SceneObject("Background", Rect.Filling(), button, new Image { Tint = Looks.Shade });
        return button;
    }

    /// <summary>Makes a button of an amount: a press shows where the player gets it.</summary>
    public static SourceButton Source(SceneObject amount)
    {
        amount.Add(new Button { GreysOut = false, YieldsToStick = true });
        amount.Add(new PressEffect(amount));
        return amount.Add(new SourceButton());
    }

    private static Button Exit(ButtonLook look, Symbol symbol)
    {
        var exit = Round("Close", Rect.At(1, 1, 92, 92, new(30, 30)), look, symbol, 8);
        exit.IsExit = true;
        return exit;
    }

    /// <summary>Makes an empty button. The caller adds the content to the face.</summary>
    /// <param name="greysOut">Whether the button turns grey while it can't be pressed.</param>
    internal static (Button Button, SceneObject Face) Make(string name, Rect rect, RoundedBox look, bool greysOut = true, bool isCostly = false)
    {
        var button = new Button { GreysOut = greysOut, IsCostly = isCostly };
        var face = new SceneObject("Face", Rect.Filling(), new Image(look));
        new SceneObject(name, rect, button, new PressEffect(face)).Add(face);
        return (button, face);
    }
}

/// <summary>Colours of a kind of button.</summary>
/// <param name="Outline">Colour of the outline of its letters.</param>
public sealed record ButtonLook(RoundedBox Face, Colour Outline)
{
    public static ButtonLook Of(Colour top, Colour bottom, Colour rim, Colour outline)
        => new(new RoundedBox { Top = top, Bottom = bottom, Rim = rim, RimWidth = 5, Foot = 7, Rounding = 34, Shine = .3f }, outline);
}
