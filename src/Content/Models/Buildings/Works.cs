/*
 * Describes the woodcutter, the blacksmith, the sawmill and the hire post as looks with code that
 * fills a builder for a level. The three workshops begin as open shelters and get walls at level
 * 2; later levels add chimneys, dormers, towers or flags to that house. Heights on a roof are
 * mostly given relative to the wall height, which itself may change with the level. Tools and work
 * places are added outside the choice of body, so they remain through the levels. The sawmill also
 * asks MachineParts for measures, so that building and machine fit together.
 */
using Keepshore.Content.Models.Props;

namespace Keepshore.Content.Models.Buildings;

/// <summary>The woodcutter, the blacksmith, the sawmill, and the post where the player hires a carrier.</summary>
public static class Works
{
    public static readonly BuildingLook Woodcutter = new("BuildingWoodcutter", 4, 4, 6, BuildWoodcutter) { Pile = new(1.15f, -1.4f) };

    public static readonly BuildingLook Blacksmith = new("BuildingBlacksmithUnlock", 5, 4, 4, BuildBlacksmith)
    {
        Barrier = (new(-.2f, .35f), new(4.5f, 3.3f)),
    };

    /// <summary>
    /// Outlet is above the first saw table, whose centre is also at z -.45 and whose top is at .62.
    /// Move them together.
    /// </summary>
    public static readonly BuildingLook Sawmill = new("BuildingSawmill", 5, 4, 6, BuildSawmill)
    {
        Pile = new(-1.65f, -1.4f), Machine = MachineParts.OfSawmill, Outlet = new(.35f, .8f, -.45f),
    };

    /// <summary>
    /// The level is ignored, as there is one shape. The golden cone hangs under the bar as a bell,
    /// and the ball at 1.38 shows below its rim at 1.5.
    /// </summary>
    public static readonly BuildingLook HirePost = new("BuildingHirePost", 4, 3, 1, (builder, _) => builder
        .At(-.7f, 0, 0).Box(.2f, 2.3f, .2f, Palette.Wood).At(.7f, 0, 0).Box(.2f, 2.3f, .2f, Palette.Wood)
        .At(0, 2.2f, 0).Roof(2.2f, .55f, 1.1f, Palette.Red, Palette.Wood, .1f)
        .At(0, 2.05f, 0).Box(1.3f, .12f, .12f, Palette.WoodDark).At(0, 1.5f, 0).Cone(.3f, .13f, .45f, 8, Palette.Gold)
        .At(0, 1.38f, 0).Ball(.08f, 1, 1, Palette.Iron)
        .At(1.4f, 0, .2f, 10).Add(Yard.Bench).At(-1.4f, 0, .2f, 15).Add(Yard.Crate).At(-1.4f, .6f, .2f).Add(Yard.Sack));

