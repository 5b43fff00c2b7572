/*
 * Builds the looks of the food buildings, whose fronts face negative Z. BuildingLook calls the
 * method or lambda of a look with a level from 1 when that level's solid is first needed, and the
 * method adds parts to the builder it gets. Where a look sets Pile, BuildingLook adds the pallet
 * afterwards, so the methods must leave that place free. Levels mostly add to or enlarge what the
 * lower ones have, while the farm changes to another building. Level 5 brings golden roofs where a
 * look has five levels.
 */
using Keepshore.Content.Models.Props;

namespace Keepshore.Content.Models.Buildings;

/// <summary>The buildings where food is grown, baked, carried, sold and served.</summary>
public static class Foods
{
    /// <summary>
    /// Must stay above Donkey, whose initialiser reads it: static fields are set in the order of
    /// the text, so further down the donkey would get the default colour.
    /// </summary>
    private static readonly Colour DonkeyGrey = 0x9A8F8A;

    /// <summary>
    /// Made once, when the class is initialised, and then added to the carter's solid as a part.
    /// </summary>
    private static readonly Solid Donkey = MakeDonkey();

    public static readonly BuildingLook Farm = new("BuildingFarm", 4, 4, 5, BuildFarm) { Pile = new(-1.15f, -1.4f) };

    public static readonly BuildingLook Bakery = new("BuildingBakery", 5, 4, 5, BuildBakery)
    {
        Pile = new(-1.65f, -1.4f), Machine = MachineParts.OfBakery, Outlet = new(1.3f, .7f, -1.5f),
    };

    /// <summary>
    /// Has a single level, so the lambda ignores the level it gets.
    /// </summary>
    public static readonly BuildingLook Counter = new("BuildingCounter", 5, 3, 1, static (builder, _) => builder
        .At(0, 0, -.3f).Box(4.6f, .75f, .8f, Palette.Wood, 1, Palette.WoodLight).At(0, .12f, -.72f).Box(4.4f, .5f, .05f, Palette.Teal)
            .At(0, 0, .5f).Add(Parts.Posts(4.6f, 1.2f, 1.9f, 2.2f)).At(0, 1.95f, .4f).Add(Parts.Awning(5, 1.7f, .5f, Palette.Teal, Palette.Cream)));

    public static readonly BuildingLook Cashier = new("BuildingCashier", 4, 3, 3, BuildCashier) { Pile = new(-1.15f, -.95f) };

    /// <summary>
    /// The short posts at z .5 carry the rail behind the donkey, and the 2 m posts at z 1.3 stand
    /// under the back of the tilted roof.
    /// </summary>
    public static readonly BuildingLook Carter = new("BuildingCarter", 3, 3, 1, static (builder, _) => builder
        .At(-1, 0, .5f).Box(.16f, 1.2f, .16f, Palette.Wood).At(1, 0, .5f).Box(.16f, 1.2f, .16f, Palette.Wood)
        .At(0, .95f, .5f).Box(2.3f, .1f, .1f, Palette.WoodLight)
        .At(0, 1.9f, .9f, pitch: -14).Box(2.7f, .12f, 1.3f, Palette.Gold).At(-1, 0, 1.3f).Box(.14f, 2, .14f, Palette.Wood)
        .At(1, 0, 1.3f).Box(.14f, 2, .14f, Palette.Wood)
        .At(.1f, 0, -.5f, 65).Add(Donkey).At(-1, 0, -.9f).Add(Yard.Sack).At(1.1f, 0, -.9f, 0, .7f).Add(Goods.Pieces.Sheaf));

    /// <summary>
    /// Sets no Pile, so no pallet is added, and the barrel and bench can stand in front.
    /// </summary>
    public static readonly BuildingLook Tavern = new("BuildingTavern", 6, 5, 5, BuildTavern);

    /// <summary>The hut beside a fish trap, which lies in the sea in front of it.</summary>
    public static readonly BuildingLook Weir = new("BuildingWeir", 3.6f, 3.4f, 5, BuildWeir)
    {
        Pile = new(-.95f, -1.1f), Machine = MachineParts.OfWeir, Outlet = MachineParts.Trap,
    };

