using System.Numerics;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Canvases.Pictures;

/// <summary>Something that an <see cref="Image"/> can show. One picture can be used in many places.</summary>
public abstract class Picture
{
    /// <summary>Its natural size and proportions; zero if it fits any size.</summary>
    public virtual Vector2 Size => Vector2.Zero;
}

/// <summary>
/// The picture of a camera, redrawn in every frame in which it is shown. Its texture is never freed, so create it once and use it in all levels.
/// </summary>
/// <param name="width">Width of its texture, in pixels.</param>
public sealed class LivePicture(int width, int height) : Picture
{
    public override Vector2 Size => new(width, height);
}

/// <summary>A still picture of a solid, rendered when it is first shown. The solid is lit and fills the picture, on a transparent background.</summary>
/// <param name="solid">Called when the picture is rendered, so that a solid that is never shown is never built.</param>
/// <param name="yaw">Rotation of the solid, clockwise as seen from above, in degrees.</param>
/// <param name="pitch">Angle from which the viewer looks down on it, in degrees.</param>
public sealed class ModelPicture(Func<Solid> solid, float yaw = 30, float pitch = 25) : Picture
{
    private Solid? _solid;

    public Solid Solid => _solid ??= solid();
    public float Yaw => yaw;
    public float Pitch => pitch;
    public override Vector2 Size => new(256);
}
