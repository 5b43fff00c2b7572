using Keepshore.Content.Levels.Islands;

namespace Keepshore.Content.Windows.Map;

/// <summary>The islands of the map, each small enough to be seen whole: its ground with plants and props, and its keep.</summary>
internal static class MapIslands
{
    private const float Radius = 3, Edge = .4f, Height = .55f;

    /// <summary>Average length of the longest side of a thing, in metres.</summary>
    private const float ThingSize = 1.25f;

    private const int ThingCount = 9;

    public static Solid Keep(IslandPlan plan) => plan.Look.Buildings.Keep;

    public static Solid Ground(IslandPlan plan)
    {
        var look = plan.Look;
        var island = new SolidBuilder()
            .At(0, 0, 0).Cone(Radius + Edge, Radius + Edge / 2, .16f, 13, look.WetSand, look.Sand)
            .At(0, .16f, 0, 12).Cone(Radius - .05f, Radius - Edge, Height - .16f, 13, look.Cliffs?.Side ?? look.Sand, look.Cliffs?.Top ?? look.Ground);
        var things = look.Groves.Select(static grove => grove.Kind).Concat(look.LargeThings.Select(static scattered => scattered.Kind))
            .Select(static kind => kind.Prototype.Find<Model>()?.Solid).OfType<Solid>().Distinct().Take(3).ToList();
        for (int i = 0; i < ThingCount && things.Count > 0; i++)
        {
            // Puts the things in a ring that is open towards the camera.
            var (sin, cos) = MathF.SinCos((i - (ThingCount - 1) / 2f) * .54f);
            var (thing, radius) = (things[i % things.Count], Radius - Edge - .35f);
            var size = thing.Bounds.Size;
            island.At(sin * radius, Height, cos * radius, i * 47, ThingSize * (.85f + i * 7 % 4 * .1f) / MathF.Max(size.Y, MathF.Max(size.X, size.Z)))
                .Add(thing);
        }
        return island.Shaded(1.4f, .84f).Build($"Map {plan.Scene}");
    }
}
