/*
 * Builds hats, helmets and hair as solids that Figure can add to a head, .52 above the joint of
 * the head. Heights below zero therefore reach down over brow and face, whose flat front is about
 * .34 from the centre. Fixed designs are fields, built once. Those that depend on a colour are
 * methods that build a new solid at each call, so a caller who needs one often should keep it.
 */
namespace Keepshore.Content.Models.People;

/// <summary>Hats and hair. From the camera's height, they show who a person is. Their origin is the crown of the head.</summary>
public static class Hats
{
    /// <summary>
    /// Must stay above the hats: static fields are set in the order they are written, and Straw and
    /// Locks would otherwise read colours that are not set yet.
    /// </summary>
    private static readonly Colour StrawLight = 0xF7DA7E, Curl = 0xFFD067;

    /// <summary>
    /// The red band covers the joint between brim and crown.
    /// </summary>
    public static readonly Solid Straw = new SolidBuilder()
        .At(0, -.08f, 0).Cone(.56f, .5f, .05f, 10, 0xE8C25E, StrawLight).At(0, -.04f, 0).Cone(.33f, .31f, .09f, 9, Palette.Red)
        .At(0, .04f, 0).Cone(.31f, .22f, .14f, 9, 0xF0CB66, StrawLight).Build("StrawHat");

    /// <summary>
    /// The lower part is set back by .13, so it covers the back of the head and leaves the face
    /// free. The pink ribbon is slightly wider than the cap and hides the seam.
    /// </summary>
    public static readonly Solid Bonnet = new SolidBuilder()
        .At(0, -.34f, -.13f).Cone(.36f, .4f, .3f, 10, Palette.Cream).At(0, -.06f, -.03f).Cone(.42f, .22f, .16f, 10, Palette.Cream)
        .At(0, -.08f, -.03f).Cone(.43f, .43f, .05f, 10, Palette.Pink).Build("Bonnet");

    public static readonly Solid Sailor = new SolidBuilder()
        .At(0, -.06f, 0).Cone(.36f, .38f, .1f, 9, Palette.Cream).At(0, .04f, 0).Cone(.35f, .26f, .07f, 9, Palette.Blue)
        .At(0, .1f, 0).Ball(.08f, 1, 3, Palette.Red).Build("SailorHat");

    /// <summary>
    /// The upper part is tilted and moved aside to look soft. The feather stands off to the right
    /// and leans outwards.
    /// </summary>
    public static readonly Solid Merchant = new SolidBuilder()
        .At(0, -.07f, 0).Cone(.4f, .43f, .12f, 9, Palette.Violet).At(-.04f, .05f, 0, roll: 8).Cone(.42f, .3f, .12f, 9, 0xB287EA)
        .At(.33f, .02f, 0, roll: -35).Cone(.05f, .01f, .45f, 4, Palette.Gold).Build("MerchantHat");

    /// <summary>A felt hat with a wide brim and a golden feather.</summary>
    public static readonly Solid Wide = new SolidBuilder()
        .At(0, -.09f, 0, roll: 4).Cone(.56f, .52f, .05f, 10, 0x4F6B4A, 0x5F7F58).At(0, -.05f, 0, roll: 4).Cone(.35f, .33f, .09f, 9, Palette.GoldDark)
        .At(0, .03f, 0, roll: 4).Cone(.33f, .22f, .2f, 9, 0x5F7F58, 0x6F9167)
        .At(-.3f, 0, -.08f, roll: 32, pitch: -22).Cone(.04f, .1f, .3f, 4, Palette.Gold)
        .At(-.46f, .25f, -.2f, roll: 46, pitch: -30).Cone(.1f, .01f, .24f, 4, Palette.Cream)
        .Build("WideHat");

    /// <summary>
    /// The upper cone starts .01 inside the lower one, so no gap shows between them.
    /// </summary>
    public static readonly Solid Leather = new SolidBuilder()
        .At(0, -.14f, 0).Cone(.41f, .4f, .12f, 9, 0x7F5331).At(0, -.03f, 0).Cone(.4f, .2f, .2f, 9, 0xA9744A)
        .At(0, .15f, 0).Ball(.07f, 1, 3, Palette.Iron).Build("LeatherCap");