    private static void BuildWoodcutter(SolidBuilder builder, int level)
    {
        // The shelter's roof is a flat box tilted by its pitch, resting on posts that are lower at
        // one end than at the other.
        if (level == 1)
        {
            builder.At(.1f, 0, .55f).Add(Parts.Posts(2.4f, 1.7f, 1.5f, 2.1f))
                .At(.1f, 1.75f, .55f, pitch: -21).Box(3, .14f, 2.5f, Palette.Green).At(.1f, .1f, 1.35f).Box(2.4f, 1.7f, .1f, Palette.WoodLight)
                .At(.2f, 0, .7f, 0, .85f).Add(Yard.LogPile);
        }
        else
        {
            // Both sizes jump at level 4. Whatever sits on the roof is placed at height plus an
            // offset, so it rises with the walls, and a fixed height here would leave it behind.
            float width = level >= 4 ? 3.1f : 2.6f, height = level >= 4 ? 2.1f : 1.75f;
            var roof = level == 6 ? Palette.Gold : Palette.Green;
            builder.At(.3f, 0, .7f).Add(Parts.Walls(width, height, 2.1f, Palette.WoodLight, Palette.Bark))
                .At(.3f, height, .7f).Roof(width + .7f, 1.25f, 2.9f, roof, Palette.WoodLight)
                .At(.7f, .2f, -.4f).Add(Parts.Door).At(-.5f, .75f, -.4f).Add(Parts.Window);
            // Draws four seams at fifths of the wall, for example at .35, .7, 1.05 and 1.4 for a
            // height of 1.75. They lie just before the wall's front at z -.35 and behind the door
            // and window at -.4.
            for (int i = 1; i < 5; i++)
                builder.At(.3f, i * height / 5, -.36f).Box(width, .05f, .03f, Palette.Wood);
            if (level >= 3)
                builder.At(1.2f, height + .3f, 1.2f).Add(Parts.Chimney);
            if (level >= 4)
                builder.At(-.35f, height + .35f, -.35f).Add(Parts.Dormer(roof, Palette.WoodLight));
            // Adds no pile below level 4, one at level 4 and two from level 5 on. Math.Min keeps
            // level 6 from adding a third at the place of the second.
            for (int i = 4; i <= Math.Min(level, 5); i++)
                builder.At(-1.6f, 0, i == 4 ? .1f : 1.4f, 0, .75f).Add(Yard.LogPile);
            if (level == 6)
                builder.At(-.7f, height + .9f, .7f).Add(Parts.Flag(Palette.Gold, 1.2f));
        }
        // The chopping block with its axe stands there from the first level.
        builder.At(-1.35f, 0, -1.15f, 0, .8f).Cone(.42f, .38f, .5f, 8, Palette.Bark, Palette.CutWood)
            .At(-1.4f, .95f, -1.15f, 90, .8f, roll: 155).Add(Tools.Axes[0]);
    }

    private static void BuildBlacksmith(SolidBuilder builder, int level)
    {
        // The anvil is the same at each level. Its upper part starts at .62, a little inside the
        // foot that ends at .65, so no gap shows.
        builder.At(-1.2f, 0, -1).Cone(.36f, .32f, .45f, 8, Palette.Bark, Palette.CutWood).At(-1.2f, .45f, -1).Box(.4f, .2f, .28f, Palette.Iron, .8f)
            .At(-1.2f, .62f, -1).Box(.75f, .2f, .34f, Palette.Iron, 1, Palette.IronLight).At(-1.68f, .68f, -1, roll: 90).Cone(.1f, 0, .28f, 5, Palette.Iron);
        // Only the roof over the work place depends on this choice. Hearth, anvil and barrel are
        // added for both bodies.
        if (level == 1)
        {
            builder.At(0, 0, .75f).Add(Parts.Posts(3.8f, 1.7f, 1.8f, 2.3f))
                .At(0, 1.95f, .75f, pitch: -16).Box(4.4f, .14f, 2.3f, Palette.BlueDark);
        }
        else
        {
            builder.At(.1f, 0, .8f).Add(Parts.Walls(3.9f, 2, 1.9f, Palette.Stone, Palette.WoodDark))
                .At(.1f, 2, .8f).Roof(4.6f, 1.25f, 2.7f, Palette.BlueDark, Palette.Stone)
                .At(-1, .2f, -.2f).Add(Parts.Door).At(.1f, .85f, -.2f).Add(Parts.Window);
        }
        // Adds the hearth.
        builder.At(1.3f, 0, .1f).Box(1.3f, .8f, 1, Palette.RockDark, .95f, Palette.Ink)
            .At(1.3f, .8f, .1f).Cone(.36f, .2f, .14f, 7, Palette.Ember, Palette.Lamplight)
            .At(1.3f, .15f, -.42f).Arch(.6f, .55f, .08f, Palette.Ember);
        // Tests for exactly 2, because from level 3 on the big chimney takes over. It rises from
        // .8, the top of the hearth, instead of from the roof.
        if (level == 2)
            builder.At(1.2f, 2, .9f, 0, 1.3f).Add(Parts.Chimney);
        if (level >= 3)
            builder.At(1.3f, .8f, .75f, 0, 1.25f).Add(Parts.BigChimney);
        if (level >= 4)
            builder.At(-1.4f, 1.9f, 1.1f).Add(Parts.BigChimney).At(-.4f, 3.1f, .8f).Add(Parts.Flag(Palette.Gold, 1.1f));
        builder.At(.15f, 0, -.6f).Add(Yard.Barrel).At(-2.15f, 0, -.2f, 12).Add(Yard.Crate);
        // Picks a better place in the list with each level: 1 for level 2, 2 for level 3 and 3 for
        // level 4, with 3 as the upper limit. The ingot lies at .6 on the crate placed just
        // before.
        if (level >= 2)
            builder.At(2.1f, .1f, .1f, -30, pitch: 12).Add(Tools.Swords[Math.Min(level - 1, 3)]).At(-2.15f, .6f, -.2f).Add(Goods.Pieces.Ingot);
    }

