/*
 * Builds outdoor props from simple shapes, once, while the class initialises, and shares them as
 * solids. Most are a single chain in which At places the shapes that follow it, until the next At.
 * MakeLogPile and MakeBoat use loops, because their parts repeat by a rule. Static fields are set
 * in textual order, so a solid that is part of another must stand before it: Lantern before Lamp,
 * and Fence before LongFence.
 */
namespace Keepshore.Content.Models.Props;

/// <summary>Props for yards, paths and the shore.</summary>
public static class Yard
{
    /// <summary>
    /// Two cones meet at their wide ends at y .32, which makes the belly. The hoops lie at equal
    /// distances below and above it, and are about .02 wider than the wood there (.274 at y .18),
    /// or they would vanish inside it.
    /// </summary>
    public static readonly Solid Barrel = new SolidBuilder()
        .At(0, 0, 0).Cone(.24f, .3f, .32f, 9, Palette.Wood).At(0, .32f, 0).Cone(.3f, .24f, .32f, 9, Palette.Wood, Palette.WoodLight)
        .At(0, .12f, 0).Cone(.285f, .295f, .06f, 9, Palette.Iron).At(0, .46f, 0).Cone(.295f, .285f, .06f, 9, Palette.Iron)
        .Shaded(.4f).Build("Barrel");

    /// <summary>
    /// The layers stand out in steps so that no faces coincide: the body reaches .31 from the
    /// middle, the top and bottom boards .34 and the corner posts .35.
    /// </summary>
    public static readonly Solid Crate = new SolidBuilder()
        .At(0, 0, 0).Box(.62f, .6f, .62f, Palette.WoodLight)
        .At(0, .5f, 0).Box(.68f, .12f, .68f, Palette.Wood, 1, Palette.WoodLight).At(0, 0, 0).Box(.68f, .1f, .68f, Palette.Wood)
        .At(.3f, .05f, .3f).Box(.1f, .5f, .1f, Palette.Wood).At(-.3f, .05f, .3f).Box(.1f, .5f, .1f, Palette.Wood)
        .At(.3f, .05f, -.3f).Box(.1f, .5f, .1f, Palette.Wood).At(-.3f, .05f, -.3f).Box(.1f, .5f, .1f, Palette.Wood)
        .Shaded(.4f).Build("Crate");

    /// <summary>
    /// The red band must stay wider than the neck inside it. The neck widens from .08 to .14 and is
    /// about .097 at the band's upper edge, just within the band's .1.
    /// </summary>
    public static readonly Solid Sack = new SolidBuilder()
        .At(0, -.05f, 0).Ball(.3f, .8f, 60, Palette.Sackcloth).At(0, .4f, 0).Cone(.08f, .14f, .14f, 6, Palette.Sackcloth, Palette.Wood)
        .At(0, .4f, 0).Cone(.1f, .1f, .04f, 6, Palette.RedDark).Build("Sack");

    public static readonly Solid LogPile = MakeLogPile();

    public static readonly Solid PlankPile = new SolidBuilder()
        .At(0, 0, 0).Box(1.5f, .1f, .32f, Palette.Wood, 1, Palette.WoodLight).At(.04f, .1f, .05f, 3).Box(1.5f, .1f, .32f, Palette.Wood, 1, 0xE8B87C)
        .At(0, .2f, -.03f, -2).Box(1.5f, .1f, .32f, Palette.Wood, 1, Palette.WoodLight).Build("PlankPile");

    /// <summary>Hangs below a beam.</summary>
    public static readonly Solid Lantern = new SolidBuilder()
        .At(0, .04f, 0).Box(.18f, .28f, .18f, Palette.Lamplight, .8f)
        .At(0, .32f, 0).Cone(.18f, .04f, .11f, 4, Palette.Iron).At(0, 0, 0).Box(.2f, .05f, .2f, Palette.Iron)
        .Build("Lantern");