    /// <summary>A closed helmet with a golden cross in front of the face.</summary>
    public static readonly Solid Great = new SolidBuilder()
        .At(0, -.5f, 0, 22.5f).Cone(.4f, .43f, .5f, 8, Palette.Steel).At(0, 0, 0, 22.5f).Cone(.43f, .26f, .16f, 8, Palette.Steel, Palette.Cream)
        .At(0, -.28f, .385f).Box(.5f, .08f, .05f, Palette.Ink).At(0, -.5f, .39f).Box(.08f, .56f, .06f, Palette.Gold)
        .At(0, -.16f, .39f).Box(.56f, .07f, .05f, Palette.Gold)
        .At(0, .12f, -.05f).Cone(.1f, .16f, .16f, 6, Palette.Red).At(0, .27f, -.08f).Ball(.15f, 1, 5, Palette.Red).Build("GreatHelmet");

    /// <summary>
    /// Helmet is a method, so this field doesn't depend on the order of the others. The feather has
    /// two pieces: the first leans back by 28 degrees and ends near y .4 and z -.31, where the
    /// second begins and bends further down.
    /// </summary>
    public static readonly Solid Feathered = new SolidBuilder().Add(Helmet(Palette.Steel, Palette.Green))
        .At(.1f, .05f, -.12f, pitch: -28).Cone(.05f, .13f, .4f, 5, Palette.Red)
        .At(.1f, .4f, -.3f, pitch: -62).Cone(.13f, .02f, .34f, 5, Palette.Gold).Build("FeatheredHelmet");

    /// <summary>
    /// A roll of -90 lays the bone flat. It starts at x -.3 and is .6 long, so it ends at .3, and
    /// the knobs sit on both ends.
    /// </summary>
    public static readonly Solid Bone = new SolidBuilder()
        .At(0, -.08f, 0).Ball(.34f, .45f, 7, Palette.Ink).At(-.3f, .2f, 0, roll: -90).Cone(.06f, .06f, .6f, 5, Palette.Bone)
        .At(-.3f, .12f, .04f).Ball(.1f, 1, 2, Palette.Bone).At(.3f, .12f, .04f).Ball(.1f, 1, 3, Palette.Bone).Build("BoneInHair");

    /// <summary>Makes hair that stands up from brow to neck.</summary>
    public static Solid Crest(Colour hair)
    {
        var builder = new SolidBuilder();
        // Five tufts go from brow to neck. The square makes them drop faster towards the back, as
        // the head curves: -.02, -.038, -.092, -.182, -.308. The pitch turns from 24 degrees
        // forwards to 64 backwards, so they fan out.
        for (int i = 0; i < 5; i++)
            builder.At(0, -.02f - i * i * .018f, .24f - i * .14f, pitch: 24 - i * 22).Cone(.12f, .03f, .36f, 4, i % 2 == 0 ? hair : Palette.Red);
        return builder.Build("Crest");
    }

    /// <summary>
    /// The red tie sits on the knot, and the tail starts inside the tie and leans back by 50
    /// degrees.
    /// </summary>
    public static readonly Solid Ponytail = new SolidBuilder()
        .At(0, -.03f, -.08f).Cone(.16f, .08f, .14f, 6, Palette.Ink).At(0, .08f, -.08f).Cone(.1f, .1f, .06f, 6, Palette.Red)
        .At(0, .13f, -.1f, pitch: -50).Cone(.1f, .02f, .42f, 5, Palette.Ink).Build("Tail");

    public static readonly Solid Horned = MakeHorned();

    /// <summary>
    /// The lower part is moved back by .14, so its front edge stays behind the face, while the
    /// upper part covers the crown.
    /// </summary>
    public static Solid Hood(Colour cloth) => new SolidBuilder()
        .At(0, -.5f, -.14f).Cone(.4f, .41f, .44f, 10, cloth).At(0, -.08f, -.03f).Cone(.44f, .1f, .26f, 10, cloth).Build("Hood");

    /// <summary>Makes a round helmet with a band over brow and nose.</summary>
    public static Solid Helmet(Colour metal, Colour band) => new SolidBuilder()
        .At(0, -.2f, 0).Cone(.42f, .42f, .16f, 9, metal).At(0, -.04f, 0).Cone(.42f, .16f, .24f, 9, metal)
        .At(0, -.2f, 0).Cone(.435f, .435f, .07f, 9, band).At(0, -.34f, .4f).Box(.07f, .24f, .05f, band)
        .At(0, .18f, 0).Cone(.07f, .02f, .14f, 5, band).Build("Helmet");

