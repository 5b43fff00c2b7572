using Keepshore.Content.Models;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Game.Ui;

namespace Keepshore.Content.Windows;

/// <summary>The look of the window that says one thing.</summary>
public static class NoticeWindow
{
    public static readonly Template<UiNotificationOk> Template = new("UiNotificationOk", Make);

    private static readonly Panel Paper = new() { Top = 0xFFF8E7, Bottom = 0xF7E3B8, Rim = 0x7A5232, RimWidth = 8, Foot = 8, Rounding = 40 };
    private static readonly Panel Green = new() { Top = 0x8FDC5B, Bottom = 0x55B23A, Rim = 0x2F6B25, Rounding = 28 };

    private static UiNotificationOk Make()
    {
        var text = new Label("", 44) { Tint = Palette.Ink };
        var (ok, background) = (new Button(), new Button { GreysOut = false });
        var window = new UiNotificationOk { textDescription = text, buttonOk = ok, buttonCloseBg = background };
        var root = new SceneObject("", Rect.Filling(), window);
        root.Add(new SceneObject("Background", Rect.Filling(), background, new Image { Tint = new Colour(0x14, 0x28, 0x3C, 0x90) }));
        var panel = root.Add(new SceneObject("Panel", Rect.At(.5f, .5f, 980, 440), new Image(Paper)));
        panel.Add(new SceneObject("Text", Rect.Filling(60, 50, 60, 160), text));
        panel.Add(new SceneObject("Ok", Rect.At(.5f, 0, 280, 96, new(0, 44)), ok, new Image(Green)))
            .Add(new SceneObject("Caption", Rect.Filling(10, 8, 10, 8), new Label("OK", 48) { Outline = 0x2F6B25 }));
        return window;
    }
}
