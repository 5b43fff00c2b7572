using Keepshore.Content.Buildings;
using Keepshore.Content.Levels.Terrains;
using Keepshore.Content.Models;
using Keepshore.Engine.Navigation;

namespace Keepshore.Content.Levels;

/// <summary>The map of the home island: four lands, the necks with gates between them, and the paths.</summary>
public static class HomeTerrain
{
    public static readonly Terrain Map = new()
    {
        Lands =
        [
            new Region(new Round(new(0, 0), new(30, 31), .035f, 1), Palette.Grass, Palette.GrassDark),
            new Region(new Round(new(46, 2), new(19, 21), .05f, 2), 0xA9C877, 0x9DBB70),
            new Region(new Round(new(0, 47), new(24, 19), .04f, 3), 0x9AD45E, 0x8BC853),
            new Region(new Round(new(-46, -1), new(19, 19), .05f, 4), 0x7DBB58, Palette.Moss),
        ],
        Necks = [new Round(new(28.5f, 3), new(11, 7.6f)), new Round(new(-1, 29), new(7.6f, 11)), new Round(new(-28.5f, -1), new(11, 7.6f))],
        Lakes = [new Round(new(18, 55), new(8, 6), .05f)],
        Hills =
        [
            new Hill(new Round(new(0, 4.3f), new(5.9f, 4.4f), IsRectangle: true), .6f, .35f, Palette.GrassDark),
            new Hill(new Round(new(17, 19), new(1.5f, 2), .1f, 2), 2.8f, .8f, Palette.Grass),
            // The caps show where the top ends, since the camera never sees the cliffs behind it.
            new Hill(new Round(new(54.8f, -.4f), new(4.4f, 4.6f), .05f), .4f, .9f, Palette.Rock) { Cap = 0xB7BC85 },
            new Hill(new Round(new(55.3f, .2f), new(2.6f, 2.8f), .05f, 2), .4f, 2, Palette.Rock) { Cap = 0xC4C496 },
            new Hill(new Round(new(-55, 0), new(3, 5), .1f), 4, 1.4f, Palette.Moss),
        ],
        Trails =
        [
            new Trail(2.9f, new(0, -28), new(.5f, -22), new(-.8f, -15), new(.6f, -8), new(0, -2)),
            new Trail(2.3f,
                new(-33, -1), new(-27, -1.2f), new(-20, -1.6f), new(-13, -3.2f), new(-7, -3.6f), new(0, -3.2f),
                new(8, -4.4f), new(15, -3.6f), new(21, -1), new(27, 2.6f), new(33, 2.4f), new(35.8f, -1), new(38, -4.6f), new(43.4f, -5.8f),
                new(45.4f, -9), new(46.6f, -12.6f)),
            new Trail(1.8f, new(33, 2.4f), new(34.6f, 8), new(38, 10.2f), new(44.5f, 10.4f)),
            new Trail(2, new(-6.5f, -3.6f), new(-7.8f, 2), new(-7.2f, 9), new(-6, 14), new(-5.6f, 20), new(-2, 25), new(-1, 33), new(1.6f, 37.4f),
                new(4.2f, 41), new(4.4f, 45), new(1, 49), new(.2f, 57)),
            new Trail(1.8f, new(4.3f, 41.8f), new(8, 43.2f), new(11, 41), new(12.4f, 39.4f)),
            new Trail(2, new(-33, -1), new(-39, -1.8f), new(-45, -.2f), new(-50, -2.4f)),
            new Trail(1.8f, new(-34, -1.2f), new(-34.4f, -5), new(-36, -9)),
            new Trail(4.4f, new(-1.5f, -2.9f), new(1.5f, -2.9f)),
        ],
        Worn = [.. HomeBuildings.All.SelectMany(static building => building.Stops)],
    };

    public static readonly IReadOnlyList<Solid> Solids = new TerrainPainter(Map).Paint();

    public static readonly Territory Walkable = Map.MakeWalkable(
        // Without this funnel, a hero who slides along the fences beside the pier would stop where they meet the shore.
        new Land(new Outline(new(-6.1f, -26), new(6.1f, -26), new(1.6f, -33), new(-1.6f, -33))),
        // The wider end of the pier holds the zone where the hero sails.
        new Land(Outline.Box(new(0, -31.5f), new(4.1f, 10))), new Land(Outline.Box(new(0, -35.85f), new(5, 2.9f))));
}
