using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ui.Effects;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Makes switches with two states.</summary>
public static class Switches
{
    /// <summary>Makes a button whose knob shows the state. The owner sets the colour of the track and moves the knob.</summary>
    public static (Button Button, Image Track, Slider Slider) Make(Rect rect)
    {
        float height = rect.SizeDelta.Y, inset = height / 2;
        var button = new Button { GreysOut = false };
        var track = new Image(Looks.SwitchTrack);
        var face = new SceneObject("Face", Rect.Filling(), track);
        var knob = new Rect { AnchorMin = new(0, .5f), AnchorMax = new(0, .5f), SizeDelta = new(height - 8, height - 8) };
        var slider = new Slider { IsInteractable = false, Handle = knob };
        face.Add(new SceneObject("Slider", Rect.Filling(inset, 0, inset, 0), slider, new Group { StopsPresses = false }))
            .Add(new SceneObject("Knob", knob, new Image(Looks.Knob)));
        new SceneObject("Switch", rect, button, new PressEffect(face)).Add(face);
        return (button, track, slider);
    }
}
