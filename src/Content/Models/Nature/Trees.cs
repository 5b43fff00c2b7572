/*
 * Builds the pine, golden pine and oak, their stages of wear, and the stumps. Each kind of tree
 * has one maker that takes a wear from 0, untouched, to 3, so whole and worn trees share their
 * measures and can replace each other in place. MakeWorn calls such a maker for stages 1 to 3, and
 * AddCut adds the ring of bare wood between trunk and crown.
 */
namespace Keepshore.Content.Models.Nature;

/// <summary>Trees, and what is left of them.</summary>
public static class Trees
{
    public static readonly Solid Pine = MakePine(), GoldenPine = MakeGoldenPine(), Oak = MakeOak();

    /// <summary>Trees after more and more blows: they lose boughs, and the cut grows.</summary>
    public static readonly Solid[] WornPine = MakeWorn(MakePine), WornGoldenPine = MakeWorn(MakeGoldenPine), WornOak = MakeWorn(MakeOak);

    /// <summary>The remains of a felled tree, with a young shoot.</summary>
    public static readonly Solid Felled = new SolidBuilder()
        .At(0, 0, 0).Cone(.4f, .27f, .12f, 7, Palette.Bark)
        .At(0, .1f, 0).Cone(.27f, .24f, .22f, 7, Palette.Bark, Palette.CutWood)
        .At(.3f, 0, -.15f).Cone(.16f, 0, .35f, 5, Palette.LeafLight)
        .Shaded(.3f).Build("FelledTree");

    /// <summary>An old stump with roots.</summary>
    public static readonly Solid Stump = MakeStump();

    /// <summary>
    /// The entry at index 0 is wear 1, since the whole tree is a solid of its own. MakePine has two
    /// overloads, and the type of this parameter picks the one that takes just the wear.
    /// </summary>
    private static Solid[] MakeWorn(Func<int, Solid> make) => [make(1), make(2), make(3)];

    private static Solid MakePine(int wear = 0) => MakePine("Pine", Palette.LeafDark, Palette.Leaf, Palette.LeafLight, wear);

    private static Solid MakeGoldenPine(int wear = 0) => MakePine("GoldenPine", Palette.GoldDark, Palette.Gold, 0xFFE487, wear);

    /// <summary>
    /// Both pines come from here and differ in name and colours, so a change of shape reaches both.
    /// </summary>
    private static Solid MakePine(string name, Colour low, Colour middle, Colour high, int wear)
    {
        // The trunk grows by .3 a stage to fill the gap that the lost boughs leave. At wear 3 it
        // ends at 1.7, well inside the next tier, which starts at 1.35.
        var pine = new SolidBuilder()
            .At(0, 0, 0).Cone(.34f, .2f, .25f, 6, Palette.Bark)
            .At(0, .2f, 0).Cone(.2f, .17f, .6f + wear * .3f, 6, Palette.Bark);
        // The lowest tier shrinks from below: its foot rises from .6 to .82 and 1.04, while its
        // top stays near 1.65. At wear 3 it is left out.
        if (wear < 3)
            pine.At(0, .6f + wear * .22f, 0, 10).Cone(1.12f - wear * .2f, .42f, 1.05f - wear * .2f, 8, low);
        // AddCut returns the same builder, so the chain goes on. The cut is .03 wider than the
        // trunk radius given here, or the bark would hide it. It grows both ways: from .45 to .63
        // at wear 1, from .35 to .69 at wear 3.
        return AddCut(pine, .2f, wear)
            .At(0, 1.35f, 0, 30).Cone(.92f, .3f, 1, 8, middle)
            .At(0, 2.1f, 0, 55).Cone(.68f, .16f, .85f, 7, middle)
            .At(0, 2.75f, 0, 20).Cone(.42f, 0, .8f, 6, high)
            .Shaded(1.9f, .72f).Build(wear == 0 ? name : $"{name}Worn{wear}");
    }

    /// <summary>
    /// The main crown shrinks and rises with wear. The bough on the right goes at wear 2 and the
    /// one on the left at wear 3, while the top ball stays.
    /// </summary>
    private static Solid MakeOak(int wear = 0)
    {
        var oak = new SolidBuilder()
            .At(0, 0, 0).Cone(.42f, .24f, .35f, 7, Palette.Bark)
            .At(0, .3f, 0).Cone(.25f, .19f, 1.1f, 7, Palette.Bark)
            .At(.1f, 1.15f, .1f, roll: -40).Cone(.12f, .08f, .9f, 5, Palette.Bark)
            .At(0, 1.15f + wear * .12f, 0).Ball(1.2f - wear * .14f, .72f, 3, Palette.Leaf);
        if (wear < 2)
            oak.At(.7f, 1.5f, -.3f).Ball(.75f, .75f, 5, Palette.LeafLight);
        if (wear < 3)
            oak.At(-.65f, 1.75f, -.1f).Ball(.72f, .75f, 11, Palette.LeafLight);
        return AddCut(oak, .24f, wear)
            .At(.1f, 2.15f, .2f).Ball(.75f, .7f, 8, 0x93DB78)
            .Shaded(2.4f).Build(wear == 0 ? "Oak" : $"OakWorn{wear}");
    }

    /// <summary>Adds the light wood of a cut. It goes all round the trunk, because the camera may see any side.</summary>
    private static SolidBuilder AddCut(SolidBuilder trunk, float radius, int wear)
        => wear == 0 ? trunk : trunk.At(0, .5f - wear * .05f, 0).Cone(radius + .03f, radius + .03f, .1f + wear * .08f, 6, Palette.CutWood);

    private static Solid MakeStump()
    {
        // The inner ring starts at .551, just above the top of the wood at .55, so the two faces
        // don't flicker.
        var builder = new SolidBuilder().At(0, 0, 0).Cone(.5f, .42f, .55f, 8, Palette.Bark, Palette.CutWood)
            .At(0, .551f, 0).Cone(.24f, .23f, .012f, 8, Palette.WoodLight);
        // Five roots, 72 degrees apart, run from the side of the stump down to -.04, so their ends
        // are hidden in the ground.
        for (int i = 0; i < 5; i++)
            builder.At(0, 0, 0, i * 72 + 15).Beam(new(0, .22f, .35f), new(0, -.04f, .85f), .2f, .16f, Palette.Bark);
        return builder.Shaded(.45f).Build("Stump");
    }
}
