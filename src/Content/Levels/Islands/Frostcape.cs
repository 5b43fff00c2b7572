/*
 * Describes a snowy island for Island, which reads the IslandLook from Look to colour the ground,
 * set the air and plant groves, drifts and floes. The solids are built once, in textual order,
 * from the colours above them, so a colour moved below its solid would still be unset when used.
 * Look calls MakeKeep each time, and its Air lambda gives each level an Atmosphere of its own.
 */
using Keepshore.Content.Effects;
using Keepshore.Content.Models;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Models.Nature;
using Keepshore.Engine.Atmospheres;

namespace Keepshore.Content.Levels.Islands;

/// <summary>Snow and blue ice, and tents of fur.</summary>
internal static class Frostcape
{
    private static readonly Colour Snow = 0xFBFDFF, Ice = 0x8FD3F0, IceDark = 0x5FAFDB, IceLight = 0xC5EBFA, OldIce = 0xA8CFE4, Fur = 0x9B7B5E,
        Needles = 0x4E8A86;

    /// <summary>
    /// Each snow cone starts below the top of the green one and is wider there, so it hides the
    /// upper needles and leaves a green rim. At height 1.1 the lowest green cone has narrowed to
    /// .7, while the snow over it measures .95.
    /// </summary>
    private static readonly Solid SnowPine = new SolidBuilder()
        .At(0, 0, 0).Cone(.22f, .17f, .8f, 6, Palette.Bark).At(0, .6f, 0, 10).Cone(1.1f, .5f, .75f, 8, Needles)
        .At(0, 1.1f, 0, 20).Cone(.95f, .34f, .5f, 8, Snow)
        .At(0, 1.45f, 0, 30).Cone(.9f, .38f, .7f, 8, Needles).At(0, 1.95f, 0, 40).Cone(.72f, .22f, .45f, 8, Snow)
        .At(0, 2.25f, 0, 55).Cone(.62f, .22f, .6f, 7, Needles).At(0, 2.7f, 0, 20).Cone(.46f, 0, .8f, 6, Snow)
        .Shaded(1.4f, .8f).Build("SnowPine");

    /// <summary>
    /// Each tip sits on the end of its tilted shaft, with the same angles, sides and radius. The
    /// shaft of 1.1 rolled by -22 ends at x .7 + 1.1 * sin 22° = 1.11 and y -.2 + 1.1 * cos 22° =
    /// .82. Whoever changes a length or tilt must move the tip too.
    /// </summary>
    private static readonly Solid Crystal = new SolidBuilder()
        .At(0, -.2f, 0, 10, 1, 6).Cone(.6f, .42f, 1.7f, 5, Ice).At(0, 1.47f, .17f, 10, 1, 6).Cone(.42f, 0, .7f, 5, IceLight)
        .At(.7f, -.2f, .2f, 30, 1, 0, -22).Cone(.4f, .28f, 1.1f, 5, IceDark)
        .At(1.1f, .82f, .2f, 30, 1, 0, -22).Cone(.28f, 0, .5f, 5, IceLight)
        .At(-.6f, -.2f, -.15f, 50, 1, 0, 20).Cone(.36f, .24f, .9f, 5, Ice)
        .At(-.91f, .65f, -.15f, 50, 1, 0, 20).Cone(.24f, 0, .4f, 5, IceLight)
        .At(.1f, -.1f, -.3f).Ball(.55f, .35f, 3, Snow).Build("IceCrystal");

    private static readonly Solid Drift = new SolidBuilder().At(0, -.3f, 0).Ball(1.2f, .42f, 12, Snow)
        .At(1, -.25f, .3f).Ball(.8f, .4f, 15, 0xEAF4FC).Build("SnowDrift");

    /// <summary>
    /// The main slab reaches from -.25 to .2, and the upper block starts exactly there.
    /// </summary>
    private static readonly Solid Floe = new SolidBuilder()
        .At(0, -.25f, 0).Cone(1.5f, 1.42f, .45f, 7, Ice, Snow).At(1.9f, -.2f, .8f, 30).Cone(.7f, .66f, .36f, 6, Ice, Snow)
        .At(-.3f, .2f, .2f, 20).Cone(.55f, .2f, .6f, 5, IceLight, Snow).Build("IceFloe");

    /// <summary>
    /// Three groves make the sides alternate in Island.MakeNature: i = 0 takes entries 0 and 1, i =
    /// 1 takes 2 and 0, i = 2 takes 1 and 2.
    /// </summary>
    public static IslandLook Look() => new(0xF3F8FD, 0xE3EEF8, new(
        RaiderHomes.Tent(Fur, Snow), RaiderHomes.Barracks(0xA98763, Snow), RaiderHomes.Watchtower(OldIce), RaiderHomes.Court(OldIce, 0xD9ECF7), MakeKeep()))
    {
        Sand = 0xD5E9F6, WetSand = 0xA5CFE8, Path = 0xD3DCE9, Water = (0x9EE4F0, 0x2B7DBA),
        Air = static () => new Atmosphere
        {
            Haze = 0xDCEFFB, HazeStart = 34, HazeEnd = 125, SunLight = new(.51f, .47f, .42f), SkyLight = new(.50f, .57f, .68f),
            GroundLight = new(.50f, .54f, .62f),
        },
        Weather = WeatherEffects.Snow,
        Groves = [(Scenery.Of(SnowPine), 11, 1.5f), (Scenery.Of(Crystal, .9f), 5, 2), (Scenery.Of(SnowPine), 9, 1.6f)],
        LargeThings = [new(Scenery.Of(Crystal, .9f), 20, 1.1f), new(Scenery.Of(Drift), 36, 1.2f), new(Scenery.Of(SnowPine), 16, 1)],
        AtSea = [new(Scenery.Of(Floe), 36, 1.7f)],
        OnGrass = [Rocks.Pebbles],
        OnBeach = [Rocks.Pebbles],
    };

    private static Solid MakeKeep()
    {
        var keep = new SolidBuilder().At(0, 0, 0).Box(6.4f, .5f, 4.6f, IceDark, .97f, Snow).At(0, .4f, .2f).Box(5.2f, 3, 3.5f, Ice, .95f, Snow)
            .At(0, .4f, -1.68f).Add(Parts.Gate)
            .At(0, 3.3f, .3f).Add(Parts.Tower(1.3f, 2.4f, IceLight, Snow)).At(0, 3.4f, .2f).Box(5.3f, .22f, 3.6f, Snow);
        // Multiplying by side mirrors the towers, spikes and windows. The roll of side * -8 leans
        // each spike outwards, so its tip ends near x 3.7 from a foot at 2.9.
        foreach (int side in SolidBuilder.Sides)
            keep.At(side * 2.7f, 0, -1.5f).Add(Parts.Tower(.9f, 4, Ice, Snow))
                .At(side * 2.9f, 0, 1.5f, 20, 1, 0, side * -8).Cone(.7f, 0, 5.6f, 5, IceLight)
                .At(side * 1.5f, 2.1f, -1.55f).Box(.4f, .6f, .12f, Palette.Lamplight);
        return keep.Shaded(1.8f, .86f).Build("FrostcapeKeep");
    }
}
