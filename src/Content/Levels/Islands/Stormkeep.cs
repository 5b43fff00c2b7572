/*
 * Describes the look of a dark, rainy island: Look combines colours, raider buildings, dim light,
 * rain and scenery into an IslandLook. Pines, menhirs, puddles and reefs are solids built once and
 * shared by their copies, and Scenery.Of decides whether a copy blocks the way. Of these only the
 * menhir is given a radius and so an obstacle. MakeKeep builds the keep anew for each call of
 * Look.
 */
using Keepshore.Content.Effects;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Models.Nature;
using Keepshore.Engine.Atmospheres;

namespace Keepshore.Content.Levels.Islands;

/// <summary>Endless rain over a high black keep.</summary>
internal static class Stormkeep
{
    private static readonly Colour Black = 0x3A3D4C, Blackest = 0x282A37, Slate = 0x5B6178, SlateDark = 0x4C5166, Wall = 0x6B6F82;
    private static readonly Colour Bark = 0x5A4B48, Wet = 0x6C8496, WetLight = 0x7990A2, Window = 0xFFD36B;

    /// <summary>A pine bent by the wind. All of them lean to about the same side.</summary>
    private static readonly Solid BentPine = new SolidBuilder()
        .At(0, 0, 0).Cone(.26f, .16f, .9f, 6, Bark).At(0, .8f, 0, roll: 14).Cone(.16f, .1f, 1, 6, Bark)
        .At(-.1f, .8f, 0, 10, 1, 0, 12).Cone(1.05f, .3f, .9f, 7, 0x3D5F58)
        .At(-.32f, 1.45f, 0, 30, 1, 0, 20).Cone(.85f, .2f, .85f, 7, 0x466B60)
        .At(-.65f, 2.05f, 0, 50, 1, 0, 28).Cone(.6f, 0, 1, 6, 0x527A6B).Shaded(1.2f, .76f).Build("BentPine");

    /// <summary>
    /// Both stones start .1 below the ground because they lean. The second, .75 wide and tilted by
    /// 9 degrees, lifts one edge by about .06, which stays hidden.
    /// </summary>
    private static readonly Solid Menhir = new SolidBuilder()
        .At(0, -.1f, 0, 10, 1, 0, 4).Box(.95f, 2.5f, .6f, Slate, .72f, 0x757C92)
        .At(1.2f, -.1f, .3f, 30, 1, 0, -9).Box(.75f, 1.5f, .5f, SlateDark, .74f, 0x6A7086)
        .At(-.1f, 1.2f, -.29f).Box(.12f, .6f, .05f, 0x9FD8F0).Shaded(1, .76f).Build("Menhir");

    /// <summary>
    /// The two discs overlap. Their thicknesses of .012 and .01 keep the tops .002 apart, so that
    /// they don't lie in one plane and flicker.
    /// </summary>
    private static readonly Solid Puddle = new SolidBuilder().At(0, .015f, 0).Cone(1.1f, 1.05f, .012f, 10, Wet, WetLight)
        .At(.9f, .015f, .5f).Cone(.6f, .56f, .01f, 9, Wet, WetLight).Build("Puddle");

    /// <summary>
    /// The rocks start 1 below their origin, which Meadow puts at the height of the water. Before
    /// tilting, their tips rise 2.1, 1.3 and .8 above it.
    /// </summary>
    private static readonly Solid Reef = new SolidBuilder()
        .At(0, -1, 0, 10, 1, 0, 8).Cone(1.1f, .1f, 3.1f, 5, Black).At(1.1f, -1, .5f, 30, 1, 0, -10).Cone(.8f, .08f, 2.3f, 5, Blackest)
        .At(-1, -1, -.2f, 50).Cone(.7f, .1f, 1.8f, 5, Black).Build("Reef");

    public static IslandLook Look() => new(0x71836B, 0x63755F, new(
        RaiderHomes.Hut(Wall, Black), RaiderHomes.Barracks(Wall, Black), RaiderHomes.Watchtower(Slate), RaiderHomes.Court(SlateDark, 0x7D8298), MakeKeep()))
    {
        // The 40 of the pines matches the turn of Meadow.Scatter, which allows 20 degrees to
        // either side. With its default of 360 they would lean in all directions and no longer
        // show one wind.
        Sand = 0x8D9290, WetSand = 0x6A7176, Path = 0x97917F, Water = (0x6397A3, 0x183A54),
        Air = static () => new Atmosphere
        {
            Haze = 0x71879B, HazeStart = 26, HazeEnd = 105, HazeLimit = .75f, SunLight = new(.40f, .42f, .44f), SkyLight = new(.56f, .62f, .72f),
            GroundLight = new(.44f, .46f, .56f),
        },
        Weather = WeatherEffects.Rain,
        Groves = [(Scenery.Of(Menhir, .9f), 4, 3.6f)],
        LargeThings = [new(Scenery.Of(Puddle), 40, 1.3f), new(Scenery.Of(BentPine), 48, .9f, 40), new(Scenery.Of(Menhir, .9f), 14, 1.2f, 60)],
        AtSea = [new(Scenery.Of(Reef), 30, 1.7f)],
        OnGrass = [Plants.Tuft, Rocks.Pebbles, Plants.Tuft],
        OnBeach = [Rocks.Pebbles, Beach.Driftwood],
    };

    private static Solid MakeKeep()
    {
        var keep = new SolidBuilder().At(0, 0, 0).Box(6.4f, .6f, 4.6f, Blackest, .96f, Slate).At(0, .5f, .2f).Box(5, 5, 3.5f, Black, .9f, Slate)
            .At(0, .5f, -1.75f).Add(Parts.Gate)
            .At(0, 5.4f, .3f).Add(Parts.Tower(1.35f, 2.6f, Black, Slate));
        foreach (int side in SolidBuilder.Sides)
        {
            // The rear towers are 1 higher than the front ones, so they show above them from the
            // camera's side.
            keep.At(side * 2.6f, 0, -1.5f).Add(Parts.Tower(.95f, 6.2f, Black, Slate)).At(side * 2.7f, 0, 1.7f).Add(Parts.Tower(.85f, 7.2f, Blackest, Slate));
            // Three windows above each other, at heights of 2.7, 3.65 and 4.6, each .05 further
            // back than the one below.
            for (int i = 0; i < 3; i++)
                keep.At(side * 1.15f, 2.7f + i * .95f, -1.52f + i * .05f).Arch(.36f, .62f, .12f, Window);
        }
        return keep.Shaded(2.2f, .8f).Build("StormkeepKeep");
    }
}