    /// <summary>Makes an old pot worn as a helmet.</summary>
    public static Solid Pot(Colour metal) => new SolidBuilder()
        .At(0, -.2f, 0, roll: 5).Cone(.53f, .42f, .08f, 9, metal).Cone(.41f, .33f, .32f, 9, metal, Colour.Mix(metal, Colour.White, .25f)).Build("Pot");

    /// <summary>Makes a cloth knotted behind the head.</summary>
    public static Solid Scarf(Colour cloth) => new SolidBuilder()
        .At(0, -.16f, 0).Cone(.41f, .41f, .12f, 9, cloth).At(0, -.04f, 0).Cone(.41f, .2f, .13f, 9, cloth)
        .At(.08f, -.1f, -.36f, pitch: -120).Cone(.1f, .03f, .32f, 4, cloth).At(-.08f, -.1f, -.36f, pitch: -140).Cone(.1f, .03f, .28f, 4, cloth).Build("Scarf");

    /// <summary>Makes wild hair held by a band with two feathers.</summary>
    public static Solid Band(Colour feathers) => new SolidBuilder()
        .At(0, -.08f, -.02f).Ball(.36f, .42f, 9, Palette.Ink).At(0, -.16f, 0).Cone(.41f, .41f, .08f, 9, Palette.RedDark)
        .At(-.2f, -.05f, -.25f, roll: 14, pitch: -12).Cone(.04f, .09f, .34f, 4, feathers)
        .At(-.3f, -.05f, -.16f, roll: 32, pitch: -8).Cone(.04f, .08f, .28f, 4, feathers)
        .Build("Band");

    /// <summary>Thick uncombed hair without a hat.</summary>
    public static readonly Solid Locks = MakeLocks();

    /// <summary>
    /// The peak is a flat box moved to z .3, in front of the brow.
    /// </summary>
    public static Solid Cap(Colour colour) => new SolidBuilder()
        .At(0, -.09f, 0).Cone(.37f, .36f, .1f, 9, colour).At(0, .01f, 0).Cone(.36f, .2f, .12f, 9, colour)
        .At(0, -.08f, .3f).Box(.42f, .05f, .24f, colour, .9f).Build("Cap");

    private static Solid MakeHorned()
    {
        var builder = new SolidBuilder().At(0, -.18f, 0).Cone(.42f, .43f, .16f, 9, Palette.GoldDark).At(0, -.02f, 0).Cone(.4f, .2f, .14f, 9, Palette.Iron);
        for (int i = 0; i < 5; i++)
        {
            // The middle point has angle 0 and faces forwards. The others go to 1 radian, about 57
            // degrees, on either side, so the back stays bare.
            var (sin, cos) = MathF.SinCos((i - 2) * .5f);
            // Starts at -.04, just inside the band, whose top is at -.02.
            builder.At(sin * .4f, -.04f, cos * .4f).Cone(.07f, 0, .2f, 4, Palette.Gold);
        }
        // Each horn has two pieces. The first leans out by 68 degrees, and its .26 of length lead
        // from x .36 to about .6 and up to about .04. The second starts there and rises almost
        // upright to a tip. Change the first piece and the start of the second must follow.
        foreach (int side in SolidBuilder.Sides)
            builder.At(side * .36f, -.06f, 0, roll: side * -68).Cone(.12f, .1f, .26f, 6, Palette.Bone)
                .At(side * .6f, .03f, 0, roll: side * -18).Cone(.1f, 0, .44f, 6, Palette.Bone);
        return builder.Build("HornedCrown");
    }

    private static Solid MakeLocks()
    {
        // A low cap of hair covers the crown, so the inner ends of the locks don't show.
        var builder = new SolidBuilder().At(0, -.04f, 0).Cone(.3f, .16f, .1f, 7, 0xF7BE47, Curl);
        for (int i = 0; i < 7; i++)
        {
            float turn = i * 51;
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turn));
            // A pitch of 74 degrees lays each lock almost flat, pointing away from the centre
            // because yaw and position share one angle. It goes from .22 to about .42, past the
            // side of the head at .37.
            builder.At(sin * .22f, -.08f, cos * .22f, turn, pitch: 74).Cone(.13f, .03f, .21f, 4, i % 2 == 0 ? 0xF2B53Cu : 0xFFC95Cu);
        }
        // One more lock stands up at the crown and breaks the even ring.
        return builder.At(.02f, .02f, .04f, 30, pitch: -25).Cone(.09f, 0, .24f, 4, Curl).Build("Locks");
    }
}
