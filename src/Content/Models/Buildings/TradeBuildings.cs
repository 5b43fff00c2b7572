/*
 * Describes the trade tent, the cart, the warehouse and the market as looks, each with code that
 * fills a builder for a level. Unlike buildings that only gain parts, the tent, cart and market
 * switch to another body at certain levels, and then add what several levels have in common. A
 * part tied to one body is therefore gone once the next body takes over. The warehouse ignores the
 * level and has one shape.
 */
using Keepshore.Content.Models.Props;

namespace Keepshore.Content.Models.Buildings;

/// <summary>The buildings where goods are traded, stored and delivered.</summary>
public static class TradeBuildings
{
    /// <summary>
    /// The pile's place at x 2.25 is to the right of the counter, which BuildTent ends at x 1.2.
    /// </summary>
    public static readonly BuildingLook Tent = new("BuildingTradeTent", 6, 4, 6, BuildTent) { Pile = new(2.25f, -1.45f) };

    public static readonly BuildingLook Cart = new("BuildingCart", 4, 3, 4, BuildCart) { Barrier = (new(.1f, 0), new(3.4f, 3)) };

    /// <summary>
    /// The layers of the gate step forward from the wall's front at z -1.65: frame at -1.72, door
    /// at -1.76, crossed planks at -1.83. Without these steps the wall or the door would cover what
    /// belongs before it.
    /// </summary>
    public static readonly BuildingLook Warehouse = new("BuildingWarehouse", 7, 5, 1, (builder, _) => builder
        .At(0, 0, .2f).Add(Parts.Walls(5.6f, 2.5f, 3.7f, Palette.Red, Palette.Cream)).At(0, 2.5f, .2f).Roof(6.6f, 2, 4.7f, Palette.BlueDark, Palette.Red)
        .At(0, .2f, -1.72f).Box(1.9f, 1.9f, .1f, Palette.Cream).At(0, .25f, -1.76f).Box(1.65f, 1.75f, .1f, Palette.WoodDark)
        .At(0, .25f, -1.83f).Beam(new(-.8f, 0, 0), new(.8f, 1.7f, 0), .06f, .12f, Palette.Cream)
        .Beam(new(.8f, 0, 0), new(-.8f, 1.7f, 0), .06f, .12f, Palette.Cream)
        .At(-1.9f, 1.1f, -1.7f).Add(Parts.Window).At(1.9f, 1.1f, -1.7f).Add(Parts.Window)
        .At(-2.6f, 0, -2, 10).Add(Yard.Crate).At(-2.55f, .6f, -2, 30, .8f).Add(Yard.Crate).At(2.5f, 0, -1.95f).Add(Yard.Barrel)
        .At(1.9f, 0, -2.1f).Add(Yard.Sack)
        .At(-2, 4.1f, .2f).Add(Parts.Flag(Palette.Gold, 1.2f)));

    public static readonly BuildingLook Market = new("BuildingMarket", 6, 5, 4, BuildMarket) { Barrier = (new(0, .4f), new(6, 4.2f)) };

