/*
 * Builds the page about a building by changing an ordinary WindowFrame. Make hides the frame's own
 * close button and shade, moves the body to the bottom edge, and puts a level disc, a text column
 * and a confirming button side by side. The column holds both a text and a list, whose
 * UiCollection makes one Line for each upgraded value.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Atmospheres;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Game.Construction.Presentations;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Content.Windows;

/// <summary>The look of the page about a building. It is low, so that the building itself is visible.</summary>
public static class BuildingPage
{
    /// <summary>
    /// TextWidth is 590: Make keeps 150 free on either side of the text for the discs, and a
    /// further 90 is left for margins.
    /// </summary>
    private const float Width = 980, TextWidth = Width - 390, DiscSize = 124, LineHeight = 58;

    public static readonly Template<UiBuildingAccentView> Template = new(nameof(UiBuildingAccentView), Make);

    private static readonly Template<UiItemBuildingUpgradeView> Line = new(nameof(UiItemBuildingUpgradeView), static () =>
    {
        var (caption, before, after) = (Texts.Soft(Texts.Normal), Texts.Soft(Texts.Normal), Texts.Dark(Texts.Big));
        var line = new SceneObject("Line", Rect.Sized(TextWidth, 60));
        line.Add(new SceneObject("Caption", Rect.At(0, .5f, 300, LineHeight), caption.ToTheLeft()));
        // The caption's 300 and these 284 leave 6 of the line's 590 units between them. Inside,
        // the old value and the arrow take 138 and the gap 4, so the new value gets the remaining
        // 142 through Share.
        var values = line.Add(new SceneObject("Values", Rect.At(1, .5f, 284, LineHeight), new Row { Spacing = 4 }));
        var then = values.Add(new SceneObject("Then", Rect.Sized(138, LineHeight)));
        then.Add(new SceneObject("Before", Rect.At(0, .5f, 96, LineHeight), before));
        then.Add(new SceneObject("Arrow", Rect.At(1, .5f, 34, 34), Icons.Of(SymbolBook.Becomes)));
        values.Add(new SceneObject("After", new Rect { SizeDelta = new(0, LineHeight), Share = 1 }, after));
        return line.Add(new UiItemBuildingUpgradeView
        {
            textCaptionUpgradeTitle = caption, textValueBefore = before, textValueAfter = after,
        });
    });

    private static UiBuildingAccentView Make()
    {
        var caption = Texts.Title();
        var frame = new WindowFrame(Width, 300, caption);
        frame.Close.Object.IsActive = false;
        // The background is made transparent rather than inactive, since it still serves as
        // buttonCloseBack.
        frame.Background.Object.Require<Image>().Tint = Looks.Shade.WithAlpha(0);
        // The anchors and the pivot all go to the middle of the lower edge, so that the 40 below
        // is the gap under the page. With a pivot at its centre, a page 300 high would reach from
        // -110 to 190 and lose its lower part.
        frame.Body.AnchorMin = new(.5f, 0);
        frame.Body.AnchorMax = new(.5f, 0);
        frame.Body.Pivot = new(.5f, 0);
        frame.Body.AnchoredPosition = new(0, 40);

        var (level, words) = (Texts.Light(60, Looks.Blue.Outline), Texts.Dark(Texts.Big));
        frame.Content.Add(new SceneObject("Level", Rect.At(0, .5f, DiscSize, DiscSize, new(0, 4)), new Image(Looks.LevelDisc)))
            .Add(new SceneObject("Number", Rect.Filling(12, 12, 12, 12), level));
        var text = frame.Content.Add(new SceneObject("Text", Rect.Filling(150, 0, 150, 0), new Column { Spacing = 2 }));
        text.Add(new SceneObject("Words", Rect.Sized(TextWidth, 150), words));
        // Has no fixed height, because the number of lines depends on what the collection is
        // given.
        var lines = text.Add(new SceneObject("Lines", Rect.Sized(TextWidth, null), new Column()));
        var ok = Buttons.Round("Ok", Rect.At(1, .5f, DiscSize, DiscSize, new(0, 4)), Looks.Green, SymbolBook.Tick);
        frame.Content.Add(ok.Object);
        return frame.Root.Add(new UiBuildingAccentView
        {
            Body = frame.Body,
            buttonCloseBack = frame.Background,
            buttonClose = ok,
            textCaption = caption,
            textLevel = level,
            textCaptionUpgradeTitle = words,
            collectionUiItemBuildingUpgradeView = lines.Add(new UiCollection<UiItemBuildingUpgradeView>(lines, Line)),
            fog = frame.Root.Add(new Atmosphere { Haze = 0xEAF4F2, HazeLimit = .92f }),
        });
    }
}
