using Keepshore.Content.Models;
using Keepshore.Engine.Solids;
using System.Numerics;

namespace Keepshore.Content.Levels.Terrains;

/// <summary>The ground of a level as data: what is drawn, walked on and washed by the sea comes from here.</summary>
public sealed class Terrain
{
    public const float WaterHeight = -.8f;

    /// <summary>How far the grass stays away from the water.</summary>
    public const float Beach = 4.4f;

    /// <summary>Metres from the shore and the height of the ground there, from the grass down into the sea.</summary>
    private static readonly (float Out, float Height)[] Slope = [(-Beach - .3f, 0), (-Beach + .3f, -.3f), (0, WaterHeight), (3.2f, -2)];

    /// <summary>The terrain is asked in every step, and only arrays are walked without an allocation.</summary>
    public required Region[] Lands { get; init; }

    /// <summary>Land between the lands that has no grass of its own.</summary>
    public Round[] Necks { get; init; } = [];

    /// <summary>Water inside the land.</summary>
    public Round[] Lakes { get; init; } = [];

    /// <summary>How softly the shore bends where two lands meet, in metres.</summary>
    public float Bays { get; init; } = 6;

    public Hill[] Hills { get; init; } = [];

    public Trail[] Trails { get; init; } = [];

    /// <summary>Places where many feet have thinned the grass.</summary>
    public Vector2[] Worn { get; init; } = [];

    public Colour Sand { get; init; } = Palette.Sand;

    public Colour WetSand { get; init; } = 0xDDBF86;

    public Colour Path { get; init; } = Palette.Path;

    /// <summary>The sea's colours, if they are not the usual ones.</summary>
    public (Colour Shallow, Colour Deep)? Water { get; init; }

    /// <summary>The smallest and largest x and z of all land.</summary>
    public (Vector2 Min, Vector2 Max) Reach
    {
        get
        {
            var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            foreach (var shape in (ReadOnlySpan<Round>)[.. Lands.Select(static land => land.Shape), .. Necks])
            {
                var half = shape.HalfAxes * (1 + shape.Waves);
                min = Vector2.Min(min, shape.Centre - half);
                max = Vector2.Max(max, shape.Centre + half);
            }
            return (min, max);
        }
    }

    /// <summary>Metres to the nearest shore, below zero on land.</summary>
    public float ToShore(Vector2 place)
    {
        float distance = float.MaxValue;
        foreach (var land in Lands)
            distance = Join(distance, land.Shape.ToEdge(place), Bays);
        foreach (var neck in Necks)
            distance = Join(distance, neck.ToEdge(place), Bays);
        foreach (var lake in Lakes)
            distance = -Join(-distance, lake.ToEdge(place), Bays);
        return distance;
    }

    public float HeightAt(Vector2 place)
    {
        Span<float> toTops = stackalloc float[Hills.Length];
        for (int i = 0; i < toTops.Length; i++)
            toTops[i] = Hills[i].Top.ToEdge(place);
        return HeightAt(ToShore(place), toTops);
    }

    /// <param name="toShore">Metres to the nearest shore, below zero on land.</param>
    /// <param name="toTops">Metres to the top of each hill, below zero on it.</param>
    public float HeightAt(float toShore, ReadOnlySpan<float> toTops)
    {
        float height = Slope[^1].Height;
        if (toShore <= Slope[0].Out)
        {
            height = 0;
            for (int i = 0; i < toTops.Length; i++)
                height = MathF.Max(height, Hills[i].HeightAt(toTops[i]));
            return height;
        }
        for (int i = 1; i < Slope.Length; i++)
        {
            if (toShore > Slope[i].Out)
                continue;
            float share = (toShore - Slope[i - 1].Out) / (Slope[i].Out - Slope[i - 1].Out);
            return float.Lerp(Slope[i - 1].Height, Slope[i].Height, share);
        }
        return height;
    }

    public float ToTrail(Vector2 place)
    {
        float nearest = float.MaxValue;
        foreach (var trail in Trails)
            nearest = Join(nearest, trail.ToEdge(place), softness: 3);
        return nearest;
    }

    /// <summary>Two edges become one with a soft corner where they meet.</summary>
    /// <param name="softness">Metres between the edges within which each is drawn to the other.</param>
    private static float Join(float a, float b, float softness)
    {
        float near = MathF.Max(softness - MathF.Abs(a - b), 0) / softness;
        return MathF.Min(a, b) - near * near * softness / 4;
    }
}

/// <summary>A part of an island with its own grass.</summary>
/// <param name="Patch">The darkest that the grass gets.</param>
public sealed record Region(Round Shape, Colour Grass, Colour Patch);
