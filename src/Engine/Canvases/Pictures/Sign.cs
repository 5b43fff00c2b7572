using System.Numerics;

namespace Keepshore.Engine.Canvases.Pictures;

/// <summary>A drawing made of vector paths, sharp at every size: gear, cross, lock, coin.</summary>
/// <param name="width">Of the area the paths are written for, from (0, 0), y down.</param>
public sealed class Sign(string name, float width, float height, params SignPath[] paths) : Picture
{
    public string Name => name;

    public IReadOnlyList<SignPath> Paths => paths;

    public override Vector2 Size => new(width, height);
}
