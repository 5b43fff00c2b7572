/*
 * Builds the solids that soldiers and raiders hold, and the ballista's bolts, once each when the
 * class is first used. Y runs along a hand weapon, with 0 at the grip, so handles begin below 0
 * and heads sit above it. PersonLook enlarges what the hands hold 1.3 times, but leaves shields at
 * their own size. MakeBow and MakeRound serve the weapons that differ just in measures and
 * colours. FireBolt contains Bolt, so Bolt has to stay above it to be initialised first.
 */
namespace Keepshore.Content.Models.Props;

/// <summary>Weapons of soldiers and raiders, held like <see cref="Tools"/>. Shields face +z.</summary>
public static class Arms
{
    /// <summary>
    /// The shaft runs from -.55 to 1.2, where the steel point begins, and the blue collar from 1.12
    /// to 1.22 covers the joint. The point ends at 1.56, which makes a length of 2.11, or about
    /// 2.74 in the hand.
    /// </summary>
    public static readonly Solid Spear = new SolidBuilder()
        .At(0, -.55f, 0).Cone(.04f, .035f, 1.75f, 5, Palette.WoodLight).At(0, 1.12f, 0).Cone(.06f, .06f, .1f, 5, Palette.Blue)
        .At(0, 1.2f, 0).Cone(.1f, 0, .36f, 4, Palette.Steel).Build("Spear");

    public static readonly Solid Pitchfork = new SolidBuilder()
        .At(0, -.55f, 0).Cone(.04f, .035f, 1.6f, 5, Palette.WoodLight).At(0, 1.02f, 0).Box(.38f, .07f, .06f, Palette.Iron)
        .At(-.16f, 1.05f, 0).Cone(.035f, .01f, .38f, 4, Palette.Iron).At(0, 1.05f, 0).Cone(.035f, .01f, .38f, 4, Palette.Iron)
        .At(.16f, 1.05f, 0).Cone(.035f, .01f, .38f, 4, Palette.Iron)
        .Build("Pitchfork");

    /// <summary>
    /// The blade starts at .14, inside the guard that spans .08 to .15, so its tip at .8 lies at
    /// .94. The points run anticlockwise, as in the other outlines here.
    /// </summary>
    public static readonly Solid Cutlass = new SolidBuilder()
        .At(0, -.14f, 0).Box(.07f, .26f, .08f, Palette.WoodDark).At(0, .08f, .05f).Box(.12f, .07f, .3f, Palette.Gold)
        .At(0, .14f, 0, -90).Board([new(-.07f, 0), new(.08f, 0), new(.17f, .4f), new(.12f, .8f), new(0, .66f), new(-.03f, .4f)], .05f, Palette.Steel,
            Palette.Cream).Build("Cutlass");

    /// <summary>
    /// The ball's centre is at .62 + .21 = .83, the height of the four side spikes. They start .17
    /// from the axis, within the radius of .21, so that their bases are hidden.
    /// </summary>
    public static readonly Solid Mace = new SolidBuilder()
        .At(0, -.2f, 0).Cone(.05f, .045f, .95f, 6, Palette.WoodDark).At(0, .62f, 0).Ball(.21f, 1, 4, Palette.Iron)
        .At(0, .98f, 0).Cone(.08f, 0, .14f, 5, Palette.Steel)
        .At(0, .83f, .17f, pitch: 90).Cone(.07f, 0, .14f, 5, Palette.Steel).At(0, .83f, -.17f, pitch: -90).Cone(.07f, 0, .14f, 5, Palette.Steel)
        .At(.17f, .83f, 0, roll: -90).Cone(.07f, 0, .14f, 5, Palette.Steel).At(-.17f, .83f, 0, roll: 90).Cone(.07f, 0, .14f, 5, Palette.Steel).Build("Mace");

