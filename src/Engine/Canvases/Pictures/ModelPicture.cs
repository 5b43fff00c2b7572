using System.Numerics;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Canvases.Pictures;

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
