/*
 * Builds a track with an image inside it that is cut off from the right as its amount falls, and
 * an optional caption on top.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;

namespace Keepshore.Content.Windows.Kit;

/// <summary>A bar that fills from the left.</summary>
public sealed class Bar
{
    public Bar(string name, Rect rect, Panel track, Panel fill, float amount = 0, Label? caption = null)
    {
        // The full name is needed because Fill alone means this class's property. Callers change
        // the bar later through that image's FillAmount.
        Fill = new Image(fill) { Fill = Engine.Canvases.Fill.FromLeft, FillAmount = amount, StopsPresses = false };
        Object = new SceneObject(name, rect, new Image(track) { StopsPresses = false });
        Object.Add(new SceneObject("Fill", Rect.Filling(4, 4, 4, 4), Fill));
        if (caption is not null)
            Object.Add(new SceneObject("Caption", Rect.Filling(16, 0, 16, 0), caption));
    }

    public SceneObject Object { get; }

    public Image Fill { get; }
}
