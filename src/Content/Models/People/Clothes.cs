/*
 * Makes clothing as actions that add shapes to a SolidBuilder. Figure calls such an action on the
 * builder of the body, after shirt, belt and apron and before Build, so the clothes become part of
 * the body's solid and move with the hips. Each piece sets its own place with At, so actions can
 * follow each other in any order. The front is at +z, and the shirt is .64 wide and .46 deep: what
 * lies on it must reach further out than that.
 */
namespace Keepshore.Content.Models.People;

/// <summary>What people wear over the shirt, and beards. Several can be combined with +. Heights are relative to the hips.</summary>
public static class Clothes
{
    /// <summary>On the back, full of apples.</summary>
    public static readonly Action<SolidBuilder> Basket = static builder => builder
        .At(0, .02f, -.42f).Cone(.2f, .27f, .34f, 8, Palette.WoodLight, Palette.WoodDark)
        .At(0, .34f, -.42f).Cone(.29f, .29f, .06f, 8, Palette.Wood)
        .At(.05f, .3f, -.4f).Ball(.13f, .8f, 4, Palette.Red).At(-.1f, .3f, -.46f).Ball(.12f, .8f, 5, Palette.LeafLight);

    /// <summary>A carrying frame on the back: two poles and a shelf.</summary>
    public static readonly Action<SolidBuilder> Frame = static builder => builder
        .At(.2f, .02f, -.29f).Box(.06f, .85f, .06f, Palette.WoodDark).At(-.2f, .02f, -.29f).Box(.06f, .85f, .06f, Palette.WoodDark)
        .At(0, .06f, -.42f).Box(.52f, .05f, .3f, Palette.Wood).At(0, .6f, -.29f).Box(.46f, .06f, .05f, Palette.Wood);

    /// <summary>
    /// The arrows have about the same roll as the quiver and so stand in its mouth. The last box is
    /// the strap on the chest, just in front of the shirt's face at .23.
    /// </summary>
    public static readonly Action<SolidBuilder> Quiver = static builder => builder
        .At(.1f, .1f, -.31f, roll: -18).Cone(.09f, .12f, .48f, 7, Palette.WoodDark, Palette.Ink)
        .At(.2f, .52f, -.31f, roll: -18).Box(.05f, .2f, .05f, Palette.Cream).At(.27f, .5f, -.28f, roll: -22).Box(.05f, .2f, .05f, Palette.Red)
        .At(0, .3f, .235f, roll: 38).Box(.07f, .62f, .02f, Palette.WoodDark);

    /// <summary>A bag at the hip, with its strap across the chest.</summary>
    public static readonly Action<SolidBuilder> Satchel = static builder => builder
        .At(-.38f, -.12f, .04f).Block(.16f, .3f, .36f, .04f, Palette.WoodLight).At(-.4f, .06f, .04f).Box(.17f, .14f, .38f, Palette.Wood)
        .At(0, .1f, .235f, roll: 38).Box(.07f, .7f, .02f, Palette.Wood);

    /// <summary>A barrel with hoops, worn round the body.</summary>
    public static readonly Action<SolidBuilder> Barrel = static builder => builder
        .At(0, .02f, .02f).Cone(.36f, .45f, .28f, 9, Palette.Wood).At(0, .3f, .02f).Cone(.45f, .36f, .28f, 9, Palette.Wood, Palette.WoodLight)
        .At(0, .1f, .02f).Cone(.4f, .42f, .06f, 9, Palette.Iron).At(0, .42f, .02f).Cone(.43f, .41f, .06f, 9, Palette.Iron);

    /// <summary>
    /// A collar of nine tufts on an oval, .34 to the sides and .25 to front and back, since the
    /// body is wider than deep.
    /// </summary>
    public static readonly Action<SolidBuilder> Fur = static builder =>
    {
        for (int i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9);
            // The yaw of i * 40 degrees is the same angle as above, so each tuft leans outwards.
            builder.At(sin * .34f, .5f, cos * .25f, i * 40, pitch: 20).Cone(.17f, .05f, .2f, 5, i % 2 == 0 ? 0x8A7058u : 0xA58B6Eu);
        }
    };

    /// <summary>Three red stripes on the chest.</summary>
    public static readonly Action<SolidBuilder> Paint = static builder =>
    {
        for (int i = 0; i < 3; i++)
            builder.At(-.17f + i * .17f, .14f, .235f, roll: 14).Box(.08f, .3f, .02f, Palette.Red);
    };

    /// <summary>
    /// The cloth hangs behind the back and the collar lies round the shoulders, with a clasp in
    /// front. The pitch sets the hanging cloth at a slant.
    /// </summary>
    public static Action<SolidBuilder> Cloak(Colour cloth) => builder => builder
        .At(0, .5f, -.02f).Block(.7f, .14f, .54f, .05f, cloth)
        .At(0, -.06f, -.27f, pitch: 8).Box(.78f, .62f, .07f, cloth, .82f)
        .At(0, .5f, .26f).Box(.14f, .12f, .04f, Palette.Gold);

    public static Action<SolidBuilder> Vest(Colour leather) => builder => builder
        .At(0, .12f, 0).Block(.69f, .5f, .51f, .08f, leather).At(0, .16f, .26f).Box(.05f, .4f, .02f, Palette.Ink);

    /// <summary>Makes metal armour for chest and shoulders.</summary>
    public static Action<SolidBuilder> Plate(Colour metal, Colour trim) => builder =>
    {
        builder.At(0, .1f, 0).Block(.7f, .52f, .52f, .1f, metal).At(0, .2f, .265f).Box(.16f, .3f, .03f, trim, .6f).At(0, .08f, 0).Box(.72f, .07f, .54f, trim);
        // The shoulder pieces are mirrored by the sign of side. They belong to the body, so they
        // stay still when an arm swings.
        foreach (int side in SolidBuilder.Sides)
            builder.At(side * .41f, .44f, 0).Cone(.2f, .12f, .16f, 7, metal, trim);
    };

    /// <summary>
    /// The bands go right round the body: they are .015 wider and deeper than the shirt. They start
    /// at .16, .31 and .46, and the last ends below the shirt's top at .62.
    /// </summary>
    public static Action<SolidBuilder> Stripes(Colour colour) => builder =>
    {
        for (int i = 0; i < 3; i++)
            builder.At(0, .16f + i * .15f, 0).Box(.655f, .065f, .475f, colour);
    };

    /// <summary>
    /// The boxes end at .635, just above the shirt's top at .62, so the braces also show on the
    /// shoulders.
    /// </summary>
    public static Action<SolidBuilder> Braces(Colour colour) => builder => builder
        .At(.17f, .1f, 0).Box(.08f, .535f, .49f, colour).At(-.17f, .1f, 0).Box(.08f, .535f, .49f, colour);

    /// <summary>
    /// The pitch of 180 turns the cone over, so it narrows downwards from .74 to .4. The head's
    /// joint is .58 above the hips, which puts the upper end level with the mouth. The beard is
    /// part of the body and doesn't follow a turn of the head.
    /// </summary>
    public static Action<SolidBuilder> Beard(Colour hair) => builder => builder
        .At(0, .74f, .3f, pitch: 180).Cone(.23f, .08f, .34f, 6, hair);
}