    public static readonly Solid Halberd = new SolidBuilder()
        .At(0, -.5f, 0).Cone(.045f, .04f, 1.75f, 6, Palette.WoodDark).At(0, 1.22f, 0).Cone(.07f, 0, .36f, 4, Palette.Steel)
        .At(0, 1.02f, 0, -90).Board([new(.04f, -.1f), new(.34f, -.22f), new(.42f, .02f), new(.32f, .24f), new(.04f, .12f)], .07f, Palette.Steel, Palette.Cream)
        .At(0, 1.04f, -.04f, pitch: -90).Cone(.07f, 0, .24f, 4, Palette.Steel).Build("Halberd");

    /// <summary>
    /// The steel head ends at .3 either way along z. The gold caps reach from .22 to .32 and are
    /// .04 wider and higher, so no two faces coincide.
    /// </summary>
    public static readonly Solid Hammer = new SolidBuilder()
        .At(0, -.25f, 0).Cone(.05f, .05f, 1.1f, 6, Palette.WoodDark).At(0, .78f, 0).Box(.3f, .32f, .6f, Palette.Steel)
        .At(0, .76f, .27f).Box(.34f, .36f, .1f, Palette.Gold)
        .At(0, .76f, -.27f).Box(.34f, .36f, .1f, Palette.Gold).Build("Hammer");

    public static readonly Solid BoneClub = new SolidBuilder()
        .At(0, -.18f, 0).Cone(.055f, .075f, .8f, 6, Palette.Bone).At(.08f, .52f, 0).Ball(.13f, 1, 3, Palette.Bone)
        .At(-.08f, .52f, 0).Ball(.13f, 1, 5, Palette.Bone).Build("BoneClub");

    /// <summary>
    /// Turns of -90 and 90 put the blades on opposite sides of the shaft; one reaches .42 from the
    /// axis, the other .32.
    /// </summary>
    public static readonly Solid WarAxe = new SolidBuilder()
        .At(0, -.25f, 0).Cone(.05f, .045f, 1.2f, 5, Palette.WoodDark)
        .At(0, .82f, 0, -90).Board([new(.04f, -.08f), new(.34f, -.26f), new(.42f, 0), new(.34f, .26f), new(.04f, .08f)], .07f, Palette.Iron, Palette.Red)
        .At(0, .82f, 0, 90).Board([new(.04f, -.08f), new(.26f, -.2f), new(.32f, 0), new(.26f, .2f), new(.04f, .08f)], .07f, Palette.Iron, Palette.Red)
        .Build("WarAxe");

    /// <summary>A tree trunk with iron spikes, used as a club.</summary>
    public static readonly Solid Trunk = new SolidBuilder()
        .At(0, -.2f, 0).Cone(.06f, .16f, 1.05f, 7, Palette.Bark).At(0, .84f, 0).Cone(.16f, .1f, .12f, 7, Palette.Bark, Palette.CutWood)
        .At(.1f, .6f, 0, roll: -60).Cone(.05f, 0, .2f, 4, Palette.Iron).At(-.1f, .7f, 0, roll: 60).Cone(.05f, 0, .2f, 4, Palette.Iron)
        .At(0, .66f, .1f, pitch: 60).Cone(.05f, 0, .2f, 4, Palette.Iron)
        .Build("Trunk");

    public static readonly Solid Bow = MakeBow("Bow", .42f, Palette.Wood, Palette.WoodDark);

    public static readonly Solid Longbow = MakeBow("Longbow", .62f, Palette.WoodLight, Palette.Green);

    public static readonly Solid GoldenBow = MakeBow("GoldenBow", .62f, Palette.Gold, Palette.Red);

    public static readonly Solid CrookedBow = MakeBow("CrookedBow", .5f, Palette.Bark, Palette.Bone, crook: .09f);

    public static readonly Solid Buckler = MakeRound("Buckler", .26f, Palette.Wood, Palette.Iron);

    public static readonly Solid BoneShield = MakeRound("BoneShield", .42f, Palette.Iron, Palette.Bone);