    /// <summary>Builds a shed at level 1, a barn at levels 2 and 3, and a mill from level 4 on.</summary>
    private static void BuildFarm(SolidBuilder builder, int level)
    {
        if (level == 1)
        {
            builder.At(0, 0, .8f).Add(Parts.Walls(2.4f, 1.4f, 1.6f, Palette.WoodLight))
                .At(0, 1.75f, .7f, pitch: -12).Box(3, .14f, 2.3f, Palette.Gold).At(0, .2f, -.05f).Add(Parts.Door);
        }
        else if (level <= 3)
        {
            // Turned by 90 degrees, the roof's first measure, 3, covers the walls' depth of 2.3,
            // and its third, 3.3, their width of 2.6. The dark door is smaller than the cream
            // board and 4 cm further forward, so that a frame shows round it.
            builder.At(-.2f, 0, .6f).Add(Parts.Walls(2.6f, 2, 2.3f, Palette.Red, Palette.Cream))
                .At(-.2f, 2, .6f, 90).Roof(3, 1.5f, 3.3f, Palette.Gold, Palette.Red)
                .At(-.2f, .2f, -.6f).Box(1.2f, 1.4f, .08f, Palette.Cream).At(-.2f, .2f, -.64f).Box(1, 1.25f, .08f, Palette.WoodDark);
            if (level == 3)
                builder.At(1.45f, 0, 1).Cone(.55f, .55f, 2.9f, 9, Palette.Steel).At(1.45f, 2.9f, 1).Cone(.6f, .1f, .55f, 9, Palette.Red);
        }
        else
        {
            builder.At(0, 0, .7f).Cone(1.35f, .95f, 3.2f, 8, Palette.Wall)
                .At(0, 0, .7f).Cone(1.5f, 1.42f, .4f, 8, Palette.Rock, Palette.Stone)
                .At(0, 3.2f, .7f).Cone(1.15f, .1f, 1.1f, 8, level == 5 ? Palette.Gold : Palette.Red)
                .At(0, .3f, -.55f).Add(Parts.Door).At(0, 2, -.35f).Add(Parts.Window);
            // Turns of 45, 135, 225 and 315 degrees make a cross of four sails round the axis at
            // height 3. The cloth starts at .05, the edge of the .1 wide spar, so it lies along
            // one side of it only. The spars are 1.9 long, so their ends stay about 1.66 above the
            // ground.
            for (int i = 0; i < 4; i++)
                builder.At(0, 3, -.5f, roll: 45 + i * 90).Box(.1f, 1.9f, .08f, Palette.Wood)
                    .At(0, 3, -.48f, roll: 45 + i * 90).Board([new(.05f, .45f), new(.55f, .45f), new(.55f, 1.85f), new(.05f, 1.85f)], .04f, Palette.Cream);
            // Covers the point where the four spars meet.
            builder.At(0, 2.9f, -.6f).Box(.22f, .22f, .22f, Palette.Iron);
            if (level == 5)
                builder.At(1.4f, 0, 1.2f).Add(Parts.Walls(1, 1.3f, 1.3f, Palette.Red, Palette.Cream))
                    .At(1.4f, 1.3f, 1.2f, 90).Roof(1.8f, .6f, 1.4f, Palette.Gold, Palette.Red);
        }
        // Stands at every level, on the other side from the pallet at x -1.15.
        builder.At(1.4f, 0, -1.2f).Add(Goods.Pieces.Sheaf).At(1.65f, 0, -.8f, 40).Add(Goods.Pieces.Sheaf);
    }

