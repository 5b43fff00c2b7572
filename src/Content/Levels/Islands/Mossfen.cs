/*
 * Gives the third island its colours, plants, props and buildings. IslandPlan.Look calls Look once
 * and keeps the result, which IslandGround reads for the terrain and IslandRaiders for the
 * buildings. No Cliffs are set, so IslandGround makes no rocks, ramp or bridges here.
 */
using Keepshore.Content.Effects;
using Keepshore.Content.Levels.Terrains;
using Keepshore.Content.Models;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Models.Nature;
using Keepshore.Engine.Atmospheres;

namespace Keepshore.Content.Levels.Islands;

/// <summary>Dead trees in green fog with strange lights.</summary>
internal static class Mossfen
{
    /// <summary>
    /// These must stay above the solids, since static fields are set in the order of the text and
    /// the builders below read them.
    /// </summary>
    private static readonly Colour Bog = 0x6B5B47, Moss = 0x6F9645, MossLight = 0x94B84F, Light = 0xD8FF7A, Bare = 0x7A6E60, Slab = 0x77796A,
        Cap = 0xC7548A, CapLight = 0xDE7BA8;

    /// <summary>
    /// Each At counts from the origin, not from the part before. The trunk leans by 6 degrees,
    /// which moves it about .19 along z over 1.8 of height, so the top piece starts at z .2. Its
    /// foot begins slightly below zero, to leave no gap on uneven ground.
    /// </summary>
    private static readonly Solid DeadTree = new SolidBuilder()
        .At(0, -.05f, 0).Cone(.5f, .26f, .5f, 7, Bare).At(0, .4f, 0, 0, 1, 6).Cone(.26f, .16f, 1.9f, 6, Bare)
        .At(0, 1.3f, .1f, roll: -48).Cone(.12f, .04f, 1.5f, 5, Bare)
        .At(0, 1.7f, .15f, roll: 42).Cone(.11f, .03f, 1.4f, 5, Bare).At(0, 2.2f, .2f, 80, 1, 28).Cone(.14f, 0, 1.5f, 5, Bare)
        .At(-.75f, 2.5f, .15f, roll: 8).Cone(.05f, 0, .7f, 4, Bare)
        .At(.95f, 2.1f, .1f, roll: -10).Cone(.05f, 0, .7f, 4, Bare)
        .At(.75f, 1.95f, .1f).Cone(.07f, .02f, .01f, 4, Moss).Beam(new(0, 0, 0), new(0, -.7f, 0), .12f, .05f, Moss)
        .At(-.6f, 2.35f, .15f).Beam(new(0, 0, 0), new(0, -.6f, 0), .12f, .05f, MossLight).At(.1f, 0, -.2f).Ball(.42f, .5f, 3, Moss)
        .Shaded(1.2f, .75f).Build("DeadTree");

    /// <summary>
    /// Each cap starts just below the top of its stem, for example at .36 on a stem .4 high, so no
    /// gap shows between them.
    /// </summary>
    private static readonly Solid Toadstools = new SolidBuilder()
        .At(0, 0, 0).Cone(.09f, .07f, .4f, 6, Palette.Cream).At(0, .36f, 0).Cone(.34f, .1f, .2f, 8, Cap, CapLight)
        .At(.35f, 0, .2f).Cone(.07f, .05f, .24f, 6, Palette.Cream)
        .At(.35f, .2f, .2f).Cone(.24f, .06f, .15f, 8, Cap, CapLight).At(-.25f, 0, .28f).Cone(.05f, .04f, .16f, 5, Palette.Cream)
        .At(-.25f, .14f, .28f).Cone(.16f, .04f, .11f, 7, CapLight).Build("Toadstools");

    /// <summary>
    /// The arm ends at about x .4 and y 1.95, and the light and its lid hang under that end at x
    /// .38. Move all three together.
    /// </summary>
    private static readonly Solid Lantern = new SolidBuilder()
        .At(0, 0, 0, roll: 5).Cone(.09f, .06f, 1.9f, 5, Bare).At(-.15f, 1.85f, 0).Beam(new(0, 0, 0), new(.55f, .1f, 0), .08f, .08f, Bare)
        .At(.38f, 1.4f, 0).Ball(.2f, 1.1f, 5, Light).At(.38f, 1.8f, 0).Cone(.16f, .03f, .14f, 6, Palette.Ink).Build("FenLantern");