    private static void BuildSawmill(SolidBuilder builder, int level)
    {
        bool hasWalls = level >= 2;
        if (hasWalls)
        {
            float height = level >= 4 ? 2.4f : 2;
            var roof = level == 6 ? Palette.Gold : Palette.Orange;
            // The walls enclose only the back, while the roof is 3.2 deep and reaches forward to z
            // -1.2. The two posts at z -.7 hold up its open front, so they use the same height.
            builder.At(-.3f, 0, 1.2f).Add(Parts.Walls(4, height, 1.3f, Palette.Wall)).At(-2.2f, 0, -.7f).Box(.18f, height, .18f, Palette.Wood)
                .At(1.6f, 0, -.7f).Box(.18f, height, .18f, Palette.Wood)
                .At(-.3f, height, .4f).Roof(4.7f, level >= 4 ? 1.4f : 1.1f, 3.2f, roof, Palette.Wall).At(-1.3f, .8f, .52f).Add(Parts.Window);
            if (level >= 3)
                builder.At(1.1f, height + .2f, 1.1f).Add(Parts.Chimney);
            if (level >= 4)
                builder.At(.4f, height + .4f, -.75f).Add(Parts.Dormer(roof, Palette.Wall));
            if (level >= 5)
                builder.At(-1.4f, height + .5f, .6f).Add(Parts.Tower(.45f, 1.6f, Palette.Wall, roof));
            if (level == 6)
                builder.At(.4f, height + 1.1f, .4f).Add(Parts.Flag(Palette.Red, 1.1f));
            // Adds the axle of the wheel.
            builder.At(1.95f, MachineParts.AxleHeight(level), .5f, roll: -90).Cone(.13f, .13f, .65f, 6, Palette.WoodDark);
        }
        // The count comes from MachineParts, as does the axle height above, so the tables match
        // the machine set in Sawmill. A threshold written here could drift away from it.
        int blades = MachineParts.HasTwoBlades(level) ? 2 : 1;
        for (int i = 0; i < blades; i++)
        {
            // Tables stand at z -.45 and .4. The first keeps its place when the second arrives.
            float z = -.45f + i * .85f;
            builder.At(-.3f, 0, z).Box(2.6f, .62f, .6f, Palette.Wood, 1, Palette.WoodLight).At(-.75f, .62f, z).Add(Goods.Pieces.Log);
        }
        // Without walls, the shelter is an awning on two posts, with the log pile at the back
        // where the house will stand.
        if (!hasWalls)
        {
            builder.At(-.3f, 0, .9f).Add(Yard.LogPile)
                .At(1.7f, 0, .4f).Box(.15f, 2, .15f, Palette.Wood).At(-2.2f, 0, .4f).Box(.15f, 2, .15f, Palette.Wood)
                .At(-.25f, 2, .5f).Add(Parts.Awning(4.3f, 1.9f, .4f, Palette.Orange, Palette.Cream));
        }
        if (level >= 3)
            builder.At(1.2f, 0, -1.4f, 10, .75f).Add(Yard.LogPile);
    }
}
