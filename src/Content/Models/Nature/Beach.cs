/*
 * Builds a starfish, shells and driftwood once, as shared solids kept in static fields. The
 * starfish has its own method because its arms repeat, and the others are single chains.
 */
namespace Keepshore.Content.Models.Nature;

/// <summary>Small things on the beach.</summary>
public static class Beach
{
    /// <summary>
    /// Must stay above Driftwood, since static fields are set in the order of the text.
    /// </summary>
    private static readonly Colour Bleached = 0xB9A184;

    public static readonly Solid Starfish = MakeStarfish();

    public static readonly Solid Shells = new SolidBuilder()
        .At(0, 0, 0, 20, pitch: -20).Cone(.16f, .03f, .09f, 7, Palette.Cream, Palette.Pink)
        .At(.3f, 0, .15f, 100, pitch: -15).Cone(.11f, .02f, .07f, 6, 0xF7C9B0, Palette.Cream)
        .At(-.12f, 0, .34f, 60, pitch: 60).Cone(.07f, 0, .22f, 6, Palette.WoodLight).Build("Shells");

    public static readonly Solid Driftwood = new SolidBuilder()
        .At(0, 0, 0).Beam(new(-.8f, .08f, 0), new(.5f, .12f, .1f), .18f, .16f, 0xC9B294).Beam(new(.4f, .1f, .1f), new(.95f, .32f, -.1f), .12f, .12f, Bleached)
        .Beam(new(-.2f, .1f, 0), new(-.35f, .3f, .4f), .08f, .08f, Bleached)
        .Build("Driftwood");

    private static Solid MakeStarfish()
    {
        var builder = new SolidBuilder().At(0, 0, 0).Cone(.12f, .08f, .08f, 5, Palette.Orange);
        // Turns one arm by 72 degrees each time. It starts at .05, inside the body's radius of
        // .12, so no gap shows, and it slopes down towards its tip.
        for (int i = 0; i < 5; i++)
            builder.At(0, 0, 0, i * 72).Beam(new(0, .03f, .05f), new(0, .015f, .27f), .11f, .06f, Palette.Orange);
        return builder.Build("Starfish");
    }
}