    /// <summary>Builds an oven, from level 2 on with a house beside it, and from level 4 on with two big chimneys.</summary>
    private static void BuildBakery(SolidBuilder builder, int level)
    {
        // The oven moves aside from level 2 on to make room for the house, whose wall ends at x
        // -.5 + 2.9 / 2 = .95. The Outlet of the look has the same x of 1.3, so change both
        // together.
        float x = level == 1 ? .2f : 1.3f;
        if (level == 1)
            builder.At(.2f, 0, .9f).Add(Parts.Posts(3.2f, 2, 2.2f, 2.7f)).At(.2f, 2.25f, .9f).Add(Parts.Awning(3.6f, 2.3f, .5f, Palette.Orange, Palette.Cream));
        else
        {
            // The roof and the second chimney follow this height, so they stay on the walls when
            // the upper storey comes at level 3.
            float height = level >= 3 ? 3.2f : 1.9f;
            builder.At(-.5f, 0, .7f).Add(Parts.Walls(2.9f, height, 2.1f, Palette.Wall))
                .At(-.5f, height, .7f).Roof(3.6f, 1.2f, 2.9f, level == 5 ? Palette.Gold : Palette.Orange, Palette.Wall)
                .At(-.9f, .2f, -.4f).Add(Parts.Door).At(.3f, .75f, -.4f).Add(Parts.FlowerWindow);
            // These windows reach above the 1.9 high walls of level 2, so they need the same
            // condition as the taller walls.
            if (level >= 3)
                builder.At(-1.1f, 2.1f, -.4f).Add(Parts.FlowerWindow).At(.1f, 2.1f, -.4f).Add(Parts.FlowerWindow);
            // Starts .4 below the top of the walls, so that its foot is hidden in the house.
            if (level >= 4)
                builder.At(-1.6f, height - .4f, 1.1f).Add(Parts.BigChimney);
        }
        // The glowing arch is smaller than the stone one and lies further forward, so the stone
        // remains visible as its frame.
        builder.At(x, -.1f, .2f).Ball(.95f, .75f, 12, Palette.StoneWarm).At(x, .1f, -.75f).Arch(.8f, .75f, .3f, Palette.RockDark)
            .At(x, .12f, -.86f).Arch(.56f, .55f, .14f, Palette.Ember)
            .At(x, .9f, .6f).Add(level >= 4 ? Parts.BigChimney : Parts.Chimney);
        builder.At(.2f, 0, -1.4f).Box(1.2f, .55f, .5f, Palette.Wood, 1, Palette.WoodLight).At(-.1f, .56f, -1.4f).Add(Goods.Pieces.Loaf)
            .At(.45f, .56f, -1.4f, 40).Add(Goods.Pieces.Loaf);
    }

    /// <summary>Builds a desk that becomes a kiosk.</summary>
    private static void BuildCashier(SolidBuilder builder, int level)
    {
        // Comes before the return of level 1, because the desk with the gift and the coin stays at
        // every level.
        builder.At(.6f, 0, -.5f).Box(1.9f, .8f, .6f, Palette.Wood, 1, Palette.WoodLight).At(.2f, .8f, -.5f, 0, .5f).Add(Chests.Gift)
            .At(1.1f, .8f, -.5f, 0, .7f).Add(Goods.Pieces.Coin);
        if (level == 1)
        {
            // The shade reaches from 2 to 2.5, so it hides the top of the 2.4 high pole.
            builder.At(1.5f, 0, .6f).Box(.1f, 2.4f, .1f, Palette.WoodDark).At(1.5f, 2, .6f).Cone(1.2f, .05f, .5f, 8, Palette.Gold);
            return;
        }
        float height = level == 3 ? 2.6f : 2;
        // The roof's middle lies further forward than that of the walls: it reaches z .4 - 1.2 =
        // -.8, the front edge of the desk, and so covers it.
        builder.At(.5f, 0, .55f).Add(Parts.Walls(2.3f, height, 1.3f, Palette.Wall))
            .At(.5f, height, .4f).Roof(2.9f, .9f, 2.4f, level == 3 ? Palette.Gold : Palette.Green, Palette.Wall)
            .At(.5f, .9f, -.12f).Box(1.7f, .8f, .06f, Palette.Ink);
        if (level == 3)
            builder.At(-.9f, 0, .7f).Add(Parts.Tower(.5f, 2.6f, Palette.Stone, Palette.Green));
    }

