using Keepshore.Content.Models;
using Keepshore.Engine.Navigation;

namespace Keepshore.Content.Levels.Terrains;

/// <summary>The shape and the colours of a level's ground and sea.</summary>
public sealed class Terrain
{
    public const float WaterHeight = -.8f;

    /// <summary>Distance between the grass and the water, in metres.</summary>
    public const float Beach = 4.4f;

    /// <summary>Width of the strip along the sea where nobody walks, in metres.</summary>
    public const float Surf = 1;

    /// <summary>Half the width of the bank between the grass and the beach, in metres.</summary>
    public const float HalfBank = .3f;

    /// <summary>Distance between the visible end of a path and the beach, in metres.</summary>
    private const float TrailToBeach = 1;

    /// <summary>Height of the ground at distances from the shore, from the grass down into the sea. All in metres.</summary>
    private static readonly (float Out, float Height)[] Slope = [(-Beach - HalfBank, 0), (-Beach + HalfBank, -.3f), (0, WaterHeight), (3.2f, -2)];

    // The parts are arrays, because the terrain is queried in every step: arrays are enumerated without an allocation.
    public required Region[] Lands { get; init; }

    /// <summary>Land that connects the lands and has no grass colour of its own.</summary>
    public Round[] Necks { get; init; } = [];

    /// <summary>Lakes inside the land.</summary>
    public Round[] Lakes { get; init; } = [];

    /// <summary>The lakes and half a metre of shore round them, where nobody walks.</summary>
    public IReadOnlyList<Outline> Waters => [.. Lakes.Select(static lake => lake.Inner(-.5f))];

    /// <summary>Difference of the distances to two shores below which the corner between them is rounded, in metres.</summary>
    public float ShoreSoftness { get; init; } = 6;

    public Hill[] Hills { get; init; } = [];
    public Trail[] Trails { get; init; } = [];

    /// <summary>Places where people have worn the grass thin.</summary>
    public Vector2[] Worn { get; init; } = [];

    public Colour Sand { get; init; } = Palette.Sand;
    public Colour WetSand { get; init; } = 0xDDBF86;
    public Colour Path { get; init; } = Palette.Path;

    /// <summary>Colours of the sea, if they differ from the usual ones.</summary>
    public (Colour Shallow, Colour Deep)? Water { get; init; }

    /// <summary>Minimum and maximum x and z of all land.</summary>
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

    /// <summary>Returns the ground to walk on: all land up to the wet sand, and more lands, such as a pier.</summary>
    public Territory MakeWalkable(params ReadOnlySpan<Land> more)
        => new([.. Lands.Select(static land => land.Shape).Concat(Necks).Select(static shape => new Land(shape.Inner(Surf))), .. more])
        {
            Shore = place => ToShore(place) + Surf, Holes = Waters,
        };

    /// <summary>Returns the distance to the nearest shore in metres, negative on land.</summary>
    public float ToShore(Vector2 place)
    {
        float distance = float.MaxValue;
        foreach (var land in Lands)
            distance = Join(distance, land.Shape.ToEdge(place), ShoreSoftness);
        foreach (var neck in Necks)
            distance = Join(distance, neck.ToEdge(place), ShoreSoftness);
        foreach (var lake in Lakes)
            distance = -Join(-distance, lake.ToEdge(place), ShoreSoftness);
        return distance;
    }

    public float HeightAt(Vector2 place)
    {
        Span<float> toTops = stackalloc float[Hills.Length];
        for (int i = 0; i < toTops.Length; i++)
            toTops[i] = Hills[i].Top.ToEdge(place);
        return HeightAt(ToShore(place), toTops);
    }

    /// <param name="toShore">Distance to the nearest shore in metres, negative on land.</param>
    /// <param name="toTops">Distance to the top of each hill in metres, negative on it.</param>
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

    /// <summary>Returns the distance to the nearest path in metres, negative on it. Paths lead on over the beach.</summary>
    public float ToTrail(Vector2 place)
    {
        float nearest = float.MaxValue;
        foreach (var trail in Trails)
            nearest = Join(nearest, trail.ToEdge(place), softness: 3);
        return nearest;
    }

    /// <summary>Returns the distance to the visible part of the paths, which has a round end on the grass before each beach.</summary>
    /// <param name="toShore">See <see cref="ToShore"/>.</param>
    public float ToVisibleTrail(Vector2 place, float toShore) => -Join(-ToTrail(place), -(toShore + Beach + TrailToBeach), softness: 1.5f);

    /// <summary>Joins two areas: returns the distance to their common edge, with a soft corner where the two edges meet.</summary>
    /// <param name="softness">Difference of the two distances below which the corner is rounded, in metres.</param>
    private static float Join(float a, float b, float softness)
    {
        float near = MathF.Max(softness - MathF.Abs(a - b), 0) / softness;
        return MathF.Min(a, b) - near * near * softness / 4;
    }
}

/// <summary>A part of an island with its own grass colour.</summary>
/// <param name="Patch">Colour of the darker parts of the grass.</param>
public sealed record Region(Round Shape, Colour Grass, Colour Patch);
