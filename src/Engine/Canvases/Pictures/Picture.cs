using System.Numerics;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Canvases.Pictures;

/// <summary>Something an <see cref="Image"/> can show. Pictures are shared: one object, drawn in many places.</summary>
public abstract class Picture
{
    /// <summary>Its proportions and natural size; zero when it fits any.</summary>
    public virtual Vector2 Size => Vector2.Zero;
}

/// <summary>What a camera sees, drawn anew in every frame in which it is shown. Its texture stays until the program ends, so a window has one for all levels.</summary>
/// <param name="width">In pixels of its texture.</param>
public sealed class LivePicture(int width, int height) : Picture
{
    public override Vector2 Size => new(width, height);
}

/// <summary>A still picture taken of a solid when it is first shown. The solid fills the picture, lit and on a clear ground.</summary>
/// <param name="solid">Asked when the picture is taken, so a solid that is never shown is never made.</param>
/// <param name="yaw">How far the solid is turned to the right, in degrees.</param>
/// <param name="pitch">How far the viewer looks down on it.</param>
public sealed class ModelPicture(Func<Solid> solid, float yaw = 30, float pitch = 25) : Picture
{
    private Solid? _solid;

    public Solid Solid => _solid ??= solid();

    public float Yaw => yaw;

    public float Pitch => pitch;

    public override Vector2 Size => new(256);
}
