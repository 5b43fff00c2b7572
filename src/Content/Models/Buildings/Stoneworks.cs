/*
 * Describes the quarry and the smithy as looks, each with a method that fills a builder for a
 * given level. Both methods add parts by comparing the level with thresholds, so most parts stay
 * when a building grows, and later parts rely on the sizes of earlier ones. The builder is changed
 * in place, which is why the chains can end without their result being kept.
 */
using Keepshore.Content.Models.Nature;
using Keepshore.Content.Models.Props;

namespace Keepshore.Content.Models.Buildings;

/// <summary>The buildings where stone is quarried and iron is smelted.</summary>
public static class Stoneworks
{
    public static readonly BuildingLook Quarry = new("BuildingQuarry", 4, 4, 6, BuildQuarry) { Pile = new(-1.15f, -1.4f) };

    /// <summary>
    /// Outlet lies above the anvil that BuildSmithy places at x .5 and z -1.35, so the two must
    /// move together.
    /// </summary>
    public static readonly BuildingLook Smithy = new("BuildingSmithy", 5, 4, 4, BuildSmithy)
    {
        Pile = new(-1.65f, -1.4f), Machine = MachineParts.OfSmithy, Outlet = new(.5f, .8f, -1.35f),
    };

    /// <summary>Builds a pit, from level 2 on with a crane over it, and from level 4 on with rails.</summary>
    private static void BuildQuarry(SolidBuilder builder, int level)
    {
        // The dark disc starts at .405, just above the rock's top at .4. At the same height the
        // two faces would flicker, and any lower the rock would hide it.
        builder.At(-.2f, 0, .5f).Cone(1.6f, 1.25f, .4f, 9, Palette.Rock, Palette.RockDark).At(-.2f, .405f, .5f).Cone(.95f, .95f, .01f, 9, Palette.Ink)
            .At(-1.3f, 0, 1.2f, 40, .7f).Add(Rocks.Boulder).At(1.2f, 0, 1.3f, 150, .6f).Add(Rocks.Boulder).At(1.5f, 0, -.9f).Add(Rocks.Pebbles)
            .At(1.15f, .62f, -.5f, 40, roll: 150).Add(Tools.Pickaxes[0]);
        if (level >= 2)
        {
            // Post, arm and brace follow this height, but the rope always ends at 1.5, so the
            // hanging block can keep its fixed place at 1.05.
            float height = level >= 4 ? 3.4f : 2.6f;
            builder.At(-1.3f, 0, .9f).Box(.26f, height, .26f, Palette.Wood)
                .At(0, 0, .9f).Beam(new(-1.5f, height, 0), new(.4f, height + .3f, -.4f), .2f, .2f, Palette.WoodLight)
                .Beam(new(-1.3f, height * .6f, 0), new(-.4f, height + .1f, -.2f), .12f, .12f, Palette.Wood)
                .Beam(new(.25f, height + .25f, -.4f), new(.25f, 1.5f, -.4f), .04f, .04f, Palette.Cream)
                .At(.25f, 1.05f, .5f, 20).Add(Goods.Pieces.StoneBlock);
        }
        if (level >= 3)
            builder.At(1.35f, 0, .6f).Add(Parts.Walls(1, 1.5f, 1.5f, Palette.StoneWarm))
                .At(1.35f, 1.5f, .6f, 90).Roof(2, .6f, 1.5f, Palette.Orange, Palette.StoneWarm);
        if (level >= 4)
        {
            // The rails lie .25 to either side of x .55, the line on which the sleepers and the
            // wagon are centred.
            foreach (int side in SolidBuilder.Sides)
                builder.At(0, 0, 0).Beam(new(.55f + side * .25f, .08f, -.2f), new(.55f + side * .25f, .08f, -1.95f), .07f, .08f, Palette.Iron);
            // Puts sleepers at z -.5, -.92, -1.34 and -1.76, within the rails' run from -.2 to
            // -1.95.
            for (int i = 0; i < 4; i++)
                builder.At(.55f, .01f, -.5f - i * .42f).Box(.8f, .05f, .14f, Palette.WoodDark);
            builder.At(.55f, .15f, -1.1f).Box(.62f, .4f, .75f, Palette.Iron, 1.15f, Palette.Ink).At(.55f, .42f, -1.1f, 30, .9f).Add(Goods.Pieces.StoneBlock);
        }
        if (level >= 5)
            builder.At(1.4f, 0, 1.5f).Add(Parts.Tower(.5f, 3, Palette.Stone, Palette.Orange));
        // 3.4 is the height of the crane's post from level 4 on. The flag would float or sink if
        // only one of them changed.
        if (level == 6)
            builder.At(-1.3f, 3.4f, .9f).Add(Parts.Flag(Palette.Gold, 1.3f));
    }

    /// <summary>Builds one furnace for each level, since each level brings a new recipe.</summary>
    private static void BuildSmithy(SolidBuilder builder, int level)
    {
        if (level >= 2)
            builder.At(0, 0, 1.3f).Add(Parts.Walls(4.4f, 1.9f, 1.1f, Palette.RockDark, Palette.Iron))
                .At(0, 1.9f, 1.2f).Roof(5, .9f, 1.9f, Palette.Iron, Palette.RockDark);
        // A single furnace stands near the middle. From level 2 on the first entries of the longer
        // list are used, so furnaces keep their places as more are added. The list has four
        // entries, so a level above 4 would fail on the index.
        ReadOnlySpan<(float X, float Z)> places = level == 1 ? [(.3f, .5f)] : [(1.55f, .1f), (-.1f, .1f), (-1.7f, .6f), (.75f, 1.2f)];
        for (int i = 0; i < level; i++)
        {
            var (x, z) = places[i];
            // The fourth furnace stands inside the house at the back, whose roof ends at 1.9 + .9
            // = 2.8. At a height of 2 its chimney would stay hidden under the roof.
            float height = i == 3 ? 3.4f : 2;
            // The parts overlap a little so that no gap shows: with height 2 the stack runs from
            // .85 to 1.95 and the ring starts at 1.94. Outlet is called while the builder still
            // stands at that ring. The arches get smaller towards the front, so each shows before
            // the larger one behind it.
            builder.At(x, 0, z).Cone(.8f, .62f, .9f, 8, Palette.RedDark)
                .At(x, .85f, z).Cone(.64f, .3f, height - .9f, 8, 0xB5604A, Palette.Ink)
                .At(x, height - .06f, z).Cone(.36f, .36f, .14f, 8, Palette.Stone, Palette.Ember).Outlet()
                .At(x, .06f, z - .7f).Arch(.62f, .66f, .16f, Palette.Ink).At(x, .08f, z - .76f).Arch(.44f, .5f, .1f, Palette.Ember)
                .At(x, .08f, z - .8f).Arch(.24f, .3f, .08f, Palette.Lamplight);
        }
        builder.At(.5f, 0, -1.35f).Cone(.3f, .27f, .4f, 8, Palette.Bark, Palette.CutWood)
            .At(.5f, .4f, -1.35f).Box(.75f, .24f, .34f, Palette.Iron, 1, Palette.Steel)
            // Adds the post of the hammer.
            .At(1.3f, 0, -1.35f).Box(.2f, .95f, .3f, Palette.WoodDark).At(2.1f, 0, -1.4f).Add(Yard.Barrel);
    }
}
