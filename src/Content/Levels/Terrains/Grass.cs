namespace Keepshore.Content.Levels.Terrains;

/// <summary>The colour of the grass at each place. Shades and the colours of neighbouring lands flow into each other.</summary>
internal static class Grass
{
    /// <summary>Distance over which the grass of one land changes into that of the next, in metres.</summary>
    private const float Blend = 7;

    /// <summary>Radius of thinner grass round a worn place, in metres.</summary>
    public const float WornReach = 2.7f;

    /// <summary>Share of bare ground in the middle of a worn place.</summary>
    private const float MaxWorn = .5f;

    /// <summary>
    /// Returns the shade of the grass: 0 for a region's grass colour, 1 for that of its patches. Values below 0 make it lighter still, values above 1
    /// darker.
    /// </summary>
    public static float ShadeAt(Vector2 place)
    {
        float large = MathF.Sin(place.X * .19f + 1.3f * MathF.Sin(place.Y * .11f)) + MathF.Sin(place.Y * .21f + 1.3f * MathF.Sin(place.X * .13f + 1));
        float small = MathF.Sin(place.X * .53f + 1.2f * MathF.Sin(place.Y * .31f)) * MathF.Sin(place.Y * .49f + 1.2f * MathF.Sin(place.X * .27f + 2));
        return .5f * large + .7f * small;
    }

    /// <param name="shade">See <see cref="ShadeAt"/>.</param>
    public static Colour ColourAt(Terrain terrain, Vector2 place, float shade)
    {
        float worn = 0;
        // Gives the worn place an irregular edge. A round one would look like a stain.
        float uneven = 1.8f + .8f * MathF.Sin(place.X * 1.9f + place.Y * .8f) * MathF.Sin(place.Y * 2.3f - place.X * .7f);
        foreach (var stop in terrain.Worn)
            worn = MathF.Max(worn, 1 - Vector2.DistanceSquared(stop, place) * uneven / (WornReach * WornReach));
        return Colour.Mix(GrassAt(terrain.Lands, place, shade), terrain.Path, worn * worn * MaxWorn);
    }

    private static Colour GrassAt(Region[] lands, Vector2 place, float shade)
    {
        Span<float> edges = stackalloc float[lands.Length];
        float nearest = float.MaxValue;
        for (int i = 0; i < edges.Length; i++)
            nearest = MathF.Min(nearest, edges[i] = lands[i].Shape.ToEdge(place));
        var (colour, sum) = (Colour.Black, 0f);
        for (int i = 0; i < edges.Length; i++)
        {
            float weight = MathF.Max(1 - (edges[i] - nearest) / Blend, 0);
            if (weight > 0)
                colour = Colour.Mix(colour, Colour.Mix(lands[i].Grass, lands[i].Patch, shade), weight / (sum += weight));
        }
        return colour;
    }
}