    private static void BuildTent(SolidBuilder builder, int level)
    {
        // Chooses one of three bodies: a house from level 5 on, a hut for levels 2 to 4, and an
        // open tent for level 1. The higher levels must be tested first, since level 5 would also
        // pass the test for 2.
        if (level >= 5)
        {
            builder.At(0, 0, .6f).Add(Parts.Walls(5.2f, 2.5f, 2.4f, Palette.Wall))
                .At(0, 2.5f, .6f).Roof(6, 1.5f, 3.3f, level == 6 ? Palette.Gold : Palette.Blue, Palette.Wall)
                .At(-1.7f, .9f, -.63f).Add(Parts.Window).At(1.7f, .9f, -.63f).Add(Parts.Window).At(0, .2f, -.62f).Add(Parts.Door);
            if (level == 6)
                builder.At(-2.3f, 3.2f, .6f).Add(Parts.Flag(Palette.Red)).At(2.1f, 3.2f, .6f).Add(Parts.Flag(Palette.Red));
        }
        else if (level >= 2)
        {
            // Walls of 2.1 and a roof of 1.25 put the ridge at 3.35 for level 4, so the flag's
            // foot at 3.3 is sunk slightly into it. Level 2 has a lower roof of .8.
            builder.At(0, 0, 1).Add(Parts.Walls(4.8f, 2.1f, 1.5f, Palette.WoodLight))
                .At(0, 2.1f, .9f).Roof(5.4f, level == 2 ? .8f : 1.25f, 2.5f, Palette.Red, Palette.WoodLight);
            if (level == 4)
                builder.At(-1.2f, 2.45f, 0).Add(Parts.Dormer(Palette.Orange, Palette.Cream))
                    .At(1.2f, 2.45f, 0).Add(Parts.Dormer(Palette.Orange, Palette.Cream)).At(0, 3.3f, .9f).Add(Parts.Flag(Palette.Gold, 1.2f));
        }
        else
        {
            builder.At(0, 0, .25f).Add(Parts.Posts(4.7f, 2.1f, 2.05f, 2.6f))
                .At(0, 1.95f, .1f).Add(Parts.Awning(5.1f, 2.7f, .75f, Palette.Red, Palette.Cream)).At(0, .3f, 1.35f).Box(4.7f, 1.5f, .06f, 0xE9C68F);
        }
        // The tent of level 1 has its own cloth over the counter, so this awning starts at level
        // 2. Its right post stands at x 1.38, not at the awning's end, which leaves the pile's
        // place free.
        if (level >= 2)
            builder.At(0, 1.85f, -1).Add(Parts.Awning(5.2f, 1.3f, .5f, level >= 5 ? Palette.Blue : Palette.Red, Palette.Cream))
                .At(-2.45f, 0, -1.5f).Box(.13f, 1.85f, .13f, Palette.Wood).At(1.38f, 0, -1.5f).Box(.13f, 1.85f, .13f, Palette.Wood);

        // The counter is shared by all three bodies. It spans x -2.6 to 1.2, and the red cloth
        // lies against its front at z -1.275.
        builder.At(-.7f, 0, -.95f).Box(3.8f, .75f, .65f, Palette.Wood, 1, Palette.WoodLight).At(-.7f, .1f, -1.3f).Box(3.6f, .5f, .05f, Palette.Red);
        if (level >= 3)
            builder.At(2.75f, 0, -.5f, 20).Add(Yard.Crate).At(2.7f, .6f, -.5f).Add(Yard.Sack);
    }

