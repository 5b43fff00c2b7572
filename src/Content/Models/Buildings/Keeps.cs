/*
 * Builds the raiders' huts, keep, court, tower, barracks and crates as fixed solids, once each,
 * when the class is initialised. Unlike the town's houses they have no levels. Each is a chain of
 * shapes and ready parts that ends in Build; the buildings are also darkened towards the ground by
 * Shaded, the crates are not. The tower repeats its shapes round four corners, so MakeTower
 * assembles it in loops and takes its railing from Rail.
 */
using Keepshore.Content.Models.Props;
using Keepshore.Engine.Solids;

namespace Keepshore.Content.Models.Buildings;

/// <summary>What raiders build: huts, and the keep behind its court.</summary>
public static class Keeps
{
    /// <summary>
    /// The roof starts at 1.45, a little below the wall's top at 1.5, so that no gap shows. The
    /// last At also scales by .8, so the second horn starts at x = -.5 + .8 * 1 = .3.
    /// </summary>
    public static readonly Solid Hut = new SolidBuilder()
        .At(0, 0, 0).Cone(1.7f, 1.6f, .25f, 9, Palette.RockDark).At(0, .2f, 0).Cone(1.5f, 1.3f, 1.3f, 9, 0x9C8F86, 0x8A7E78)
        .At(0, 1.45f, 0, 20).Cone(1.95f, .12f, 1.7f, 9, 0x8E8468, 0x7A7058).At(0, 0, -1.42f).Arch(.9f, 1.2f, .14f, Palette.Ink)
        .At(.9f, 0, -1.6f, 20).Add(Yard.Barrel).At(-.5f, 2.9f, 0, 0, .8f).Beam(new(0, 0, 0), new(-.4f, .7f, 0), .07f, .07f, Palette.Cream).Beam(new(1, 0, 0), new(1.4f, .7f, 0), .07f, .07f, Palette.Cream)
        .Shaded(1.6f, .84f).Build("EnemyHut");

    /// <summary>
    /// The layers stack up: the body ends at .4 + 3.2 = 3.6, where the slab begins, and the slab
    /// ends at 4, where the roof begins. A change to one height must be carried on to those above.
    /// </summary>
    public static readonly Solid Keep = new SolidBuilder()
        .At(0, 0, 0).Box(6.4f, .5f, 4.6f, Palette.RockDark, .97f, Palette.Rock).At(0, .4f, 0).Box(5.4f, 3.2f, 3.6f, 0x9A96A2, .96f, 0x86828E)
        .At(0, 3.6f, 0).Box(5.8f, .4f, 4, Palette.RockDark).At(0, 4, 0).Roof(5.2f, 1.6f, 3.6f, 0x7E3B45, Palette.WoodDark)
        .At(-2.8f, 0, -1.6f).Add(Parts.Tower(.9f, 4.6f, 0x9A96A2, 0x7E3B45)).At(2.8f, 0, -1.6f).Add(Parts.Tower(.9f, 4.6f, 0x9A96A2, 0x7E3B45))
        .Shaded(1.6f, .84f).Build("EnemyKeep");

    /// <summary>A gatehouse over a paved yard. The way through it is open.</summary>
    public static readonly Solid Court = new SolidBuilder()
        .At(0, .01f, -1.4f).Box(9.4f, .05f, 5.6f, Palette.Rock, .98f, Palette.Stone)
        .At(0, 0, 1.6f).Box(3.6f, 3.1f, 1.5f, 0xA9A4AE, .97f, 0x8F8B97).At(0, 3.1f, 1.6f).Box(4, .35f, 1.9f, Palette.RockDark)
        .At(0, 0, .8f).Arch(2.1f, 2.4f, .16f, Palette.RockDark).At(0, 0, .74f).Arch(1.7f, 2.15f, .16f, Palette.Ink)
        .At(-3.3f, 0, 1.7f).Add(Parts.Palisade(3, 1.7f)).At(3.3f, 0, 1.7f).Add(Parts.Palisade(3, 1.7f))
        .At(-4.7f, 0, -.4f, 90).Add(Parts.Palisade(4, 1.5f)).At(4.7f, 0, -.4f, 90).Add(Parts.Palisade(4, 1.5f))
        .Shaded(1.6f, .84f).Build("Castle");

