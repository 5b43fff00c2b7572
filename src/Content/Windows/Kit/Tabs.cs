using Keepshore.Content.Symbols;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Effects;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Makes tabs on the upper edge of a page.</summary>
public static class Tabs
{
    /// <param name="caption">Makes the caption. Called for the open, the closed and the locked tab; the locked one also says what opens it.</param>
    public static ToggleState Make(Rect rect, ToggleGroup group, Func<Label> caption, UiView? view = null)
    {
        const float Left = 60, Right = 10, Middle = 38;
        return Make(rect, group, Words(Dark(caption())), Words(caption()), view, Rect.Filling(Left, Middle, Right, 6),
            new("Caption", Rect.Filling(Left, 4, Right, Middle), caption()), new("Lock", Rect.At(0, .5f, 50, 50, new(8, 0)), Icons.Of(SymbolBook.Lock)));
    }

    /// <summary>Makes a tab with a symbol instead of a caption.</summary>
    public static ToggleState Make(Rect rect, ToggleGroup group, Picture symbol, UiView? view = null)
        => Make(rect, group, Symbol(symbol, 76), Symbol(symbol, 62), view, Rect.Filling(68, 4, 10, 6),
            new("Symbol", Rect.At(0, .5f, 52, 52, new(8, 4)), Icons.Of(symbol)), new("Lock", Rect.At(0, 0, 34, 34, new(36, 8)), Icons.Of(SymbolBook.Lock)));

    /// <param name="needed">Place of the words that say what opens the tab.</param>
    /// <param name="whenLocked">What else the locked tab shows.</param>
    private static ToggleState Make(
        Rect rect, ToggleGroup group, SceneObject caption, SceneObject captionWhenClosed, UiView? view, Rect needed,
        params ReadOnlySpan<SceneObject> whenLocked)
    {
        var toggle = new Toggle { Group = group };
        var face = new SceneObject("Face", Rect.Filling());
        var on = face.Add(Look("On", Looks.OpenTab, caption, 0));
        var off = face.Add(Look("Off", Looks.ClosedTab, captionWhenClosed, 10));
        var locked = face.Add(Look("Locked", Looks.ClosedTab, null, 10));
        var words = Texts.Light(24);
        words.Wraps = true;
        foreach (var part in whenLocked)
            locked.Add(part);
        locked.Add(new SceneObject("Needed", needed, words));
        var tab = new ToggleState(toggle) { StateOn = on, StateOff = off, StateLocked = locked, TextLocked = words, View = view };
        new SceneObject("Tab", rect, toggle, tab, new PressEffect(face)).Add(face);
        return tab;
    }

    private static SceneObject Look(string name, RoundedBox box, SceneObject? caption, float top)
    {
        var look = new SceneObject(name, Rect.Filling(0, top, 0, 0), new Image(box));
        if (caption is not null)
            look.Add(caption);
        return look;
    }

    private static SceneObject Words(Label caption) => new("Caption", Rect.Filling(18, 6, 18, 6), caption);

    private static SceneObject Symbol(Picture symbol, float size) => new("Symbol", Rect.At(.5f, .5f, size, size), Icons.Of(symbol));

    private static Label Dark(Label caption)
    {
        caption.Tint = Looks.Ink;
        caption.Outline = Colour.Clear;
        return caption;
    }
}
