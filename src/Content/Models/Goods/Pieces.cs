/*
 * Holds the models of single currencies and goods, built once when the class is initialised and
 * shared by whoever reads them. Simple pieces are chained in their field, while those with
 * repeated parts have a Make method. Of maps an id to its piece and throws for an unknown one, and
 * OnDisc builds a new solid around the result at each call. Since fields are initialised from top
 * to bottom, their order matters.
 */
namespace Keepshore.Content.Models.Goods;

/// <summary>Currencies and goods as single pieces, for flights, piles and pictures. Each stands on its origin and is between 0.4 and 0.8 m large.</summary>
public static class Pieces
{
    /// <summary>
    /// These colours must stay above the pieces. Static fields are set in the order of the text, so
    /// a piece built earlier would read default colours.
    /// </summary>
    private static readonly Colour Copper = 0xD08A4A, Straw = 0xE3BB55, Crust = 0xF3D29A, Board = 0xFFDC8C, BoardEdge = 0xD99F48;

    /// <summary>
    /// The pitch of -90 sets the coin on its edge with its face towards -z. Its centre is as high
    /// as its radius, .25, so it touches the ground. The thin discs add the inner face in front and
    /// a golden back.
    /// </summary>
    public static readonly Solid Coin = new SolidBuilder()
        .At(0, .25f, .05f, pitch: -90).Cone(.25f, .25f, .1f, 14, Palette.GoldDark, Palette.Gold)
        .At(0, .25f, -.05f, pitch: -90).Cone(.17f, .17f, .012f, 12, Palette.GoldDark, 0xFFE07A)
        .At(0, .25f, .05f, pitch: 90).Cone(.24f, .24f, .01f, 14, Palette.Gold)
        .Build("Coin");

    /// <summary>
    /// The log runs from x -.35 to .35. A cone shows its second colour on its top only, so a
    /// second, very thin one turned the other way gives the left end its cut wood too. The last
    /// cone is the stub of a branch.
    /// </summary>
    public static readonly Solid Log = new SolidBuilder()
        .At(-.35f, .17f, 0, roll: -90).Cone(.17f, .17f, .7f, 9, Palette.Bark, Palette.CutWood)
        .At(-.35f, .17f, 0, roll: 90).Cone(.17f, .17f, .001f, 9, Palette.Bark, Palette.CutWood)
        .At(.1f, .29f, 0, roll: -25).Cone(.05f, .045f, .13f, 5, Palette.Bark, Palette.CutWood)
        .Build("Log");

    public static readonly Solid StoneBlock = new SolidBuilder()
        .At(0, 0, 0, 8).Block(.46f, .36f, .4f, .07f, Palette.Rock, Palette.Stone)
        .Build("StoneBlock");

    /// <summary>A stack of boards, so bright and square that nobody takes it for a log, even in small.</summary>
    public static readonly Solid Planks = MakePlanks();

    /// <summary>
    /// Two cones meet at .26 with the same radius. The upper one ends at .42, and the lower one is
    /// turned over so that its point is .26 below, exactly on the ground.
    /// </summary>
    public static readonly Solid Gem = new SolidBuilder()
        .At(0, .26f, 0, 20).Cone(.23f, .12f, .16f, 6, 0x57DDD8, 0xA8F4EE)
        .At(0, .26f, 0, -20, pitch: 180).Cone(.23f, 0, .26f, 6, Palette.Teal)
        .Build("Gem");

    /// <summary>
    /// The outline steps in from .32 to .27 halfway up both short sides, which makes the notches.
    /// The cream board is .062 thick against .05, so it stands out on both faces instead of
    /// vanishing inside the red one.
    /// </summary>
    public static readonly Solid Ticket = new SolidBuilder()
        .At(0, .2f, 0, roll: 12)
        .Board([new(-.32f, -.17f), new(.32f, -.17f), new(.32f, -.05f), new(.27f, 0), new(.32f, .05f), new(.32f, .17f), new(-.32f, .17f),
            new(-.32f, .05f), new(-.27f, 0), new(-.32f, -.05f)], .05f, Palette.Red, Palette.RedDark)
        .Board([new(-.12f, -.09f), new(.12f, -.09f), new(.12f, .09f), new(-.12f, .09f)], .062f, Palette.Cream)
        .Build("Ticket");

