/*
 * Defines three passages, each with two states: Plot builds the obstacle of level 0, and the build
 * lambda the arch of level 1. Barrier closes the way until the arch stands; after that people walk
 * through and only go round the Posts. The east and west gates are crossed along X, so their
 * barriers are long in Z, and the north gate the other way round.
 */
namespace Keepshore.Content.Models.Buildings;

/// <summary>The barriers on the ways to the other lands, and the arches that replace them.</summary>
public static class Gates
{
    /// <summary>Width of the barrier. Together with the boulders on both sides it closes the whole way.</summary>
    private const float Width = 9.4f;

    /// <summary>
    /// The trunks stand at z -2.1 and 2.1, which Posts repeats below; if one moves, the other must
    /// follow, or people would walk through the wood.
    /// </summary>
    public static readonly BuildingLook East = new("BuildingGateEast", 3, 5, 1, (builder, _) => builder
        .At(0, 0, -2.1f).Cone(.3f, .26f, 3, 8, Palette.Bark, Palette.CutWood).At(0, 0, 2.1f).Cone(.3f, .26f, 3, 8, Palette.Bark, Palette.CutWood)
        .At(0, 2.9f, 0).Beam(new(0, 0, -2.7f), new(0, 0, 2.7f), .4f, .36f, Palette.Wood)
        .At(0, 3.1f, 0, 90).Roof(5.9f, .6f, 1.3f, Palette.Green, Palette.Wood, .12f)
        .At(0, 2.3f, -2.56f).Add(Props.Yard.Lantern))
    {
        // The closed area reaches from x -1 to 1.6, further to the side where a loose log and the
        // stump lie.
        IsPassage = true,
        Barrier = (new(.3f, 0), new(2.6f, Width)),
        Posts = [new(0, -2.1f), new(0, 2.1f)],
        Plot = builder => builder
            .At(0, .3f, -2.4f, 90, 1.9f).Add(Goods.Pieces.Log).At(0, 0, 0, 86, 3.6f).Add(Goods.Pieces.Log).At(-.5f, 0, .2f, 95, 3.4f).Add(Goods.Pieces.Log)
            .At(-.2f, .75f, 0, 91, 3.5f).Add(Goods.Pieces.Log).At(.9f, 0, 1.2f, 60, 2.4f).Add(Goods.Pieces.Log).At(.8f, 0, -1.6f).Add(Nature.Trees.Stump),
    };

    /// <summary>
    /// The lintel starts at 2.5, inside the 2.6 high pillars, and ends at 3.2, where the balls and
    /// the bush stand.
    /// </summary>
    public static readonly BuildingLook North = new("BuildingGateNorth", 5, 3, 1, (builder, _) => builder
        .At(-2, 0, 0).Block(1.1f, 2.6f, 1.2f, .12f, Palette.Stone).At(2, 0, 0).Block(1.1f, 2.6f, 1.2f, .12f, Palette.Stone)
        .At(0, 2.5f, 0).Block(5.4f, .7f, 1.1f, .12f, Palette.StoneWarm).At(-2, 3.2f, 0).Ball(.35f, .9f, 3, Palette.Rock)
        .At(2, 3.2f, 0).Ball(.35f, .9f, 4, Palette.Rock)
        .At(0, 3.2f, 0).Add(Nature.Plants.Bush))
    {
        IsPassage = true,
        Barrier = (default, new(Width, 2.2f)),
        Posts = [new(-2, 0), new(2, 0)],
        Plot = builder => builder
            .At(-1.6f, 0, 0, 10, 1.2f).Add(Nature.Rocks.Boulder).At(.4f, 0, .2f, 100, 1.5f).Add(Nature.Rocks.Boulder)
            .At(2, 0, -.1f, 200, 1.1f).Add(Nature.Rocks.Boulder).At(-.5f, 0, -1.1f, 40).Add(Nature.Rocks.Pebbles),
    };

    /// <summary>
    /// The stretch of 1.35 raises the top of the roots from 2.6 to about 3.5, so that the way under
    /// them is open.
    /// </summary>
    public static readonly BuildingLook West = new("BuildingGateWest", 3, 5, 1, (builder, _) => BuildRoots(builder, 1.35f))
    {
        IsPassage = true,
        Barrier = (default, new(2.4f, Width)),
        Posts = [new(0, -2.4f), new(0, 2.4f)],
        Plot = builder =>
        {
            BuildRoots(builder, 1);
            // Five pairs of crossed branches, 1 m apart from z -2 to 2, fill the gap between the
            // roots.
            for (int i = 0; i < 5; i++)
                builder.At(0, 0, -2 + i).Beam(new(-.6f, 0, -.5f), new(.5f, 1.7f, .6f), .26f, .24f, i % 2 == 0 ? Palette.Bark : Palette.WoodDark)
                    .Beam(new(.5f, 0, .2f), new(-.4f, 1.5f, -.5f), .2f, .2f, Palette.Bark);
            builder.At(.6f, 0, -1.4f).Add(Nature.Plants.Bush).At(-.7f, 0, 1.3f).Add(Nature.Plants.Bush);
        },
    };

    /// <summary>
    /// Builds an arch of roots. The stretch multiplies only heights above the ground, so the arch
    /// gets taller but not wider, and its feet stay near the Posts.
    /// </summary>
    private static void BuildRoots(SolidBuilder builder, float stretch)
    {
        foreach (int side in SolidBuilder.Sides)
        {
            // Each beam of the arch starts slightly below the end of the one before, such as 1.4
            // after 1.5, so that the joints stay closed. The last ones of both sides meet at z 0.
            builder.At(0, 0, 0).Beam(new(0, -.1f, side * 2.5f), new(.1f, 1.5f * stretch, side * 2), .6f, .6f, Palette.Bark)
                .Beam(new(.1f, 1.4f * stretch, side * 2), new(0, 2.4f * stretch, side * 1), .5f, .5f, Palette.Bark)
                .Beam(new(0, 2.35f * stretch, side * 1.05f), new(0, 2.6f * stretch, 0), .42f, .42f, Palette.Wood)
                .Beam(new(.5f, -.1f, side * 3), new(0, 1, side * 2.2f), .3f, .3f, Palette.WoodDark);
        }
        builder.At(0, 2.5f * stretch, .5f).Add(Nature.Plants.Bush).At(0, 1.5f * stretch, -2, 50).Add(Nature.Plants.Bush);
    }
}