    private static void BuildMarket(SolidBuilder builder, int level)
    {
        // Up to level 2 the market consists of one stall for each level. From level 3 on a single
        // hall replaces them.
        if (level <= 2)
        {
            for (int i = 0; i < level; i++)
            {
                // The second stall stands 1.2 further forward and .2 lower. The awnings are 2.2
                // deep and so overlap, and the step down keeps them from meeting at one height.
                float z = .7f - i * 1.2f;
                builder.At(0, 0, z).Add(Parts.Posts(5, 1.9f, 1.9f - i * .2f, 2.6f - i * .2f))
                    .At(0, 1.95f - i * .2f, z).Add(Parts.Awning(5.4f, 2.2f, .7f, i == 0 ? Palette.Violet : Palette.Gold, Palette.Cream));
            }
        }
        else
        {
            builder.At(0, 0, .5f).Box(5.6f, .25f, 3.6f, Palette.Rock, .98f, Palette.StoneWarm).At(0, .2f, 1.9f).Box(5, 2.4f, .2f, Palette.Wall);
            // Places two rows of three columns: i % 3 picks the column's x and i < 3 the front
            // row, so i = 4 gives x 0 and z .6. They start at .2 and are 2.4 high, which brings
            // them to the roof's base at 2.6.
            for (int i = 0; i < 6; i++)
                builder.At(-2.3f + i % 3 * 2.3f, .2f, i < 3 ? -.9f : .6f).Cone(.2f, .17f, 2.4f, 8, Palette.Cream, Palette.Stone);
            builder.At(0, 2.6f, .5f).Roof(6, 1.6f, 3.9f, level == 4 ? Palette.Gold : Palette.Violet, Palette.Wall);
            if (level == 4)
                builder.At(0, 3.2f, .5f).Add(Parts.Tower(.6f, 2, Palette.Wall, Palette.Violet));
        }
        // The tables start at .1 and are .7 high, hence the goods at .8. In the hall their feet
        // are sunk into the floor, whose top is at .25, so the same heights serve stalls and hall.
        builder.At(-1.4f, .1f, -.2f).Box(2, .7f, .7f, Palette.Wood, 1, Palette.WoodLight)
            .At(1.4f, .1f, -.2f).Box(2, .7f, .7f, Palette.Wood, 1, Palette.WoodLight)
            .At(-1.9f, .8f, -.2f, 0, .9f).Add(Goods.Pieces.Sheaf).At(-1, .8f, -.2f).Add(Goods.Pieces.Loaf)
            .At(1, .8f, -.2f, 15).Add(Goods.Pieces.Ingot).At(1.9f, .8f, -.2f, 0, .8f).Add(Goods.Pieces.StoneBlock);
    }

    private static void BuildCart(SolidBuilder builder, int level)
    {
        // The first level is only a barrow and shares nothing with the wagon below, so it returns
        // early. The code after it can count on level 2 or more.
        if (level == 1)
        {
            builder.At(0, 0, .2f, 90, 1.3f).Add(Yard.Barrow).At(.15f, .6f, .2f).Add(Yard.Sack);
            return;
        }

        // Gives 2.6, 2.85 and 3.1 for levels 2 to 4. Boards, shafts, cover and flag are placed
        // from this length, so they grow with it.
        float length = 2.1f + level * .25f;
        // The pitch lays each wheel on its side with the top facing outwards, so its sign depends
        // on z. The centre is at .45, equal to the radius, so the wheels touch the ground. The hub
        // is .18 long against the wheel's .12 and therefore stands out.
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-.75f, -.72f), (.75f, -.72f), (-.75f, .72f), (.75f, .72f)])
            builder.At(x, .45f, z, pitch: z < 0 ? -90 : 90).Cone(.45f, .45f, .12f, 10, Palette.WoodDark, Palette.Wood).Cone(.12f, .1f, .18f, 6, Palette.Iron);
        builder.At(0, .55f, 0).Box(length, .14f, 1.25f, Palette.Wood).At(0, .68f, -.6f).Box(length, .5f, .08f, Palette.WoodLight)
            .At(0, .68f, .6f).Box(length, .5f, .08f, Palette.WoodLight)
            .At(0, 0, 0).Beam(new(-length / 2, .6f, -.3f), new(-length / 2 - 1, .3f, -.3f), .08f, .08f, Palette.WoodDark)
            .Beam(new(-length / 2, .6f, .3f), new(-length / 2 - 1, .3f, .3f), .08f, .08f, Palette.WoodDark);
        // Level 2 shows its load openly. The other branch serves level 3 and up, where a cover
        // turned by 90 degrees runs along the wagon.
        if (level == 2)
            builder.At(-.5f, .68f, 0).Add(Yard.Sack).At(.15f, .68f, .1f).Add(Yard.Crate).At(.8f, .68f, 0).Add(Yard.Sack);
        else
            builder.At(0, 1.1f, 0, 90).Arch(1.35f, 1.15f, length, level == 4 ? Palette.Violet : Palette.Cream)
                .Arch(1.42f, 1.2f, .2f, level == 4 ? Palette.Gold : Palette.Red);
        if (level == 4)
            builder.At(length / 2, 1.2f, 0).Add(Parts.Flag(Palette.Gold, 1.7f));
    }
}
