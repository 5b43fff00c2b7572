using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Atmospheres;

/// <summary>Water around the land, with foam along the shore. Its surface is at its object's height.</summary>
/// <param name="toShore">Distance from a point (x, z) to the nearest shore, in metres; negative on land.</param>
/// <param name="land">The minimum and maximum x and z of all land.</param>
public sealed class Sea(Func<Vector2, float> toShore, (Vector2 Min, Vector2 Max) land) : Component
{
    public (Vector2 Min, Vector2 Max) Land => land;

    public Colour Shallow { get; set; } = 0x66D4D6;
    public Colour Deep { get; set; } = 0x2A8CBD;
    public Colour Foam { get; set; } = Colour.White;

    public float ToShore(Vector2 point) => toShore(point);
}
