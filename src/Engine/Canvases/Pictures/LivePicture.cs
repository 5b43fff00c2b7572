using System.Numerics;

namespace Keepshore.Engine.Canvases.Pictures;

/// <summary>What a camera sees, drawn anew in every frame in which it is shown. Its texture stays until the program ends, so a window has one for all levels.</summary>
/// <param name="width">In pixels of its texture.</param>
public sealed class LivePicture(int width, int height) : Picture
{
    public override Vector2 Size => new(width, height);
}
