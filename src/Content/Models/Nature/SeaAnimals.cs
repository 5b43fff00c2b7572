/*
 * Builds one fish and a shoal made of copies of it. Fish must stay above FishShoal, since static
 * fields are set in the order they are written and MakeShoal reads it.
 */
namespace Keepshore.Content.Models.Nature;

/// <summary>A single fish and a shoal.</summary>
public static class SeaAnimals
{
    /// <summary>
    /// The nose points along +x. The eye is one box of depth .14 through a body .12 thick, so it
    /// shows on both sides.
    /// </summary>
    public static readonly Solid Fish = new SolidBuilder()
        .At(0, 0, 0).Board([new(-.3f, 0), new(-.08f, -.11f), new(.18f, -.08f), new(.3f, .01f), new(.18f, .1f), new(-.08f, .12f)], .12f, 0xA9D3E8, Palette.Steel)
        .Board([new(-.48f, -.14f), new(-.26f, 0), new(-.48f, .15f)], .05f, 0x7FB3D1)
        .At(.17f, .04f, 0).Box(.04f, .04f, .14f, Palette.Ink)
        .Build("Fish");

    /// <summary>Fish in a circle, half out of the water.</summary>
    public static readonly Solid FishShoal = MakeShoal();

    private static Solid MakeShoal()
    {
        var builder = new SolidBuilder();
        for (int i = 0; i < 7; i++)
        {
            // Position and turn use the same angle, so each fish lies along the circle and not
            // across it. Seven steps of 51 degrees nearly close it, at distances of .55, .9 and
            // 1.25.
            float turn = i * 51, radius = .55f + i % 3 * .35f;
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turn));
            builder.At(sin * radius, -.02f + i % 2 * .04f, cos * radius, turn, pitch: i % 2 == 0 ? 0 : 12).Add(Fish);
        }
        return builder.Build("FishShoal");
    }
}
