/*
 * Describes the look of one island: Look bundles ground colours, raider buildings, air, ponds and
 * lists of scenery into an IslandLook. The heron and the lilies are built once, when the type is
 * initialised, and Scenery.Of wraps them in templates that give each copy its own scene object
 * round the same solid. The keep is different: MakeKeep builds it anew on each call of Look.
 */
using Keepshore.Content.Levels.Terrains;
using Keepshore.Content.Models;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Models.Nature;
using Keepshore.Engine.Atmospheres;

namespace Keepshore.Content.Levels.Islands;

/// <summary>Reeds and herons in shallow water, and grey huts under straw.</summary>
internal static class Reedbank
{
    /// <summary>
    /// The colours stand above the solids because static fields are initialised in the order of the
    /// text: Heron reads Shank while it is built, and Lilies reads Lily and LilyLight.
    /// </summary>
    private static readonly Colour Grey = 0xA8A59A, Straw = 0xCDB573, Lily = 0x5FA763, LilyLight = 0x74BC6B, Shank = 0x8A7A5A;

    private static readonly Solid Heron = new SolidBuilder()
        .At(-.08f, 0, 0).Box(.05f, .75f, .05f, Shank).At(.08f, 0, 0).Box(.05f, .75f, .05f, Shank)
        .At(0, .66f, .05f, pitch: -18).Ball(.3f, .75f, 4, 0xB9C4D2).At(0, .86f, .16f, pitch: 100).Cone(.2f, 0, .55f, 5, 0x77879B)
        .At(0, .95f, -.18f, pitch: 24).Cone(.085f, .06f, .62f, 6, Palette.Cloud).At(0, 1.46f, .06f).Ball(.13f, .8f, 7, Palette.Cloud)
        .At(0, 1.57f, -.04f, pitch: -86).Cone(.05f, 0, .42f, 4, Palette.Orange).At(0, 1.6f, .06f, pitch: 70).Cone(.05f, 0, .34f, 4, Palette.Ink)
        .Build("Heron");

    private static readonly Solid Lilies = new SolidBuilder()
        .At(0, .04f, 0).Cone(.5f, .48f, .03f, 9, Lily, LilyLight).At(.8f, .04f, .3f, 30).Cone(.38f, .36f, .03f, 8, Lily, 0x82C673)
        .At(.1f, .04f, .85f).Cone(.32f, .3f, .03f, 8, Lily, LilyLight)
        .At(.05f, .07f, .02f).Cone(.06f, .2f, .16f, 6, Palette.Pink, Palette.Gold).Build("Lilies");

    public static IslandLook Look() => new(0xA9C96A, 0x9ABB5E, new(
        RaiderHomes.Hut(Grey, Straw), RaiderHomes.Barracks(Grey, Straw), RaiderHomes.Watchtower(Grey), RaiderHomes.Court(Grey, 0xC9C4B2), MakeKeep()))
    {
        // Scenery.Of without a radius or shape adds no obstacle, so the reeds, herons and lilies
        // below don't stop people.
        Sand = 0xE3D39A, WetSand = 0xC2B57C, Path = 0xDCCB92, Water = (0x8ED9BE, 0x3E9DA6),
        Air = static () => new Atmosphere { Haze = 0xBFE3D4, HazeStart = 32, HazeEnd = 130 },
        Ponds = [new Round(new(13, -15.8f), new(4.6f, 3.2f), .06f), new Round(new(-13.5f, 4.2f), new(4.2f, 2.2f), .06f, 2),
            new Round(new(-14.5f, 22), new(4, 3), .06f, 1)],
        Groves = [(Scenery.Of(Plants.Reeds), 30, .75f), (Harvest.Oak, 5, 2.2f), (Scenery.Of(Plants.Reeds), 34, .7f)],
        LargeThings = [new(Scenery.Of(Heron), 9, .6f), new(Scenery.Of(Plants.Reeds), 60, .5f)],
        AtSea = [new(Scenery.Of(Lilies), 26, 1.1f), new(Scenery.Of(Heron), 7, .5f)],
        OnGrass = [Plants.Tuft, Plants.Reeds, Plants.Tuft, Plants.Bluebells, Plants.Tuft],
        OnBeach = [Plants.Reeds, Plants.Reeds, Rocks.Pebbles, Beach.Driftwood],
    };

    private static Solid MakeKeep()
    {
        // The parts overlap a little on purpose: the base is .45 high and the walls start at .4,
        // so no gap shows between them. The gate goes to negative z, the camera's side.
        var keep = new SolidBuilder().At(0, 0, 0).Box(6.4f, .45f, 4.6f, RaiderHomes.Dark(Grey), .97f, Grey)
            .At(0, .4f, 0).Add(Parts.Walls(5.2f, 3.3f, 3.6f, Grey, 0x6E6859))
            .At(0, 3.7f, 0).Roof(6.4f, 2.2f, 4.9f, Straw, Grey, .34f, .4f).At(0, .4f, -1.85f).Add(Parts.Gate);
        foreach (int side in SolidBuilder.Sides)
            keep.At(side * 2.9f, 0, -1.7f).Add(Parts.Tower(.9f, 4.2f, Grey, Straw));
        return keep.Shaded(1.8f, .84f).Build("ReedbankKeep");
    }
}
