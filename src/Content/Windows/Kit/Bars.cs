using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Makes bars that fill from the left, to show a value or to set one.</summary>
public static class Bars
{
    private const float Inset = 4;

    /// <summary>Makes a bar that only shows a value. It lets presses through.</summary>
    public static Slider Make(string name, Rect rect, RoundedBox track, RoundedBox fill, Label? caption = null)
    {
        var slider = MakeSlider(name, rect, track, fill);
        slider.IsInteractable = false;
        slider.Object.Add(new Group { StopsPresses = false });
        if (caption is not null)
            slider.Object.Add(new SceneObject("Caption", Rect.Filling(16, 0, 16, 0), caption));
        return slider;
    }

    /// <summary>Makes a bar whose knob the player can drag.</summary>
    public static Slider WithKnob(string name, Rect rect)
    {
        float size = rect.SizeDelta.Y + 18;
        var knob = new Rect { AnchorMin = new(0, .5f), AnchorMax = new(0, .5f), SizeDelta = new(size, size) };
        var slider = MakeSlider(name, rect, Looks.LightTrack, Looks.GreenFill);
        slider.Bar!.Object.Parent!.Add(new SceneObject("Knob", knob, new Image(Looks.Knob)));
        slider.Handle = knob;
        return slider;
    }

    private static Slider MakeSlider(string name, Rect rect, RoundedBox track, RoundedBox fill)
    {
        // Leaves room for the round ends: the shortest bar is a circle, and a full one reaches the edge.
        float endRadius = rect.SizeDelta.Y / 2;
        var bar = new Rect { AnchorMin = new(0, 0), AnchorMax = new(0, 1), SizeDelta = new(rect.SizeDelta.Y - Inset * 2, -Inset * 2) };
        var slider = new Slider();
        new SceneObject(name, rect, slider, new Image(track))
            .Add(new SceneObject("Track", Rect.Filling(endRadius, 0, endRadius, 0)))
            .Add(new SceneObject("Bar", bar, new Image(fill)));
        slider.Bar = bar;
        return slider;
    }
}
