using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Display;

namespace Keepshore.Content.Windows.Kit;

/// <summary>The parts that most windows share: the darkened game behind, paper, a title on a ribbon, and a close button.</summary>
public sealed class WindowFrame
{
    /// <summary>Height of a window with a title, minus that of its content.</summary>
    public const float HeightAroundContent = TitleMargin + Margin;

    private const float Margin = 40, TitleMargin = 76;

    /// <summary>Height of the ribbon with the title, and of its part above the paper.</summary>
    private const float RibbonHeight = 96, RibbonRise = 54;

    /// <summary>Maximum height of the counters at the upper edge of the screen. A title below them leaves the player's coins in view.</summary>
    private const float CountersHeight = 108;

    /// <param name="close">In place of the cross.</param>
    public WindowFrame(float width, float height, Label? title = null, Button? close = null)
    {
        Background = Buttons.Background();
        Close = close ?? Buttons.Cross();
        Body = Rect.At(.5f, .5f, width, height, new(0, title is null ? 0 : MiddleOf(height)));
        Root = new SceneObject("Window", Rect.Filling(), new Group(), new Canvas { HoldsFocus = true });
        Root.Add(Background.Object);
        var body = Root.Add(new SceneObject("Body", Body, new Image(Looks.Paper)));
        Content = body.Add(new SceneObject("Content", Rect.Filling(Margin, title is null ? Margin : TitleMargin, Margin, Margin)));
        if (title is not null)
            body.Add(MakeRibbon(title, MathF.Min(width * .68f, 760)));
        body.Add(Close.Object);
    }

    /// <summary>Returns how far the middle of a window with a title lies above that of the screen.</summary>
    internal static float MiddleOf(float height) => MathF.Min(-24, Screen.Design.Y / 2 - CountersHeight - RibbonRise - height / 2);

    /// <summary>Makes a window that only asks or says something. It has no close button.</summary>
    public static WindowFrame Small(float width, float height)
    {
        var frame = new WindowFrame(width, height);
        frame.Close.Object.IsActive = false;
        return frame;
    }

    public SceneObject Root { get; }

    /// <summary>The paper, which pulses when the window opens.</summary>
    public Rect Body { get; }

    /// <summary>The area between the title and the edges.</summary>
    public SceneObject Content { get; }

    public Button Close { get; }
    public Button Background { get; }

    private static SceneObject MakeRibbon(Label title, float width)
    {
        var place = new Rect
        {
            AnchorMin = new(.5f, 1), AnchorMax = new(.5f, 1), SizeDelta = new(width, RibbonHeight), AnchoredPosition = new(0, RibbonRise - RibbonHeight / 2),
        };
        var ribbon = new SceneObject("Title", place);
        ribbon.Add(new SceneObject("Left", Rect.At(0, .5f, 120, RibbonHeight * .72f, new(-58, -14)), new Image(Looks.RibbonEnd)));
        ribbon.Add(new SceneObject("Right", Rect.At(1, .5f, 120, RibbonHeight * .72f, new(58, -14)), new Image(Looks.RibbonEnd)));
        ribbon.Add(new SceneObject("Plate", Rect.Filling(), new Image(Looks.Ribbon)));
        ribbon.Add(new SceneObject("Caption", Rect.Filling(34, 8, 34, 10), title));
        return ribbon;
    }
}