    /// <summary>
    /// The lantern is .43 high, so from y 1.32 it reaches 1.75 and ends inside the arm, which spans
    /// 1.72 to 1.78. A taller or shorter lantern needs another height here.
    /// </summary>
    public static readonly Solid Lamp = new SolidBuilder()
        .At(0, 0, 0).Cone(.17f, .13f, .14f, 6, Palette.RockDark).At(0, .1f, 0).Cone(.06f, .05f, 1.75f, 5, Palette.WoodDark)
        .At(0, 1.72f, 0).Box(.1f, .06f, .5f, Palette.WoodDark).At(0, 1.32f, -.22f).Add(Lantern)
        .Shaded(.5f).Build("Lamp");

    /// <summary>Two metres long, along x.</summary>
    public static readonly Solid Fence = new SolidBuilder()
        .At(-.92f, 0, 0).Box(.14f, .82f, .14f, Palette.Wood, .8f, Palette.WoodLight).At(0, 0, 0).Box(.14f, .78f, .14f, Palette.Wood, .8f, Palette.WoodLight)
        .At(.92f, 0, 0).Box(.14f, .82f, .14f, Palette.Wood, .8f, Palette.WoodLight)
        .At(0, 0, 0).Beam(new(-1.02f, .33f, -.05f), new(1.02f, .3f, -.05f), .06f, .12f, Palette.WoodLight)
        .Beam(new(-1.02f, .58f, -.05f), new(1.02f, .62f, -.05f), .06f, .12f, Palette.WoodLight)
        .Shaded(.35f).Build("Fence");

    /// <summary>Six metres long, along x. Several short ones would have gaps in which a hero who slides along them could stop.</summary>
    public static readonly Solid LongFence = new SolidBuilder()
        .At(-1.98f, 0, 0).Add(Fence).At(0, 0, 0).Add(Fence).At(1.98f, 0, 0).Add(Fence).Build("LongFence");

    /// <summary>
    /// The two boards point opposite ways along x: the upper one has its tip at .52, the lower at
    /// -.5.
    /// </summary>
    public static readonly Solid Signpost = new SolidBuilder()
        .At(0, 0, 0).Box(.13f, 1.6f, .13f, Palette.Wood, .8f)
        .At(.12f, 1.2f, -.08f).Board([new(-.35f, -.13f), new(.35f, -.13f), new(.52f, 0), new(.35f, .13f), new(-.35f, .13f)], .07f, Palette.WoodLight,
            Palette.Wood)
        .At(-.1f, .86f, -.08f, roll: 4)
        .Board([new(-.35f, -.12f), new(.35f, -.12f), new(.35f, .12f), new(-.35f, .12f), new(-.5f, 0)], .07f, Palette.WoodLight, Palette.Wood)
        .Shaded(.4f).Build("Signpost");

    /// <summary>A board with papers on the side that faces the camera.</summary>
    public static readonly Solid NoticeBoard = new SolidBuilder()
        .At(-.8f, 0, 0).Box(.14f, 1.75f, .14f, Palette.Wood).At(.8f, 0, 0).Box(.14f, 1.75f, .14f, Palette.Wood)
        .At(0, .65f, 0).Box(1.5f, .95f, .1f, Palette.WoodLight).At(0, 1.66f, -.06f).Box(1.95f, .1f, .5f, Palette.Red)
        .At(-.45f, .98f, -.06f, roll: 4).Box(.38f, .48f, .03f, Palette.Cream).At(.02f, .78f, -.06f, roll: -5).Box(.36f, .42f, .03f, 0xFFE9B0)
        .At(.46f, 1.02f, -.06f, roll: 3).Box(.36f, .44f, .03f, Palette.Cream)
        .Shaded(.4f).Build("NoticeBoard");

    public static readonly Solid Bench = new SolidBuilder()
        .At(-.5f, 0, 0).Box(.12f, .36f, .36f, Palette.WoodDark).At(.5f, 0, 0).Box(.12f, .36f, .36f, Palette.WoodDark)
        .At(0, .36f, 0).Box(1.4f, .09f, .44f, Palette.Wood, 1, Palette.WoodLight)
        .Build("Bench");

