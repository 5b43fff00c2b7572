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
    /// <param name="caption">Makes the caption. Called twice, for the open and for the closed tab; a locked one shows a lock and what opens it instead.</param>
    public static ToggleState Make(Rect rect, ToggleGroup group, Func<Label> caption, UiView? view = null)
        => Make(rect, group, Words(Dark(caption())), Words(caption()), view);

    /// <summary>Makes a tab with a symbol instead of a caption.</summary>
    public static ToggleState Make(Rect rect, ToggleGroup group, Picture symbol, UiView? view = null)
        => Make(rect, group, Symbol(symbol, 76), Symbol(symbol, 62), view);

    private static ToggleState Make(Rect rect, ToggleGroup group, SceneObject caption, SceneObject captionWhenClosed, UiView? view)
    {
        var toggle = new Toggle { Group = group };
        var face = new SceneObject("Face", Rect.Filling());
        var on = face.Add(Look("On", Looks.OpenTab, caption, 0));
        var off = face.Add(Look("Off", Looks.ClosedTab, captionWhenClosed, 10));
        var locked = face.Add(Look("Locked", Looks.ClosedTab, null, 10));
        var needed = Texts.Light(24);
        needed.Wraps = true;
        locked.Add(new SceneObject("Lock", Rect.At(0, .5f, 50, 50, new(8, 0)), Icons.Of(SymbolBook.Lock)));
        locked.Add(new SceneObject("Needed", Rect.Filling(60, 4, 10, 6), needed));
        var tab = new ToggleState(toggle) { StateOn = on, StateOff = off, StateLocked = locked, TextLocked = needed, View = view };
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
