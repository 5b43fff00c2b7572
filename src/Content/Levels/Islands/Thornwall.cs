/*
 * Describes the look of a garden island with brick buildings: Look joins colours, raider homes,
 * air and scenery into an IslandLook. Hedge, topiary and roses are solids built once and shared by
 * their copies. Hedges and topiaries get obstacles through Scenery.Of, while roses can be walked
 * through. MakeHedge runs once for the static field, but MakeKeep runs on each call of Look.
 */
using Keepshore.Content.Models;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Models.Nature;
using Keepshore.Engine.Atmospheres;
using Keepshore.Engine.Triggers;

namespace Keepshore.Content.Levels.Islands;

/// <summary>Clipped hedges, roses, and walls of red brick.</summary>
internal static class Thornwall
{
    /// <summary>Length and depth of a hedge, in metres. The hero finds his way round one of this length.</summary>
    private const float HedgeLength = 2.6f, HedgeDepth = .95f;

    private static readonly Colour Brick = 0xC8604A, BrickLight = 0xDB7E62, Boxwood = 0x3F8F4C, BoxwoodLight = 0x57A95A, Rose = 0xF04B6C, Verdigris = 0x4F7E52;

    /// <summary>
    /// MakeHedge reads Boxwood, BoxwoodLight and Rose, so this field has to stay below the colours:
    /// static fields are initialised in the order of the text.
    /// </summary>
    private static readonly Solid Hedge = MakeHedge();

    private static readonly Solid Topiary = new SolidBuilder()
        .At(0, 0, 0).Box(.9f, .5f, .9f, Brick, .94f, BrickLight).At(0, .45f, 0).Cone(.1f, .1f, .3f, 5, Palette.Bark)
        .At(0, .65f, 0).Cone(.62f, .4f, .8f, 8, Boxwood).At(0, 1.4f, 0).Ball(.42f, .95f, 3, BoxwoodLight)
        .At(0, 2.1f, 0).Ball(.25f, .95f, 5, Boxwood)
        .Shaded(1, .82f).Build("Topiary");

    private static readonly Solid Roses = new SolidBuilder()
        .At(0, -.12f, 0).Ball(.55f, .75f, 21, Boxwood).At(.4f, -.1f, .1f).Ball(.4f, .75f, 22, BoxwoodLight)
        .At(0, .62f, -.1f).Ball(.14f, .9f, 1, Rose).At(.3f, .4f, -.32f).Ball(.13f, .9f, 2, Rose)
        .At(-.3f, .42f, -.28f).Ball(.13f, .9f, 3, Palette.Pink)
        .At(.55f, .38f, .05f).Ball(.12f, .9f, 4, Rose).At(-.1f, .2f, -.5f).Ball(.12f, .9f, 5, Rose)
        .At(-.45f, .3f, .15f).Ball(.12f, .9f, 6, Palette.Pink).Shaded(.5f, .8f).Build("Roses");

    public static IslandLook Look() => new(0x86C95B, 0x78BB50, new(
        RaiderHomes.House(BrickLight, 0x8A3B30, Verdigris), RaiderHomes.Barracks(Brick, Verdigris), RaiderHomes.Watchtower(Brick),
        RaiderHomes.Court(Brick, 0xE3A78B), MakeKeep()))
    {
        // The hedge's obstacle uses the same constants as its solid, so people stop where they see
        // leaves. Taken as the radius of Meadow.Scatter, 1.95 keeps the centres of two hedges at
        // least 3.9 apart. A hedge scaled to the maximum of 1.2 is 3.12 long, which leaves .78
        // between two ends. The small turn of 4 keeps the rows nearly parallel.
        Sand = 0xF3D7A4, WetSand = 0xDDB980, Path = 0xDB8F70, Water = (0x6AD3CE, 0x2A86A8),
        Air = static () => new Atmosphere { Haze = 0xD2EBCB, HazeStart = 40, HazeEnd = 150 },
        Groves = [(Scenery.Of(Roses), 10, 1.2f), (Scenery.Of(Topiary, .7f), 5, 3)],
        // The hero fits through between any two of them.
        LargeThings = [new(Scenery.Of(Hedge, Shape.Box(new Vector3(HedgeLength, 3, HedgeDepth))), 54, 1.95f, 4),
            new(Scenery.Of(Topiary, .7f), 22, 1.4f), new(Scenery.Of(Roses), 30, .7f)],
        OnGrass = [Plants.Poppies, Plants.Tuft, Plants.Daisies, Plants.Tuft],
        OnBeach = [Beach.Shells, Rocks.Pebbles, Beach.Starfish],
    };

    private static Solid MakeHedge()
    {
        var hedge = new SolidBuilder().At(0, -.05f, 0).Block(HedgeLength, 1.35f, HedgeDepth, .14f, Boxwood, BoxwoodLight);
        // Since 5 and 7 share no factor, i * 5 % 7 gives 0, 5, 3, 1, 6, 4, 2: each height from .25
        // to 1.03 occurs once, without a visible pattern. Numbers 0, 3 and 6 are roses, the others
        // leaves.
        for (int i = 0; i < 7; i++)
            hedge.At(-1.05f + i * .35f, .25f + i * 5 % 7 * .13f, -.46f).Ball(.11f, .9f, i, i % 3 == 0 ? Rose : BoxwoodLight);
        return hedge.Shaded(.9f, .78f).Build("Hedge");
    }

    private static Solid MakeKeep()
    {
        var keep = new SolidBuilder().At(0, 0, 0).Box(6.4f, .5f, 4.6f, 0x9A4738, .97f, BrickLight)
            .At(0, .4f, .2f).Box(5.4f, 3.1f, 3.6f, Brick, .98f, BrickLight).At(0, .4f, -1.7f).Add(Parts.Gate)
            .At(0, 3.4f, .5f).Box(3, 2, 2.2f, BrickLight, .98f).At(0, 5.4f, .5f).Roof(3.8f, 1.5f, 3, Verdigris, Brick);
        // Seven merlons on the front edge of the wall, whose top is at .4 + 3.1 = 3.5. Each is .46
        // wide in steps of .78, which leaves gaps of .32.
        for (int i = -3; i <= 3; i++)
            keep.At(i * .78f, 3.5f, -1.45f).Box(.46f, .42f, .32f, Brick);
        // Multiplying x by the side mirrors towers and roses about the gate. The climbing leaves
        // rise from .4 to 2.5, below the top of the wall, and i % 2 makes them zigzag. Each
        // blossom sits .26 further forward than its leaves, or they would hide it.
        foreach (int side in SolidBuilder.Sides)
        {
            keep.At(side * 2.8f, 0, -1.6f).Add(Parts.Tower(.95f, 4.3f, Brick, Verdigris))
                .At(side * 2.9f, 0, 1.9f).Add(Parts.Tower(.9f, 5.2f, Brick, Verdigris));
            // Roses climb the walls.
            for (int i = 0; i < 6; i++)
                keep.At(side * (1.35f + i % 2 * .35f), .4f + i * .42f, -1.72f).Ball(.3f, .8f, i, i % 2 == 0 ? Boxwood : BoxwoodLight)
                    .At(side * (1.5f + i % 2 * .2f), .6f + i * .42f, -1.98f).Ball(.1f, .9f, i, Rose);
        }
        return keep.Shaded(1.8f, .84f).Build("ThornwallKeep");
    }
}
