using Keepshore.Content.Signs;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Game.Ui.Effects;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Makes buttons that give way under the finger.</summary>
public static class Buttons
{
    /// <summary>With words, and a sign before them if there is one.</summary>
    public static Button Wide(string name, Rect rect, ButtonLook look, Label caption, Picture? sign = null)
    {
        var (button, face) = Make(name, rect, look.Face);
        caption.Outline = look.Outline;
        float left = 22;
        if (sign is not null)
        {
            float size = rect.SizeDelta.Y * .72f;
            face.Add(new SceneObject("Sign", Rect.At(0, .5f, size, size, new(18, 0)), Icons.Of(sign)));
            left = size + 24;
        }
        face.Add(new SceneObject("Caption", Rect.Filling(left, 8, 22, 8), caption));
        return button;
    }

    /// <summary>Only a sign.</summary>
    public static Button Round(string name, Rect rect, ButtonLook look, Picture sign, float margin = 14)
    {
        var (button, face) = Make(name, rect, look.Face);
        face.Add(new SceneObject("Sign", Rect.Filling(margin, margin, margin, margin), Icons.Of(sign)));
        return button;
    }

    /// <summary>Sits on the upper right corner of a window.</summary>
    public static Button Cross() => Round("Close", Rect.At(1, 1, 92, 92, new(30, 30)), Looks.Red, SignBook.Cross, 8);

    /// <summary>Buys: what happens above, what it costs below.</summary>
    public static Button Price(string name, Rect rect, ButtonLook look, Label caption, PriceTag price) => Price(name, rect, look, caption, price.Object);

    /// <param name="price">Stands below the caption.</param>
    /// <inheritdoc cref="Price(string, Rect, ButtonLook, Label, PriceTag)"/>
    public static Button Price(string name, Rect rect, ButtonLook look, Label caption, SceneObject price)
    {
        // Who still presses for what was there before a window opened buys nothing in it.
        var (button, face) = Make(name, rect, look.Face, hasToBeChosen: true);
        caption.Outline = look.Outline;
        var upper = new Rect { AnchorMin = new(0, .5f), AnchorMax = new(1, 1), SizeDelta = new(-36, -10), AnchoredPosition = new(0, -3) };
        var lower = new Rect { AnchorMin = new(0, 0), AnchorMax = new(1, .5f), SizeDelta = new(-36, -8), AnchoredPosition = new(0, 5) };
        face.Add(new SceneObject("Caption", upper, caption));
        face.Add(new SceneObject("Price", lower)).Add(price);
        return button;
    }

    /// <summary>Unseen and as large as the screen: a press beside a window. It waits until the player has seen the window.</summary>
    public static Button Background()
    {
        var button = new Button { GreysOut = false, TakesFocus = false, WaitsForFade = true };
        _ = new SceneObject("Background", Rect.Filling(), button, new Image { Tint = Looks.Shade });
        return button;
    }

    /// <summary>Bare: whatever there is to see belongs on its face.</summary>
    /// <param name="greysOut">While it cannot be pressed.</param>
    internal static (Button Button, SceneObject Face) Make(string name, Rect rect, Panel panel, bool greysOut = true, bool hasToBeChosen = false)
    {
        var button = new Button { GreysOut = greysOut, HasToBeChosen = hasToBeChosen };
        var face = new SceneObject("Face", Rect.Filling(), new Image(panel));
        new SceneObject(name, rect, button, new PressEffect(face)).Add(face);
        return (button, face);
    }
}

/// <summary>The colours of one kind of button.</summary>
/// <param name="Outline">Round the letters on it.</param>
public sealed record ButtonLook(Panel Face, Colour Outline)
{
    public static ButtonLook Of(Colour top, Colour bottom, Colour rim, Colour outline)
        => new(new Panel { Top = top, Bottom = bottom, Rim = rim, RimWidth = 5, Foot = 7, Rounding = 34, Shine = .3f }, outline);
}
