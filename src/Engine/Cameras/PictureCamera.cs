using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Display;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Cameras;

/// <summary>A camera that draws a picture for a canvas, such as the one of the hero in a window. While it isn't live, the picture doesn't change.</summary>
public sealed class PictureCamera(LivePicture picture) : Component
{
    public LivePicture Picture => picture;

    /// <summary>Vertical field of view, in degrees.</summary>
    public float FieldOfView { get; set; } = 30;

    public Layers Layers { get; set; } = Layers.Preview;

    /// <summary>What it saw in the last step.</summary>
    public View View { get; } = new() { Near = .1f };

    /// <summary>What it will show counts as visible at once.</summary>
    protected internal override void OnEnabled() => UpdateView();

    internal void UpdateView()
    {
        View.Layers = Layers;
        View.Set(new Viewpoint(Transform.Position, Transform.Rotation, FieldOfView), picture.Size);
    }
}