    /// <summary>
    /// The hole is only a dark board, .09 thick against .08, that shows on both faces of the ring.
    /// The shaft ends at .38 and so overlaps the ring, whose lower edge is at .5 - .14 = .36.
    /// </summary>
    public static readonly Solid Key = new SolidBuilder()
        .At(0, .5f, 0)
        .Board([new(-.07f, -.14f), new(.07f, -.14f), new(.14f, -.07f), new(.14f, .07f), new(.07f, .14f), new(-.07f, .14f), new(-.14f, .07f),
            new(-.14f, -.07f)], .08f, Copper)
        .At(0, .5f, 0).Board([new(-.05f, -.05f), new(.05f, -.05f), new(.05f, .05f), new(-.05f, .05f)], .09f, Palette.WoodDark)
        .At(0, 0, 0).Box(.07f, .38f, .07f, Copper)
        .At(.08f, .02f, 0).Box(.12f, .06f, .06f, Copper).At(.07f, .14f, 0).Box(.1f, .06f, .06f, Copper)
        .Build("Key");

    /// <summary>A silver cup with a golden rim.</summary>
    public static readonly Solid Cup = new SolidBuilder()
        .Cone(.17f, .05f, .08f, 10, Palette.Steel)
        .At(0, .08f, 0).Cone(.045f, .045f, .13f, 8, Palette.IronLight)
        .At(0, .2f, 0).Cone(.07f, .21f, .12f, 10, Palette.Steel)
        .At(0, .32f, 0).Cone(.21f, .23f, .16f, 10, Palette.Steel)
        .At(0, .47f, 0).Cone(.245f, .245f, .05f, 10, Palette.Gold, Palette.IronLight)
        .Build("Cup");

    public static readonly Solid Star = MakeStar();

    public static readonly Solid Sheaf = MakeSheaf();

    public static readonly Solid Loaf = new SolidBuilder()
        .At(0, -.02f, 0).Ball(.28f, .62f, 40, 0xC98442)
        .At(-.09f, .28f, 0, 25).Box(.05f, .04f, .26f, Crust).At(.09f, .28f, 0, 25).Box(.05f, .04f, .24f, Crust)
        .Build("Loaf");

    /// <summary>
    /// Copies the sea animal into a new solid, raised by .16 to stand on the origin as the other
    /// pieces do.
    /// </summary>
    public static readonly Solid Fish = new SolidBuilder().At(0, .16f, 0).Add(Nature.SeaAnimals.Fish).Build("FishPiece");

    public static readonly Solid Ingot = new SolidBuilder()
        .At(0, 0, 0).Box(.56f, .2f, .28f, Palette.Iron, .74f, Palette.IronLight)
        .Build("Ingot");

    /// <summary>Three panes on a wooden stand.</summary>
    public static readonly Solid Panes = MakePanes();

    /// <summary>Returns the model of a currency or a good by its id.</summary>
    public static Solid Of(string id) => id switch
    {
        "RegularCoins" => Coin,
        "Gem" => Gem,
        "Tickets" => Ticket,
        "Experience" or "BallistaExperience" => Star,
        "ChestKey" => Key,
        "Silver" => Cup,
        "Wood" => Log,
        "Stone" => StoneBlock,
        "Planks" => Planks,
        "Fish" => Fish,
        "Grain" => Sheaf,
        "Bread" => Loaf,
        "Iron" => Ingot,
        "Glass" => Panes,
        _ => throw new ArgumentException($"{id} has no piece", nameof(id)),
    };

    /// <summary>Returns a piece before a round disc that faces the viewer of a picture without rotation.</summary>
    public static Solid OnDisc(string id) => new SolidBuilder()
        .At(0, 0, .5f, pitch: -90).Cone(.46f, .46f, .04f, 32, Palette.Ink)
        .At(0, 0, .45f, pitch: -90).Cone(.41f, .41f, .04f, 32, Palette.Ink, id switch
        {
            "RegularCoins" => 0x8F4E16,
            "Gem" => 0x2B6F9E,
            _ => 0xF0D9A8,
        })
        .At(0, -.29f, 0, yaw: 20, scale: 1.2f, pitch: -6).Add(Of(id))
        .Build($"{id}OnDisc");

