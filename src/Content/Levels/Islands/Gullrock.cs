/*
 * Describes an island of chalk cliffs for Island, which plants the groves, blocks, gulls and sea
 * stacks listed in the IslandLook from Look. MakeGulls builds one solid for a whole flock when the
 * class is initialized, and Flock wraps it in a turning scene object for each place. The colours
 * must stay above the solids, since static initializers run in textual order.
 */
using Keepshore.Content.Models;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Models.Nature;
using Keepshore.Engine.Atmospheres;

namespace Keepshore.Content.Levels.Islands;

/// <summary>Camps on white cliffs with rope bridges between them, and gulls above.</summary>
internal static class Gullrock
{
    private static readonly Colour Chalk = 0xF4F0E4, Shade = 0xD8D5D2, Slate = 0x5B7FAE;

    /// <summary>
    /// The feet lie 1.2 to 1.4 below the origin, so that no underside shows at sea. The tiers
    /// overlap to hide their seams: the first ends at 1.6, and the next starts at 1.5.
    /// </summary>
    private static readonly Solid Stack = new SolidBuilder()
        .At(0, -1.4f, 0).Cone(1.6f, 1.25f, 3, 7, Chalk).At(.1f, 1.5f, 0, 25).Cone(1.22f, 1, 1.5f, 7, Shade, Palette.Leaf)
        .At(.1f, 2.95f, 0, 10).Cone(1.1f, .8f, .25f, 7, Palette.Leaf, Palette.LeafLight)
        .At(1.5f, -1.2f, .8f, 40).Cone(.9f, .6f, 2.1f, 6, Shade, Chalk).At(-1.2f, -1.2f, -.9f, 15).Cone(.7f, .5f, 1.7f, 6, Chalk).Build("SeaStack");

    private static readonly Solid Block = new SolidBuilder()
        .At(0, -.1f, 0, 12).Cone(.95f, .75f, 1.1f, 6, Chalk, Shade)
        .At(.7f, -.1f, -.3f, 40).Cone(.5f, .38f, .6f, 5, Shade, Chalk).Shaded(.6f, .86f).Build("ChalkBlock");

    private static readonly Solid Gulls = MakeGulls();

    /// <summary>
    /// The order of OnGrass matters, because Island.MakeNature maps the drift to an index. A drift
    /// of 0 gives (0 + 1.8) / 3.6 * 5 = 2.5 and so the pebbles, with tufts on either side of them
    /// and daisies at both extremes.
    /// </summary>
    public static IslandLook Look() => new(0xE6DCC2, 0xDDD2B6, new(
        RaiderHomes.House(Chalk, Slate, Slate), RaiderHomes.Barracks(Chalk, Slate), RaiderHomes.Watchtower(Chalk), RaiderHomes.Court(Chalk, Shade), MakeKeep()))
    {
        Sand = 0xF3E9CF, WetSand = 0xDFD6BC, Path = 0xEFDFB4, Water = (0x63D9E4, 0x1D7CC4),
        Air = static () => new Atmosphere
        {
            Haze = 0xBDE8FA, HazeStart = 40, HazeEnd = 150, SunLight = new(.59f, .51f, .37f), SkyLight = new(.56f, .60f, .70f),
            GroundLight = new(.66f, .62f, .62f),
        },
        Cliffs = (2.4f, 0xFBF8EE, 0x9AD46A),
        Groves = [(Harvest.Pine, 6, 1.5f), (Scenery.Of(Block, .8f), 4, 2)],
        LargeThings = [new(Flock, 7, .5f), new(Scenery.Of(Block, .8f), 10, 1)],
        AtSea = [new(Scenery.Of(Stack), 16, 2)],
        OnGrass = [Plants.Daisies, Plants.Tuft, Rocks.Pebbles, Plants.Tuft, Plants.Daisies],
        OnBeach = [Beach.Shells, Rocks.Pebbles, Beach.Starfish],
    };

    /// <summary>
    /// The outer object takes the place on the ground, while the inner one keeps its height of 6.5
    /// and its turning. Without the wrapper, placing the flock would overwrite that height.
    /// </summary>
    private static Template<SceneObject> Flock => new("Gulls", static () =>
    {
        var flock = new SceneObject("");
        flock.Add(Scenery.Turning(Gulls, new Vector3(0, 13, 0)).At(0, 6.5f, 0));
        return flock;
    });

    /// <summary>Makes one solid of gulls that fly clockwise on a circle. It turns as a whole.</summary>
    private static Solid MakeGulls()
    {
        var gulls = new SolidBuilder();
        for (int i = 0; i < 4; i++)
        {
            // 1.7 radians are 97.4 degrees, the step that the yaw below uses. Both must change
            // together.
            var (sin, cos) = MathF.SinCos(i * 1.7f);
            // The four gulls get radii of 3.4, 4.2, 5 and 3.4, and heights of 0, .7, 0 and .7.
            float radius = 3.4f + i % 3 * .8f, height = i % 2 * .7f;
            // The extra 90 degrees turn each head, at positive z, along the circle. This fits the
            // positive turn in Flock; with the opposite sign the gulls would fly tail first.
            gulls.At(sin * radius, height, cos * radius, i * 97.4f + 90).Ball(.13f, .8f, i, Palette.Cloud)
                .Beam(new(0, .1f, .1f), new(0, .1f, .34f), .1f, .08f, Palette.Cloud)
                .Beam(new(.06f, .12f, 0), new(.42f, .3f, -.03f), .16f, .04f, Palette.Cloud)
                .Beam(new(.4f, .3f, -.03f), new(.78f, .2f, -.1f), .1f, .04f, Palette.RockDark)
                .Beam(new(-.06f, .12f, 0), new(-.42f, .3f, -.03f), .16f, .04f, Palette.Cloud)
                .Beam(new(-.4f, .3f, -.03f), new(-.78f, .2f, -.1f), .1f, .04f, Palette.RockDark);
        }
        return gulls.Build("GullFlock");
    }

    /// <summary>
    /// The front is at negative z: the gate stands .15 before the wall, whose face is at .1 - 3.6 /
    /// 2 = -1.7. The great tower starts inside the body and rises out of its roof.
    /// </summary>
    private static Solid MakeKeep() => new SolidBuilder()
        .At(0, 0, 0).Box(6.4f, .5f, 4.6f, Shade, .97f, Chalk).At(0, .4f, .1f).Box(5.6f, 2.6f, 3.6f, Chalk, .97f, Shade)
        .At(0, .3f, .2f).Add(Parts.Tower(1.9f, 5.4f, Chalk, Slate))
        .At(-2.7f, 0, -1.5f).Add(Parts.Tower(.85f, 3.5f, Chalk, Slate)).At(2.7f, 0, -1.5f).Add(Parts.Tower(.85f, 3.5f, Chalk, Slate))
        .At(0, .4f, -1.85f).Add(Parts.Gate)
        .Shaded(1.8f, .88f).Build("GullrockKeep");
}
