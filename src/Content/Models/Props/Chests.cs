/*
 * Makes closed and open chests from boxes in two colours, and the present, each built once at
 * first use. Make and MakeOpen give the body the same size, so that an open chest fits the place
 * of its closed one. The front is towards -z: the lock sits there, and the open lid leans at the
 * +z side.
 */
namespace Keepshore.Content.Models.Props;

/// <summary>Chests, and a wrapped present.</summary>
public static class Chests
{
    public static readonly Solid Plain = Make("ChestPlain", Palette.Wood, Palette.Iron);

    public static readonly Solid Gift = Make("ChestGift", Palette.Red, Palette.Gold);

    public static readonly Solid Gear = Make("ChestGear", Palette.Blue, Palette.Steel);

    public static readonly Solid Royal = Make("ChestRoyal", Palette.Violet, Palette.Gold);

    /// <summary>Grey boards and rusty bands, half grown over. It has sunk in at one end.</summary>
    public static readonly Solid Old = new SolidBuilder()
        .At(0, -.08f, 0, roll: 5).Add(Make("ChestWeathered", 0x9A8468, 0x9C5B3A))
        .At(-.42f, .78f, .12f).Ball(.2f, .4f, 5, Palette.Moss).At(-.16f, .82f, .2f).Ball(.13f, .4f, 8, Palette.LeafDark)
        .At(.5f, 0, -.42f).Ball(.2f, .6f, 3, Palette.Moss).At(-.62f, 0, -.25f).Ball(.24f, .6f, 6, Palette.LeafDark)
        .At(-.5f, 0, .4f).Ball(.22f, .7f, 9, Palette.Moss)
        .Build("ChestOld");

    public static readonly Solid GiftOpen = MakeOpen("ChestGiftOpen", Palette.Red, Palette.Gold);

    public static readonly Solid GearOpen = MakeOpen("ChestGearOpen", Palette.Blue, Palette.Steel);

    /// <summary>
    /// Repeats the colours of Old, its drop of .08 and its roll of 5, so that the two match when
    /// one replaces the other; change them in both.
    /// </summary>
    public static readonly Solid OldOpen = new SolidBuilder()
        .At(0, -.08f, 0, roll: 5).Add(MakeOpen("ChestWeatheredOpen", 0x9A8468, 0x9C5B3A))
        .Build("ChestOldOpen");

    /// <summary>
    /// The ribbons are .03 longer than what they wrap, 1.03 against 1 on the box and 1.15 against
    /// 1.12 on the lid, so they stand out by .015 at each end instead of sharing a face.
    /// </summary>
    public static readonly Solid Present = new SolidBuilder()
        .At(0, 0, 0).Box(1, .7f, 1, Palette.Cream)
        .At(0, .7f, 0).Box(1.12f, .2f, 1.12f, Palette.Cream)
        .At(0, 0, 0).Box(.22f, .7f, 1.03f, Palette.Red).At(0, 0, 0).Box(1.03f, .7f, .22f, Palette.Red)
        .At(0, .69f, 0).Box(.22f, .23f, 1.15f, Palette.Red).At(0, .69f, 0).Box(1.15f, .23f, .22f, Palette.Red)
        .At(-.22f, .94f, 0, roll: 24).Box(.4f, .2f, .24f, Palette.Red).At(.22f, .94f, 0, roll: -24).Box(.4f, .2f, .24f, Palette.Red)
        .At(0, .9f, 0).Box(.16f, .22f, .26f, Palette.Red)
        .Build("Present");

    /// <summary>
    /// The body is a solid box that ends at .5. The dark slab from .48 to .52 makes it look hollow,
    /// and leaves a border of .08 in the colour of the boards.
    /// </summary>
    private static Solid MakeOpen(string name, Colour boards, Colour bands) => new SolidBuilder()
        .At(0, .5f, .36f, pitch: -70).Box(1.16f, .3f, .76f, boards, .72f)
        .At(0, 0, 0).Box(1.1f, .5f, .7f, boards)
        .At(0, .48f, 0).Box(.94f, .04f, .54f, Palette.Ink)
        .At(-.38f, 0, 0).Box(.12f, .52f, .74f, bands).At(.38f, 0, 0).Box(.12f, .52f, .74f, bands)
        .Build(name);

    /// <summary>
    /// The level band from .46 to .54 hides the seam between body and lid at .5.
    /// </summary>
    private static Solid Make(string name, Colour boards, Colour bands) => new SolidBuilder()
        .At(0, 0, 0).Box(1.1f, .5f, .7f, boards)
        .At(0, .5f, 0).Box(1.16f, .3f, .76f, boards, .72f)
        .At(-.38f, 0, 0).Box(.12f, .54f, .74f, bands).At(.38f, 0, 0).Box(.12f, .54f, .74f, bands)
        .At(0, .46f, 0).Box(1.18f, .08f, .78f, bands)
        .At(0, .36f, -.37f).Box(.2f, .24f, .06f, Palette.Gold)
        .At(0, .42f, -.41f).Box(.06f, .1f, .02f, Palette.Ink)
        .Build(name);
}