    /// <summary>Open on top, where a guard stands.</summary>
    public static readonly Solid Tower = MakeTower();

    public static readonly Solid Barracks = new SolidBuilder()
        .At(0, 0, 0).Box(5.2f, .3f, 3.4f, Palette.RockDark, .98f, Palette.Rock).At(0, .25f, 0).Add(Parts.Walls(4.8f, 1.6f, 3, 0x9C8F86, Palette.WoodDark))
        .At(0, 1.8f, 0).Roof(4.9f, 1.5f, 3.1f, 0x6E3A40, 0x7A7058).At(0, .25f, -1.55f).Arch(1.1f, 1.4f, .16f, Palette.Ink)
        .At(-1.7f, 0, -1.95f).Add(Yard.Barrel).At(-2.3f, 0, -1.85f, 20).Add(Yard.Crate).At(2.2f, 0, -1.9f).Add(Parts.Flag(Palette.RedDark, 2.8f))
        .Shaded(1.6f, .84f).Build("EnemyBarracks");

    /// <summary>
    /// The upper crate and the sack rest at heights that suit the scales of the crates under them,
    /// 1.25 and 1.1, so change both together.
    /// </summary>
    public static readonly Solid Crates = new SolidBuilder()
        .At(-.42f, 0, .1f, 8, 1.25f).Add(Yard.Crate).At(.48f, 0, -.05f, -14, 1.1f).Add(Yard.Crate).At(-.3f, .75f, .1f, 24).Add(Yard.Crate).At(.5f, .62f, 0).Add(Yard.Sack)
        .Build("CrateGoods");

    private static Solid MakeTower()
    {
        const float Floor = 3;
        var builder = new SolidBuilder();
        // The corners are listed in order round the tower.
        foreach (var (x, z) in (ReadOnlySpan<(int, int)>)[(-1, -1), (1, -1), (1, 1), (-1, 1)])
        {
            // Turning (x, z) by a quarter gives (-z, x), the next corner: (-1, -1) leads to (1,
            // -1). Each brace thus rises from one leg towards its neighbour, and four braces cover
            // four sides. At(0, 0, 0) is needed on each pass because the post at the end moves the
            // place.
            builder.At(0, 0, 0).Beam(new(x * .95f, 0, z * .95f), new(x * .72f, Floor + .1f, z * .72f), .2f, .2f, Palette.WoodDark)
                .Beam(new(x * .9f, .3f, z * .9f), new(-z * .76f, Floor - .5f, x * .76f), .1f, .1f, Palette.Wood)
                .At(x * .84f, Floor, z * .84f).Box(.16f, .85f, .16f, Palette.WoodDark, .9f, Palette.Cut);
        }
        builder.At(0, Floor - .1f, 0).Box(2, .16f, 2, Palette.Wood, 1, Palette.WoodLight);
        // One rail, modelled for the front side, is turned to all four.
        foreach (int yaw in (ReadOnlySpan<int>)[0, 90, 180, 270])
            builder.At(0, Floor + .12f, 0, yaw).Add(Rail);
        return builder.At(.9f, Floor, .9f).Add(Parts.Flag(Palette.RedDark, 2.2f)).Shaded(1.6f, .84f).Build("EnemyTower");
    }

    /// <summary>
    /// Made on first use, because MakeTower already runs while the static fields are being
    /// initialised. A plain static field declared down here would still be null then.
    /// </summary>
    private static Solid Rail => field ??= new SolidBuilder().At(0, .2f, -.9f).Box(1.7f, .42f, .08f, 0x9C5A4A, 1, Palette.WoodLight).Build("Rail");
}