    /// <summary>Builds a shelter, from level 2 on a hut, and a smokehouse beside it from level 4 on.</summary>
    private static void BuildWeir(SolidBuilder builder, int level)
    {
        var roof = level == 5 ? Palette.Gold : Palette.Teal;
        if (level == 1)
        {
            builder.At(-.2f, 0, .6f).Add(Parts.Posts(2.4f, 1.5f, 1.6f, 2.1f))
                .At(-.2f, 1.85f, .6f, pitch: -18).Box(2.9f, .14f, 2.2f, roof).At(-.6f, 0, .7f, 20).Add(Yard.Barrel);
        }
        else
        {
            // The roof starts at this height, so walls and roof rise together at level 3.
            float height = level >= 3 ? 2 : 1.6f;
            builder.At(-.3f, 0, .6f).Add(Parts.Walls(2.5f, height, 1.9f, Palette.WoodLight, Palette.WoodDark))
                .At(-.3f, height, .6f).Roof(3.1f, 1.1f, 2.6f, roof, Palette.WoodLight)
                .At(-.8f, .2f, -.4f).Add(Parts.Door).At(.35f, .75f, -.4f).Add(level >= 3 ? Parts.FlowerWindow : Parts.Window);
            // The chimney starts 5 cm inside the 1.5 high smokehouse, which leaves no gap between
            // them.
            if (level >= 4)
                builder.At(1.3f, 0, .9f).Box(.9f, 1.5f, .9f, Palette.RockDark, .9f).At(1.3f, 1.45f, .9f).Add(Parts.Chimney);
        }
        // Fish dry on a rack.
        builder.At(.45f, 0, -1.15f).Box(.1f, 1.25f, .1f, Palette.Wood).At(1.65f, 0, -1.15f).Box(.1f, 1.25f, .1f, Palette.Wood)
            .At(1.05f, 1.18f, -1.15f).Box(1.4f, .07f, .07f, Palette.WoodDark);
        // The fish are at x .72, 1.05 and 1.38, evenly round the middle of the rack and between
        // its posts at .45 and 1.65.
        for (int i = 0; i < 3; i++)
            builder.At(.72f + i * .33f, .78f, -1.15f, 90, roll: 90).Add(Nature.SeaAnimals.Fish);
    }

    private static void BuildTavern(SolidBuilder builder, int level)
    {
        // The upper storey starts at 1.7, inside the 1.8 high lower one, so no gap shows. Its
        // front is at z .8 - 1.5 = -.7 and the lower one's at -.45, which is why the upper windows
        // lie .25 further forward.
        builder.At(0, 0, .9f).Add(Parts.Walls(4.4f, 1.8f, 2.7f, Palette.StoneWarm)).At(0, 1.7f, .8f).Add(Parts.Walls(4.8f, 1.5f, 3, Palette.Wall))
            .At(0, 3.2f, .8f).Roof(5.6f, 1.7f, 3.9f, level == 5 ? Palette.Gold : Palette.Green, Palette.Wall).At(-1.5f, 3.9f, 1.3f, 0, 1.2f).Add(Parts.Chimney)
            .At(0, .2f, -.5f).Add(Parts.Door).At(-1.4f, .8f, -.5f).Add(Parts.Window).At(1.4f, .8f, -.5f).Add(Parts.Window)
            .At(-1.5f, 2.2f, -.75f).Add(Parts.FlowerWindow).At(0, 2.2f, -.75f).Add(Parts.FlowerWindow).At(1.5f, 2.2f, -.75f).Add(Parts.FlowerWindow)
            .At(2.2f, 0, -1.6f).Box(.12f, 2.2f, .12f, Palette.WoodDark).At(1.8f, 2.1f, -1.6f).Box(.9f, .08f, .08f, Palette.WoodDark)
            // Adds a golden mug with foam, the emblem of the tavern.
            .At(1.7f, 1.35f, -1.6f).Cone(.24f, .22f, .5f, 8, Palette.Gold).At(1.7f, 1.85f, -1.6f).Cone(.26f, .2f, .14f, 8, Palette.Cream)
            .At(-2.4f, 0, -1.2f).Add(Yard.Barrel).At(-1.5f, 0, -1.6f).Add(Yard.Bench);
        // Gives 6 lanterns at level 2 and two more with each level, up to 12 at level 5.
        if (level >= 2)
            AddLanterns(builder, -1.2f, 2 + level * 2);
        if (level >= 3)
            builder.At(2.5f, 0, 1).Add(Parts.Walls(.9f, 1.6f, 2, Palette.StoneWarm))
                .At(2.5f, 1.6f, 1, 90).Roof(2.6f, .6f, 1.3f, Palette.LeafDark, Palette.Wall);
        if (level >= 4)
            builder.At(-2.2f, 0, 1.8f).Add(Parts.Tower(.75f, 4.6f, Palette.StoneWarm, level == 5 ? Palette.Gold : Palette.LeafDark));
    }