    /// <summary>
    /// The stone ring is a solid cone without a hole, so the water is a thin disc laid .002 above
    /// its top at y .72; any lower and the stone would hide it. The axle runs from x -.7 to .7,
    /// between the posts, and these end at 1.9, a little inside the roof.
    /// </summary>
    public static readonly Solid Well = new SolidBuilder()
        .At(0, 0, 0).Cone(.78f, .72f, .62f, 10, Palette.Stone, Palette.RockDark).At(0, .6f, 0).Cone(.8f, .8f, .12f, 10, Palette.StoneWarm)
        .At(0, .722f, 0).Cone(.55f, .55f, .01f, 10, 0x3B86B8, 0x4FA9DA)
        .At(-.72f, .5f, 0).Box(.12f, 1.4f, .12f, Palette.Wood).At(.72f, .5f, 0).Box(.12f, 1.4f, .12f, Palette.Wood)
        .At(-.7f, 1.45f, 0, roll: -90).Cone(.07f, .07f, 1.4f, 6, Palette.WoodLight).At(0, 1.1f, 0).Cone(.11f, .14f, .2f, 7, Palette.Wood)
        .At(0, 1.85f, 0).Roof(2, .55f, 1.3f, Palette.Red, Palette.Wood, .1f)
        .Shaded(.5f).Build("Well");

    public static readonly Solid Boat = MakeBoat();

    /// <summary>
    /// The wheel has its centre at y .3 and a radius of .3, so it just touches the ground, as do
    /// the legs. The handles stick out towards negative z, away from the wheel.
    /// </summary>
    public static readonly Solid Barrow = new SolidBuilder()
        .At(0, .38f, 0).Box(.8f, .08f, 1.1f, Palette.Wood).At(.4f, .42f, 0).Box(.07f, .3f, 1.1f, Palette.WoodLight)
        .At(-.4f, .42f, 0).Box(.07f, .3f, 1.1f, Palette.WoodLight)
        .At(0, .42f, .52f).Box(.8f, .3f, .07f, Palette.WoodLight).At(0, 0, 0).Beam(new(.36f, .4f, -.5f), new(.36f, .55f, -1.15f), .07f, .07f, Palette.WoodDark)
        .Beam(new(-.36f, .4f, -.5f), new(-.36f, .55f, -1.15f), .07f, .07f, Palette.WoodDark)
        .At(.3f, 0, -.35f).Box(.08f, .4f, .08f, Palette.WoodDark).At(-.3f, 0, -.35f).Box(.08f, .4f, .08f, Palette.WoodDark)
        .At(-.06f, .3f, .55f, roll: -90).Cone(.3f, .3f, .12f, 10, Palette.WoodDark, Palette.Wood)
        .Build("Barrow");

    private static Solid MakeLogPile()
    {
        var builder = new SolidBuilder();
        for (int row = 0; row < 3; row++)
        {
            // Rows hold 4, 3 and 2 logs, each row centred on z 0: the first lies at -.57, -.19,
            // .19 and .57, the second at -.38, 0 and .38, over the gaps. Rows rise by .32, less
            // than the log's width of .38, so that they nest. The second cone points the other way
            // and puts a thin disc of cut wood on the end at x -.65.
            for (int i = 0; i < 4 - row; i++)
                builder
                    .At(-.65f, .19f + row * .32f, (i - (3 - row) / 2f) * .38f, roll: -90)
                    .Cone(.19f, .19f, 1.3f, 7, i % 2 == row % 2 ? Palette.Bark : Palette.Wood, Palette.CutWood)
                    .At(-.65f, .19f + row * .32f, (i - (3 - row) / 2f) * .38f, roll: 90).Cone(.18f, .18f, .004f, 7, Palette.CutWood);
        }
        return builder.Shaded(.5f).Build("LogPile");
    }

