/*
 * Builds weathered stone props as shared solids while the class initialises. AddPillar gives Door,
 * Column and Stump their upright; each then adds its own stones and moss, is shaded and is built
 * under its own name. Wall does without a pillar and is piled from blocks.
 */
namespace Keepshore.Content.Models.Props;

/// <summary>Overgrown remains of a temple in the Old Wood, the western land.</summary>
public static class Ruins
{
    /// <summary>Two pillars that still have their lintel.</summary>
    public static readonly Solid Door = AddPillar(AddPillar(new SolidBuilder(), -1.5f, 2.9f), 1.5f, 2.9f)
        .At(.15f, 2.9f, 0, 2, roll: -2).Block(4.4f, .55f, .95f, .1f, Palette.StoneWarm)
        .At(-.9f, 3.4f, 0, 20).Ball(.75f, .28f, 3, Palette.Moss).At(1.3f, 3.36f, .1f).Ball(.45f, .3f, 5, Palette.Moss)
        .At(0, 0, 0).Box(2.2f, .1f, 1.5f, Palette.Stone)
        .Shaded(1.6f).Build("RuinDoor");

    public static readonly Solid Column = AddPillar(new SolidBuilder(), 0, 2.3f)
        .At(.05f, 2.24f, 0, 30).Ball(.46f, .35f, 7, Palette.Moss)
        .Shaded(1.2f).Build("RuinColumn");

    public static readonly Solid Stump = AddPillar(new SolidBuilder(), 0, .9f)
        .At(.9f, .3f, -.3f, 25, pitch: 90).Cone(.36f, .36f, 1.5f, 8, Palette.Stone, Palette.StoneWarm)
        .At(1, .58f, .5f).Ball(.4f, .25f, 9, Palette.Moss)
        .Shaded(.9f).Build("RuinStump");

    /// <summary>
    /// The first three blocks step down from 1.5 to 1 to .5 and meet at x -.35 and .95, so moving
    /// one opens a gap.
    /// </summary>
    public static readonly Solid Wall = new SolidBuilder()
        .At(-1, 0, 0, 2).Block(1.3f, 1.5f, .7f, .08f, Palette.Stone).At(.3f, 0, 0, -2).Block(1.3f, 1, .7f, .08f, Palette.StoneWarm)
        .At(1.4f, 0, .05f, 4).Block(.9f, .5f, .65f, .08f, Palette.Stone).At(-1.05f, 1.46f, 0).Ball(.6f, .26f, 4, Palette.Moss)
        .At(.4f, .97f, .05f, 60).Ball(.5f, .24f, 6, Palette.Moss).At(1.7f, 0, -.7f, 30).Block(.5f, .35f, .45f, .06f, Palette.Rock)
        .Shaded(1.2f).Build("RuinWall");

    /// <summary>
    /// Height counts the whole pillar: .3 of base, the rest shaft. With 2.9 the top is where Door
    /// lays its lintel. It must exceed .3.
    /// </summary>
    private static SolidBuilder AddPillar(SolidBuilder builder, float x, float height) => builder
        .At(x, 0, 0).Block(1, .3f, 1, .06f, Palette.StoneWarm)
        .At(x, .3f, 0, 12).Cone(.4f, .34f, height - .3f, 8, Palette.Stone, Palette.StoneWarm);
}
