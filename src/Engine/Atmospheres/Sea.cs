using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Atmospheres;

/// <summary>Water around the land, with foam that follows its shore. Its object's height is the water's.</summary>
/// <param name="toShore">Metres from a point (x, z) to the nearest shore; below zero on land.</param>
/// <param name="land">The smallest and the largest x and z of all land.</param>
public sealed class Sea(Func<Vector2, float> toShore, (Vector2 Min, Vector2 Max) land) : Component
{
    public (Vector2 Min, Vector2 Max) Land => land;

    public Colour Shallow { get; set; } = 0x66D4D6;

    public Colour Deep { get; set; } = 0x2A8CBD;

    public Colour Foam { get; set; } = Colour.White;

    public float ToShore(Vector2 point) => toShore(point);
}