    /// <summary>
    /// Hangs lanterns on a line between two poles. The count must be at least 2, because the
    /// spacing divides by count - 1.
    /// </summary>
    private static void AddLanterns(SolidBuilder builder, float z, int count)
    {
        builder.At(0, 1.85f, z).Box(5.2f, .04f, .04f, Palette.WoodDark).At(-2.6f, 0, z).Box(.1f, 1.9f, .1f, Palette.WoodDark)
            .At(2.6f, 0, z).Box(.1f, 1.9f, .1f, Palette.WoodDark);
        // Spreads the lanterns from x -2.3 to 2.3, inside the poles at 2.6: six of them are 4.6 /
        // 5 = .92 apart. Multiplying by 4.6 first keeps the division in floating point.
        for (int i = 0; i < count; i++)
            builder.At(-2.3f + i * 4.6f / (count - 1), 1.5f, z).Ball(.15f, 1.1f, i, i % 2 == 0 ? Palette.Lamplight : Palette.Ember);
    }

    /// <summary>
    /// Builds the donkey with its feet at height 0 and its head towards positive Z, so whoever adds
    /// it turns it to face the right way.
    /// </summary>
    private static Solid MakeDonkey()
    {
        var builder = new SolidBuilder().At(0, .55f, 0).Block(.5f, .5f, 1.1f, .1f, DonkeyGrey)
            .At(0, 0, 0).Beam(new(0, .9f, .45f), new(0, 1.3f, .75f), .24f, .3f, DonkeyGrey)
            .At(0, 1.15f, .85f, pitch: 20).Block(.28f, .3f, .55f, .06f, DonkeyGrey)
            .At(0, 1.1f, 1.1f, pitch: 20).Box(.24f, .22f, .16f, Palette.Cream)
            .At(0, .9f, -.56f, pitch: 200).Cone(.05f, .08f, .5f, 4, Palette.Ink)
            .At(-.33f, .6f, 0).Cone(.2f, .24f, .4f, 7, Palette.WoodLight, Palette.WoodDark)
            .At(.33f, .6f, 0).Cone(.2f, .24f, .4f, 7, Palette.WoodLight, Palette.WoodDark)
            .At(0, 1.04f, 0).Box(.6f, .05f, .5f, Palette.Red);
        // The legs reach 5 cm into the body, which starts at .55. The roll of the ears changes its
        // sign with the side, or both would lean the same way.
        foreach (int side in SolidBuilder.Sides)
            builder.At(side * .15f, 0, .4f).Box(.14f, .6f, .14f, DonkeyGrey).At(side * .15f, 0, -.4f).Box(.14f, .6f, .14f, DonkeyGrey)
                .At(side * .1f, 1.38f, .72f, roll: side * -12).Cone(.07f, .02f, .38f, 5, DonkeyGrey);
        return builder.Build("Donkey");
    }
}