    private static Solid MakeBoat()
    {
        var builder = new SolidBuilder();
        // The ribs of the hull, from stern to bow.
        ReadOnlySpan<(float Z, float HalfWidth, float Bottom)> ribs = [(-2.3f, .75f, .1f), (-1.2f, 1.05f, 0), (.6f, 1.05f, 0), (1.8f, .65f, .12f),
            (2.7f, .06f, .55f)];
        // Each pass spans two neighbouring ribs, so five ribs give four sections, and ribs must
        // stay in order along z.
        for (int i = 0; i + 1 < ribs.Length; i++)
        {
            var (a, b) = (ribs[i], ribs[i + 1]);
            // The rim rises by .6 of what the bottom rises: .8 amidships, .86 at the stern and
            // 1.13 at the bow.
            float rimA = .8f + a.Bottom * .6f, rimB = .8f + b.Bottom * .6f;
            foreach (int side in SolidBuilder.Sides)
            {
                Vector3 footA = new(side * a.HalfWidth * .6f, a.Bottom, a.Z), footB = new(side * b.HalfWidth * .6f, b.Bottom, b.Z);
                Vector3 topA = new(side * a.HalfWidth, rimA, a.Z), topB = new(side * b.HalfWidth, rimB, b.Z);
                // A quad shows only the side given by the order of its corners, so each wall is
                // drawn twice, blue outside and wood inside. Mirroring x flips that order, hence
                // the swap between the two sides.
                if (side > 0)
                    builder.Quad(footA, topA, topB, footB, Palette.Blue).Quad(footA, footB, topB, topA, Palette.Wood);
                else
                    builder.Quad(footA, footB, topB, topA, Palette.Blue).Quad(footA, topA, topB, footB, Palette.Wood);
                builder.Beam(topA, topB, .12f, .1f, Palette.Cream);
            }
            // The floor lies .38 above the bottom. The walls widen from .6 of the half width at
            // the foot to 1 at the rim, and have about .8 at that height, so the floor's edge
            // meets them.
            builder
                .Quad(new(-a.HalfWidth * .8f, a.Bottom + .38f, a.Z), new(-b.HalfWidth * .8f, b.Bottom + .38f, b.Z),
                    new(b.HalfWidth * .8f, b.Bottom + .38f, b.Z), new(a.HalfWidth * .8f, a.Bottom + .38f, a.Z), Palette.WoodLight);
        }
        // This board closes the stern and is as wide as the first rib, 2 * .75. The sail below is
        // four strips between the two yards; the outer ones lie .04 further along z than the inner
        // ones, which makes it look curved.
        return builder.At(0, .1f, -2.3f).Box(1.5f, .8f, .1f, Palette.BlueDark)
            .At(0, .58f, -1.3f).Box(1.9f, .08f, .4f, Palette.Wood).At(0, .58f, .1f).Box(2, .08f, .4f, Palette.WoodLight)
            .At(0, .1f, .9f).Cone(.09f, .06f, 3.9f, 6, Palette.WoodDark)
            .At(0, 0, .9f).Beam(new(-1.3f, 3.5f, 0), new(1.3f, 3.5f, 0), .1f, .1f, Palette.Wood)
            .Beam(new(-1.2f, 1.35f, 0), new(1.2f, 1.35f, 0), .08f, .08f, Palette.Wood)
            .At(-.75f, 1.4f, .78f).Box(.5f, 2.1f, .05f, Palette.Cream).At(-.25f, 1.4f, .74f).Box(.5f, 2.1f, .05f, Palette.Red)
            .At(.25f, 1.4f, .74f).Box(.5f, 2.1f, .05f, Palette.Cream).At(.75f, 1.4f, .78f).Box(.5f, 2.1f, .05f, Palette.Red)
            .At(.3f, 3.95f, .9f).Board([new(-.3f, -.16f), new(.4f, 0), new(-.3f, .16f)], .04f, Palette.Gold)
            .Build("Boat");
    }
}
