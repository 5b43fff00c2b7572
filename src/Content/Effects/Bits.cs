/*
 * Builds the small meshes that the particle effects throw about, and a ring of light. The fixed
 * shapes are built once, when the class is first used, and shared by all effects that name them;
 * particle kinds tint and scale them. Paper is the exception, as it builds a new solid for the
 * colour it is given.
 */
using Keepshore.Content.Models;

namespace Keepshore.Content.Effects;

/// <summary>The solids of effects, most of them small bits that fly about.</summary>
internal static class Bits
{
    /// <summary>
    /// Both cones start at the same point and the second is turned over, so their wide ends meet
    /// and the spark is pointed above and below.
    /// </summary>
    public static readonly Solid Spark = new SolidBuilder().At(0, -.07f, 0).Cone(.07f, 0, .09f, 4, Palette.Lamplight)
        .At(0, -.07f, 0, pitch: 180).Cone(.07f, 0, .09f, 4, Palette.Gold).Build("Spark");

    public static readonly Solid WoodChip = new SolidBuilder().At(0, -.03f, 0).Box(.24f, .05f, .1f, Palette.Wood, .8f, Palette.CutWood).Build("WoodChip");

    public static readonly Solid StoneChip = new SolidBuilder().At(0, -.07f, 0).Box(.16f, .13f, .14f, Palette.RockDark, .5f, Palette.Stone).Build("StoneChip");

    public static readonly Solid Leaf = new SolidBuilder().At(0, 0, 0)
        .Board([new(0, -.15f), new(.08f, 0), new(0, .15f), new(-.08f, 0)], .012f, Palette.LeafLight, Palette.Leaf).Build("LeafBit");

    public static readonly Solid Drop = new SolidBuilder().At(0, -.06f, 0).Cone(.06f, 0, .16f, 5, 0xBFEBFA).Build("Drop");

    /// <summary>A low wall of light on the ground, with a radius of one metre.</summary>
    public static readonly Solid Ring = MakeRing();

    /// <summary>
    /// Builds a new solid at each call, so callers should keep the result, as Celebrations does
    /// with one per colour.
    /// </summary>
    public static Solid Paper(string name, Colour colour)
        => new SolidBuilder().At(0, 0, 0).Board([new(-.07f, -.1f), new(.07f, -.1f), new(.07f, .1f), new(-.07f, .1f)], .015f, colour).Build(name);

    /// <summary>
    /// Joins 28 segments into a ridge. Its outer foot lies at radius 1, its crest at .88 and height
    /// .35, and its inner foot at .76.
    /// </summary>
    private static Solid MakeRing()
    {
        const int Sides = 28;
        const float HalfWidth = .12f;
        var builder = new SolidBuilder();
        for (int i = 0; i < Sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sides);
            // The last segment ends at a full turn, which is where the first began, so the ring
            // closes.
            var (nextSin, nextCos) = MathF.SinCos((i + 1) * MathF.Tau / Sides);
            Vector3 outer = new(cos, 0, sin), nextOuter = new(nextCos, 0, nextSin), top = new(0, .35f, 0);
            // The two slopes list their corners in opposite directions round the ring, so that one
            // faces outwards and the other inwards.
            builder.Quad(nextOuter, outer, outer * (1 - HalfWidth) + top, nextOuter * (1 - HalfWidth) + top, Palette.Lamplight)
                .Quad(outer * (1 - HalfWidth * 2), nextOuter * (1 - HalfWidth * 2), nextOuter * (1 - HalfWidth) + top, outer * (1 - HalfWidth) + top,
                    Palette.Gold);
        }
        return builder.Build("RingOfLight");
    }
}
