/*
 * Supplies the colours, solids and atmosphere from which Island builds a volcanic island. Look
 * gathers them in one IslandLook, whose groves and scattered things Island.MakeNature plants. The
 * scenery solids are static and shared between calls, while the keep is built again whenever Look
 * runs. Static initializers run from top to bottom, so the colours must stay above the solids, and
 * above Crack, whose MakeCrack reads them too.
 */
using Keepshore.Content.Effects;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Models.Nature;
using Keepshore.Engine.Atmospheres;

namespace Keepshore.Content.Levels.Islands;

/// <summary>Black sand over a fire that shines through cracks.</summary>
internal static class Ashhollow
{
    private static readonly Colour Basalt = 0x4C4853, Soot = 0x332F3A, Charcoal = 0x2A2630, Ash = 0x625D6A, AshLight = 0x6A6572, AshPale = 0x757080,
        Rust = 0xA0493A, Fire = 0xFF7A2E, Heat = 0xFFD05A;

    private static readonly Solid Crack = MakeCrack();

    /// <summary>
    /// Equal radii make straight prisms. Their feet lie .1 below the origin, so that no gap shows
    /// on uneven ground: the tallest, 2.3 long, rises 2.2.
    /// </summary>
    private static readonly Solid Columns = new SolidBuilder()
        .At(0, -.1f, 0).Cone(.55f, .55f, 2.3f, 6, Basalt, AshLight).At(.9f, -.1f, .1f, 10).Cone(.5f, .5f, 1.5f, 6, Soot, Ash)
        .At(-.8f, -.1f, .3f, 25).Cone(.48f, .48f, 1.8f, 6, Soot, AshLight)
        .At(.35f, -.1f, -.85f, 5).Cone(.5f, .5f, .9f, 6, Basalt, AshPale)
        .At(-.55f, -.1f, -.7f, 40).Cone(.42f, .42f, .6f, 6, Basalt, Ash).Shaded(1, .7f).Build("BasaltColumns");

    /// <summary>
    /// The trunk is about .18 thick in radius where the ember begins, and the ember reaches out to
    /// .21, so it shows through the bark.
    /// </summary>
    private static readonly Solid BurntTree = new SolidBuilder()
        .At(0, 0, 0).Cone(.3f, .2f, .4f, 6, Soot).At(0, .35f, 0, 0, 1, -5).Cone(.2f, .06f, 2.4f, 6, Charcoal)
        .At(0, 1.2f, -.1f, roll: 50).Cone(.08f, .02f, 1.1f, 4, Charcoal)
        .At(0, 1.6f, -.1f, roll: -44).Cone(.07f, .02f, .9f, 4, Charcoal)
        .At(.02f, .7f, -.16f).Box(.1f, .34f, .1f, Fire).Build("BurntTree");

    private static readonly Solid Cinders = Rocks.MakePebbles("Cinders", Basalt, Ash, Soot);

    private static readonly Template<SceneObject> GlowingCrack = new("GlowingCrack",
        static () => new SceneObject("", new Model(Crack) { CastsShadow = true, Glow = new Vector3(.42f, .16f, .03f) }));

    /// <summary>
    /// With two groves, Island.MakeNature computes (i * 2 + side bit) % 2, so columns always stand
    /// at negative x and burnt trees at positive x.
    /// </summary>
    public static IslandLook Look() => new(0x4E4C57, 0x42404B, new(
        RaiderHomes.Tent(0x7C4A3E, Rust), RaiderHomes.Barracks(Basalt, Rust), RaiderHomes.Watchtower(Ash), RaiderHomes.Court(Ash, 0x7A7480), MakeKeep()))
    {
        Sand = 0x37333E, WetSand = 0x2A2731, Path = 0x716C77, Water = (0x5F8791, 0x1C3A4E),
        Air = static () => new Atmosphere
        {
            Haze = 0x8E6A66, HazeStart = 30, HazeEnd = 120, SunLight = new(.75f, .62f, .51f), SkyLight = new(.54f, .53f, .60f),
            GroundLight = new(.60f, .38f, .30f),
        },
        Weather = WeatherEffects.Embers,
        Groves = [(Scenery.Of(Columns, 1.2f), 5, 2.3f), (Scenery.Of(BurntTree), 7, 1.8f)],
        LargeThings = [new(GlowingCrack, 46, 1.5f), new(Scenery.Of(Columns, 1.2f), 12, 1.4f), new(Scenery.Of(BurntTree), 12, .8f)],
        AtSea = [new(Scenery.Of(Columns), 18, 1.6f)],
        OnGrass = [Cinders],
        OnBeach = [Cinders],
    };

    /// <summary>Makes a jagged line of fire with a hot core.</summary>
    private static Solid MakeCrack()
    {
        var crack = new SolidBuilder().At(0, 0, 0);
        ReadOnlySpan<Vector3> line = [new(-1.7f, .03f, .1f), new(-1, .03f, -.25f), new(-.35f, .03f, .2f), new(.4f, .03f, -.1f), new(1, .03f, .35f),
            new(1.8f, .03f, .05f)];
        for (int i = 0; i + 1 < line.Length; i++)
        {
            // Six points give five segments, and the first and last are narrower, so the crack
            // tapers towards its ends.
            float width = i is 0 or 4 ? .2f : .36f;
            // Each strip is narrower than the one below and lies .015 higher, or the wider one
            // would cover it. A width of .36 gives .52 of soot, .36 of fire and .144 of heat.
            crack.Beam(line[i], line[i + 1], width + .16f, .05f, Soot)
                .Beam(line[i] + new Vector3(0, .015f, 0), line[i + 1] + new Vector3(0, .015f, 0), width, .05f, Fire)
                .Beam(line[i] + new Vector3(0, .03f, 0), line[i + 1] + new Vector3(0, .03f, 0), width * .4f, .05f, Heat);
        }
        return crack.Beam(line[2], new(-.6f, .03f, 1.2f), .22f, .06f, Fire).Beam(line[3], new(.7f, .03f, -1.1f), .22f, .06f, Fire).Build("Crack");
    }

    private static Solid MakeKeep()
    {
        var keep = new SolidBuilder().At(0, 0, 0).Box(6.4f, .5f, 4.6f, Soot, .97f, Basalt).At(0, .4f, .2f).Box(5, 3.4f, 3.4f, Ash, .9f, Basalt)
            .At(0, .4f, -1.72f).Add(Parts.Gate)
            .At(0, 3.7f, .2f).Cone(1.9f, 1.4f, 1.8f, 6, Basalt, Fire).At(0, 5.5f, .2f).Cone(1.1f, .5f, .1f, 6, Heat);
        for (int i = 0; i < 10; i++)
        {
            // Five columns stand along the back at z 1.9. Of the other five, only the outer two
            // come forward to -1.5, which leaves the gate free.
            float x = -3 + i % 5 * 1.5f, z = i < 5 ? 1.9f : i % 5 is 0 or 4 ? -1.5f : 1.3f;
            // The remainder varies the heights without chance: i = 1 gives 5 and 5.5 m, i = 2
            // gives 3 and 4.66 m.
            keep.At(x, 0, z, i * 13).Cone(.72f, .66f, 3.4f + i * 5 % 7 * .42f, 6, i % 2 == 0 ? Basalt : Soot, AshPale);
        }
        foreach (int side in SolidBuilder.Sides)
            keep.At(side * 1.5f, 2.2f, -1.56f).Box(.42f, .8f, .12f, Fire, .6f);
        return keep.Shaded(1.8f, .8f).Build("AshhollowKeep");
    }
}