    /// <summary>
    /// Joins five four-cornered boards round the centre, one for each tip. Neighbours share an
    /// edge: the left corner of the first is at 36 degrees, and so is the right corner of the
    /// second, 72 - 36.
    /// </summary>
    private static Solid MakeStar()
    {
        var builder = new SolidBuilder().At(0, .28f, 0);
        for (int i = 0; i < 5; i++)
        {
            var left = Point(i * 72 + 36, .12f);
            var tip = Point(i * 72, .29f);
            var right = Point(i * 72 - 36, .12f);
            // The corners run anticlockwise as seen with x to the right, the same order as in the
            // outlines of the ticket and the key.
            builder.Board([Vector2.Zero, right, tip, left], .11f, 0x5BA4F5, Palette.Blue);
        }
        return builder.Build("Star");

        // Measures from straight up and turns towards -x: 0 degrees gives (0, radius) and 90 gives
        // (-radius, 0).
        static Vector2 Point(float degrees, float radius)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
            return new(-sin * radius, cos * radius);
        }
    }

    private static Solid MakePlanks()
    {
        var builder = new SolidBuilder();
        // Lays two layers crosswise. The lower boards run along z at x -.22, 0 and .22, and the
        // upper ones along x, starting at .1 where the lower ones end.
        for (int i = -1; i <= 1; i++)
        {
            builder.At(i * .22f, 0, 0).Box(.17f, .1f, .56f, BoardEdge, 1, Board)
                .At(0, .1f, i * .19f).Box(.66f, .1f, .15f, BoardEdge, 1, Board);
        }
        return builder.Build("Planks");
    }

    private static Solid MakePanes()
    {
        var builder = new SolidBuilder().At(0, 0, 0).Box(.62f, .08f, .4f, Palette.Wood, 1, Palette.WoodLight);
        // Goes from back to front, with z at .13, .01 and -.11, and shifts each pane by .05 so
        // that all three show. The middle one has another colour to set it apart. They start at
        // .07, sunk .01 into the stand.
        for (int i = 0; i < 3; i++)
        {
            float x = (i - 1) * .05f, z = .13f - i * .12f;
            builder.At(x, .07f, z, pitch: -8).Box(.5f, .48f, .04f, i % 2 == 0 ? Palette.Glass : 0xB9E9FA);
        }
        // Light on the first pane.
        return builder.At(-.02f, .3f, -.14f, roll: 40, pitch: -8).Box(.07f, .2f, .01f, Palette.Cloud).Build("Panes");
    }

    private static Solid MakeSheaf()
    {
        var builder = new SolidBuilder();
        // The first round sets upright straws in the middle, the other eight lean by 14 degrees in
        // steps of 40. Each round has two straws leaning opposite ways: at 40 degrees the second
        // points to 220, between the ears at 200 and 240.
        for (int i = 0; i < 9; i++)
        {
            float turn = i * 40, lean = i == 0 ? 0 : 14;
            builder.At(0, .02f, 0, turn, pitch: -lean).Cone(.05f, .045f, .45f, 4, Straw)
                .At(0, .02f, 0, turn, pitch: lean).Cone(.045f, .06f, .4f, 4, Straw);
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turn));
            // Puts the ear where its straw ends. A straw of .4 leaning by 14 degrees reaches about
            // .1 outwards and .41 up, close to .11 and .4. Changing the lean or length means
            // changing these as well.
            float radius = i == 0 ? 0 : .11f;
            builder.At(sin * radius, .4f, cos * radius, turn, pitch: lean).Cone(.07f, 0, .22f, 5, Palette.Gold);
        }
        return builder.At(0, .18f, 0).Cone(.12f, .12f, .07f, 8, Palette.RedDark).Build("Sheaf");
    }
}
