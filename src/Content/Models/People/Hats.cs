using Keepshore.Engine.Solids;

namespace Keepshore.Content.Models.People;

/// <summary>Seen from above, a hat tells who somebody is. Each sits on a head whose crown is at the height 0.</summary>
public static class Hats
{
    public static readonly Solid Straw = new SolidBuilder()
        .At(0, -.08f, 0).Cone(.56f, .5f, .05f, 10, 0xE8C25E, 0xF7DA7E).At(0, -.04f, 0).Cone(.33f, .31f, .09f, 9, Palette.Red)
        .At(0, .04f, 0).Cone(.31f, .22f, .14f, 9, 0xF0CB66, 0xF7DA7E).Build("StrawHat");

    public static readonly Solid Bonnet = new SolidBuilder()
        .At(0, -.34f, -.13f).Cone(.36f, .4f, .3f, 10, Palette.Cream).At(0, -.06f, -.03f).Cone(.42f, .22f, .16f, 10, Palette.Cream, Palette.Cream)
        .At(0, -.08f, -.03f).Cone(.43f, .43f, .05f, 10, Palette.Pink).Build("Bonnet");

    public static readonly Solid Sailor = new SolidBuilder()
        .At(0, -.06f, 0).Cone(.36f, .38f, .1f, 9, Palette.Cream).At(0, .04f, 0).Cone(.35f, .26f, .07f, 9, Palette.Blue, Palette.Blue)
        .At(0, .1f, 0).Ball(.08f, 1, 3, Palette.Red).Build("SailorHat");

    public static readonly Solid Merchant = new SolidBuilder()
        .At(0, -.07f, 0).Cone(.4f, .43f, .12f, 9, Palette.Violet).At(-.04f, .05f, 0, roll: 8).Cone(.42f, .3f, .12f, 9, 0xB287EA, 0xB287EA)
        .At(.33f, .02f, 0, roll: -35).Cone(.05f, .01f, .45f, 4, Palette.Gold).Build("MerchantHat");

    public static readonly Solid Hood = new SolidBuilder()
        .At(0, -.5f, -.14f).Cone(.4f, .41f, .44f, 10, Palette.Green).At(0, -.08f, -.03f).Cone(.44f, .1f, .26f, 10, Palette.Green).Build("Hood");

    /// <summary>No hat at all: thick hair that nobody ever combed.</summary>
    public static readonly Solid Locks = MakeLocks();

    public static Solid Cap(Colour colour) => new SolidBuilder()
        .At(0, -.09f, 0).Cone(.37f, .36f, .1f, 9, colour).At(0, .01f, 0).Cone(.36f, .2f, .12f, 9, colour, colour)
        .At(0, -.08f, .3f).Box(.42f, .05f, .24f, colour, .9f).Build("Cap");

    private static Solid MakeLocks()
    {
        var builder = new SolidBuilder().At(0, -.04f, 0).Cone(.3f, .16f, .1f, 7, 0xF7BE47, 0xFFD067);
        for (int i = 0; i < 7; i++)
        {
            float turn = i * 51;
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turn));
            builder.At(sin * .22f, -.08f, cos * .22f, turn, pitch: 74).Cone(.13f, .03f, .21f, 4, i % 2 == 0 ? 0xF2B53Cu : 0xFFC95Cu);
        }
        return builder.At(.02f, .02f, .04f, 30, pitch: -25).Cone(.09f, 0, .24f, 4, 0xFFD067).Build("Locks");
    }
}
