/*
 * Builds a window that shows one item with a caption, a description and a single button to
 * confirm. The item hangs on the frame's root, apart from the body, and the view gets its rect as
 * well as the objects to hide around it.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Progression.Hints;

namespace Keepshore.Content.Windows;

/// <summary>The look of the window that presents a new feature.</summary>
public static class NewFeatureWindow
{
    /// <summary>
    /// The rounding far exceeds half of the 290 wide square it is used on, which makes the glow a
    /// disc.
    /// </summary>
    private static readonly RoundedBox Glow = new() { Top = 0xFFF6C8, Bottom = 0xFFE08A, Rounding = 999, Shine = 0, Line = 0xFFFFFF, LineWidth = 8 };

    public static readonly Template<UiNewFeatureView> Template = new(nameof(UiNewFeatureView), Make);

    private static UiNewFeatureView Make()
    {
        var frame = new WindowFrame(720, 720, Texts.Title().Says("ui_newFeature_title"));
        // The cross is switched off, and the Ok button below is given to the view as buttonClose
        // in its place.
        frame.Close.Object.IsActive = false;
        var (icon, caption, description) = (Icons.Of(null), Texts.Dark(Texts.Big), Texts.Soft());
        frame.Content.Add(new SceneObject("Glow", Rect.At(.5f, 1, 290, 290, new(0, -8)), new Image(Glow)));
        // Counted from the bottom, the button spans 10 to 118, the description 138 to 222 and the
        // caption 226 to 290. A taller text needs the ones above it moved.
        frame.Content.Add(new SceneObject("Caption", Rect.At(.5f, 0, 620, 64, new(0, 226)), caption));
        frame.Content.Add(new SceneObject("Description", Rect.At(.5f, 0, 620, 84, new(0, 138)), description));
        var ok = Buttons.Wide("Ok", Rect.At(.5f, 0, 320, 108, new(0, 10)), Looks.Green, Texts.Light(Texts.Big).Says("general_ok"));
        frame.Content.Add(ok.Object);
        // The item is outside the body, because the rest of the window is hidden while the item flies to its button.
        var item = Rect.At(.5f, .5f, 210, 210, new(0, 115));
        // The star is a child of the item, so it travels along. The glow stays behind in the
        // content, which has its own origin, so moving the item means moving the glow separately.
        frame.Root.Add(new SceneObject("Item", item, icon)).Add(new SceneObject("Star", Rect.At(1, 1, 76, 76, new(14, 10)), Icons.Of(SymbolBook.New)));
        return frame.Root.Add(new UiNewFeatureView
        {
            Body = frame.Body,
            icon = icon,
            caption = caption,
            description = description,
            buttonClose = ok,
            itemNewFeatureRectTransform = item,
            hiddenRoots = [frame.Body.Object, frame.Background.Object],
        });
    }
}