    /// <summary>
    /// Every call builds a new keep, while the static solids are shared.
    /// </summary>
    public static IslandLook Look() => new(0x879E66, 0x788F5A, new(
        RaiderHomes.Hut(Bog, Moss), RaiderHomes.Barracks(Bog, Moss), RaiderHomes.Watchtower(Slab), RaiderHomes.Court(Slab, 0x8E8F74), MakeKeep()))
    {
        // The ponds have fixed places: with camps at z -8, 10 and 28, they lie at 4.2 and 22, west
        // of the path in the gaps. A change to the camp spacing would not move them.
        Sand = 0x8C8856, WetSand = 0x6C6C44, Path = 0x9C8C60, Water = (0x8DBB6E, 0x37684F),
        Air = static () => new Atmosphere
        {
            Haze = 0xB7D3A0, HazeStart = 30, HazeEnd = 95, HazeLimit = .8f, SunLight = new(.46f, .46f, .31f), SkyLight = new(.50f, .58f, .52f),
            GroundLight = new(.40f, .45f, .40f),
        },
        Weather = WeatherEffects.Mist,
        Ponds = [new Round(new(-14, 4.2f), new(4, 2), .06f), new Round(new(-14, 22), new(4.2f, 2.2f), .06f, 2)],
        Groves = [(Scenery.Of(DeadTree), 7, 1.9f), (Scenery.Of(DeadTree), 6, 2.1f)],
        LargeThings = [new(Scenery.Of(Lantern), 14, .5f), new(Scenery.Of(DeadTree), 12, 1), new(Scenery.Of(Plants.Reeds), 30, .5f)],
        AtSea = [new(Scenery.Of(DeadTree), 14, 1), new(Scenery.Of(Plants.Reeds), 26, .5f)],
        OnGrass = [Plants.Tuft, Toadstools, Plants.Tuft, Plants.Reeds, Toadstools],
        OnBeach = [Plants.Reeds, Beach.Driftwood, Rocks.Pebbles],
    };

    /// <summary>Makes the keep, whose walls and towers lean a little.</summary>
    private static Solid MakeKeep()
    {
        // The roofs shift to x -.15 and -.2 to follow the leaning walls, and their turn by 45
        // degrees lines the four-sided cones up with the box. The gate faces lower z, from where
        // the hero comes.
        var keep = new SolidBuilder().At(0, 0, 0).Box(6.4f, .5f, 4.6f, 0x5F6153, .97f, Moss).At(0, .4f, .1f, 0, 1, 0, 2).Box(5, 3.6f, 3.6f, Bog, .86f)
            .At(-.15f, 3.9f, .1f, 45, 1, 0, 2).Cone(3.5f, 1.5f, 1.4f, 4, Moss)
            .At(-.2f, 5.2f, .1f, 45, 1, 0, 6).Cone(1.8f, 0, 2.6f, 4, MossLight).At(0, .4f, -1.75f).Add(Parts.Gate);
        // The side mirrors place and lean: 1 puts a tower at x 2.7 leaning by 5, and -1 puts it at
        // -2.7 leaning by -5. The chain's result is dropped, as the builder itself collects the
        // parts.
        foreach (int side in SolidBuilder.Sides)
            keep.At(side * 2.7f, 0, -1.6f, 0, 1, 0, side * 5).Add(Parts.Tower(.8f, 3.9f, Slab, MossLight))
                .At(side * 1.5f, 2.6f, -1.72f).Box(.45f, .6f, .12f, Light).At(side * 2.2f, .3f, -2.2f).Ball(.5f, .6f, 4 + side, Moss);
        // Shading comes after the loop, so that it covers the towers and windows too.
        return keep.Shaded(1.8f, .8f).Build("MossfenKeep");
    }
}