    public static readonly Solid BlueShield = new SolidBuilder()
        .At(0, 0, 0).Board([new(0, -.52f), new(.3f, -.14f), new(.32f, .36f), new(-.32f, .36f), new(-.3f, -.14f)], .07f, Palette.Blue, Palette.Steel)
        .At(0, -.32f, .045f).Box(.09f, .62f, .03f, Palette.Gold).At(0, .06f, .045f).Box(.46f, .09f, .03f, Palette.Gold).Build("BlueShield");

    /// <summary>A bolt for the ballista, as long as a man.</summary>
    public static readonly Solid Bolt = new SolidBuilder()
        .At(0, 0, 0).Cone(.085f, .08f, 1.5f, 6, Palette.WoodLight).At(0, 1.45f, 0).Cone(.2f, 0, .5f, 4, Palette.Steel)
        .At(0, .05f, 0).Box(.4f, .34f, .035f, Palette.Red, .5f).At(0, .05f, 0).Box(.035f, .34f, .4f, Palette.Red, .5f).Build("Bolt");

    /// <summary>The same with a burning rag behind its head.</summary>
    public static readonly Solid FireBolt = new SolidBuilder().At(0, 0, 0).Add(Bolt)
        .At(0, 1.5f, 0, pitch: 180).Cone(.25f, .04f, .75f, 6, Palette.Ember).At(0, 1.56f, 0, pitch: 180).Cone(.17f, .13f, .24f, 6, Palette.Lamplight)
        .Build("FireBolt");

    /// <summary>A front door, used as a shield.</summary>
    public static readonly Solid Door = new SolidBuilder()
        .At(0, -.62f, 0).Arch(.82f, 1.3f, .09f, Palette.Wood).At(-.2f, -.62f, .01f).Box(.03f, 1.1f, .09f, Palette.WoodDark)
        .At(.2f, -.62f, .01f).Box(.03f, 1.1f, .09f, Palette.WoodDark)
        .At(0, -.42f, .03f).Box(.76f, .1f, .06f, Palette.Iron).At(0, .2f, .03f).Box(.76f, .1f, .06f, Palette.Iron)
        .At(.26f, -.1f, .06f).Box(.09f, .09f, .08f, Palette.Gold).Build("DoorShield");

    /// <summary>
    /// Pitch 90 points the cones to +z, and each layer starts .01 inside the one behind it: rim
    /// from 0 to .06, face from .05 to .08, boss from .07 to .15. With a radius of .26 the face
    /// starts at .213, which leaves about .047 of the rim visible.
    /// </summary>
    private static Solid MakeRound(string name, float radius, Colour face, Colour rim) => new SolidBuilder()
        .At(0, 0, 0, pitch: 90).Cone(radius, radius, .06f, 10, rim).At(0, 0, .05f, pitch: 90).Cone(radius * .82f, radius * .78f, .03f, 10, face)
        .At(0, 0, .07f, pitch: 90).Cone(radius * .3f, radius * .14f, .08f, 7, rim).Build(name);

    /// <summary>Makes a bow that bends forward, with the string towards the archer.</summary>
    private static Solid MakeBow(string name, float halfLength, Colour wood, Colour grip, float crook = 0)
    {
        var builder = new SolidBuilder().At(0, 0, 0);
        foreach (int side in SolidBuilder.Sides)
        {
            // For a halfLength of .42, no crook and side 1, middle is (0, .231, .05) and end is
            // (0, .42, -.16). Crook follows the sign of side at the middle but not at the end: .09
            // moves one middle to z .14 and the other to -.04, while both ends go back to -.25.
            Vector3 middle = new(0, side * halfLength * .55f, .05f + crook * side), end = new(0, side * halfLength, -.16f - crook);
            // The string is drawn in halves that meet at z -.16, so it is straight without crook
            // and bent with it.
            builder.Beam(new(0, 0, .1f), middle, .075f, .075f, wood).Beam(middle, end, .06f, .06f, wood)
                .Beam(end, new(0, 0, -.16f), .018f, .018f, Palette.Cream);
        }
        // The grip covers the point at z .1 where the two limbs meet.
        return builder.At(0, -.09f, .1f).Box(.1f, .18f, .1f, grip).Build(name);
    }
}
