using Keepshore.Content.Models;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Models.Nature;
using Keepshore.Engine.Solids;

namespace Keepshore.Content.Windows.Map;

/// <summary>The islands as the map shows them, small enough to be seen whole: the ground of each, and the keep that stands on it.</summary>
internal static class MapIslands
{
    private const float Radius = 3;

    public static readonly (string Name, Func<Solid> Solid)[] Grounds =
    [
        ("spot_reeds", static () => Make(Palette.Sand, 0xA6C46A, Around(9, Plants.Reeds, .8f), Around(3, Trees.Oak, .42f, 2.05f))),
        ("spot_cliffs", static () => Make(0xEDEBE4, Palette.Grass, Around(8, Cone(0xF4F1EA, .5f, .34f, 1.1f), 1), Around(3, Trees.Pine, .4f, 1.7f))),
        ("spot_moor", static () => Make(0x7C7A52, 0x5F8F5A, Around(7, Cone(0x5C4A3C, .09f, .03f, 1.3f), 1), Around(5, Plants.Bush, .8f, 1.9f))),
        ("spot_salt", static () => Make(0xF6E6DA, 0xF3C6CF, Around(7, Cone(0xF597AE, .52f, .5f, .05f), 1, 2), Around(4, Cone(Palette.Cream, .34f, 0, .5f), 1, 2.3f))),
        ("spot_ash", static () => Make(0x4A444C, 0x5A535C, Around(6, Cone(0x3A343C, .55f, .2f, 1), 1), Around(7, Cone(Palette.Ember, .2f, .16f, .06f), 1, 1.8f))),
        ("spot_ice", static () => Make(0xB9DDF2, 0xF4FAFF, Around(8, Cone(0x9AD0F2, .36f, 0, 1.2f), 1), Around(4, Trees.Pine, .36f, 1.8f))),
        ("spot_hedge", static () => Make(Palette.Sand, Palette.GrassDark, Around(12, Cone(0x3F8A4B, .42f, .34f, .6f), 1, 2.3f))),
        ("spot_storm", static () => Make(0x4C5366, 0x5E667C, Around(9, Cone(0x3A4052, .5f, .08f, 1.5f), 1))),
    ];

    public static readonly (string Name, Func<Solid> Solid)[] Keeps =
    [
        ("keep_reedbank", static () => Keep(0x9A96A2, 0x7E3B45, 1)), ("keep_gullrock", static () => Keep(0xF1EEE6, 0xC24A3A, 1)), ("keep_mossfen", static () => Keep(0x7D8A78, 0x4F6B4A, 2)),
        ("keep_saltpans", static () => Keep(0xF6DCCB, 0xD9708C, 2)), ("keep_ashhollow", static () => Keep(0x5A525C, 0xE5703A, 2)), ("keep_frostcape", static () => Keep(0xD9EAF6, 0x4C7FC0, 4)),
        ("keep_thornwall", static () => Keep(0xB9583F, 0x3F6E3F, 4)), ("keep_stormkeep", static () => Keep(0x4A4F62, 0x2A2D3C, 4)),
    ];

    private delegate void Dressing(SolidBuilder builder);

    private static Solid Make(Colour beach, Colour top, params Dressing[] dressings)
    {
        var island = new SolidBuilder().At(0, 0, 0).Cone(Radius + .35f, Radius + .1f, .16f, 13, beach, beach).At(0, .16f, 0, 12).Cone(Radius - .1f, Radius - .35f, .45f, 13, beach, top);
        foreach (var dress in dressings)
            dress(island);
        return island.Shaded(1.4f, .82f).Build("MapIsland");
    }

    /// <summary>Things in a ring that leaves the side towards the viewer free.</summary>
    private static Dressing Around(int count, Solid thing, float scale, float radius = 2.35f) => builder =>
    {
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos((i - (count - 1) / 2f) * 4.6f / count);
            builder.At(sin * radius, .58f, cos * radius, i * 47, scale * (.85f + i * 7 % 4 * .1f)).Add(thing);
        }
    };

    private static Solid Cone(Colour colour, float foot, float top, float height) => new SolidBuilder().At(0, 0, 0).Cone(foot, top, height, 6, colour).Build("Cone");

    private static Solid Keep(Colour wall, Colour roof, int towers)
    {
        var keep = new SolidBuilder().At(0, 0, 0).Box(3.2f, .3f, 2.6f, Palette.RockDark, .96f).At(0, .3f, 0).Box(2.6f, 2, 2, wall, .96f).At(0, 2.3f, 0).Roof(3, 1.2f, 2.3f, roof, wall)
            .At(0, .3f, -1).Arch(.9f, 1.3f, .14f, Palette.Ink);
        ReadOnlySpan<(float X, float Z)> corners = [(1.5f, -.9f), (-1.5f, -.9f), (1.5f, .9f), (-1.5f, .9f)];
        foreach (var (x, z) in corners[..towers])
            keep.At(x, 0, z).Add(Parts.Tower(.55f, z > 0 ? 3.6f : 2.6f, wall, roof));
        return keep.Shaded(1.2f, .84f).Build("MapKeep");
    }
}
