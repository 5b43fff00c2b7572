/*
 * Describes the houses, the clerk's booth and the level banner as BuildingLook values, each
 * holding a callback that draws the model for a given level. Both houses go through BuildHouse and
 * differ in name and roof colours, while the booth ignores the level. BuildHouse first fixes its
 * measurements, then the height at which the roof sits, and places every later addition relative
 * to those values. In the builder chains, At sets the place for the shapes that follow it.
 */
using Keepshore.Content.Models.Props;

namespace Keepshore.Content.Models.Buildings;

/// <summary>The houses of townspeople, the clerk's booth, and the banner that shows the player's level.</summary>
public static class Homes
{
    /// <summary>Middle and size of what people walk round at a house.</summary>
    private static readonly (Vector2 Centre, Vector2 Size) HouseWalls = (new(-.15f, .3f), new(3.9f, 3.3f));

    /// <summary>
    /// HouseWalls has to stay declared above this field: static initialisers run in textual order,
    /// and a later declaration would leave the barrier at zero here. The same barrier serves all
    /// levels, spanning x from -2.1 to 1.8 and z from -1.35 to 1.95.
    /// </summary>
    public static readonly BuildingLook House = new("BuildingHouse1", 4, 4, 6,
        static (builder, level) => BuildHouse(builder, level, Palette.Red, Palette.RedDark)) { Barrier = HouseWalls };

    public static readonly BuildingLook BlueHouse = new("BuildingHouse2", 4, 4, 6,
        static (builder, level) => BuildHouse(builder, level, Palette.Blue, Palette.BlueDark)) { Barrier = HouseWalls };

    /// <summary>
    /// The walls' front face lies at z = -.45. The dark opening and the counter straddle it, and
    /// the coin and the slip sit at height 1, where the counter ends (.2 + .8).
    /// </summary>
    public static readonly BuildingLook Clerk = new("BuildingClerk", 4, 4, 1, (builder, _) => builder
        .At(0, 0, .5f).Add(Parts.Walls(2.6f, 1.9f, 1.9f, Palette.Wall)).At(0, 1.9f, .5f).Roof(3.3f, .9f, 2.7f, Palette.Green, Palette.Wall)
        .At(0, .2f, -.5f).Box(2.1f, .8f, .3f, Palette.Wood, 1, Palette.WoodLight).At(0, 1, -.48f).Box(2, .75f, .1f, Palette.Ink)
        .At(0, 1.95f, -1.05f).Add(Parts.Awning(2.5f, .9f, .3f, Palette.Green, Palette.Cream))
        .At(-.6f, 1, -.56f, 0, .7f).Add(Goods.Pieces.Coin).At(.55f, 1, -.5f).Box(.4f, .08f, .24f, Palette.Cream)
        .At(1.6f, 0, -.6f, 15).Add(Yard.Barrel).At(-1.55f, 0, -.5f, 20).Add(Yard.Crate)) { Barrier = (new(0, .4f), new(4, 3.2f)) };

    /// <summary>A flag on a pole that grows with the player's level.</summary>
    public static readonly BuildingLook Banner = new("CharacterLevel", 1, 1, 25, (builder, level) =>
    {
        // Level 1 gives 2.67 and level 25 gives 4.35. The pole starts at .4, so its top, and the
        // ball on it, are at height + .4.
        float height = 2.6f + level * .07f;
        // The bounds are exclusive: level 4 is still blue, 5 is green, 10 red, 15 violet, and 20
        // upwards gold.
        var cloth = level < 5 ? Palette.Blue : level < 10 ? Palette.Green : level < 15 ? Palette.Red : level < 20 ? Palette.Violet : Palette.Gold;
        builder.At(0, 0, 0).Cone(.62f, .5f, .3f, 8, Palette.Rock, Palette.Stone).At(0, .3f, 0).Cone(.4f, .32f, .16f, 8, Palette.Stone, Palette.StoneWarm)
            .At(0, .4f, 0).Cone(.08f, .06f, height, 6, Palette.WoodDark).At(0, height + .4f, 0).Ball(.13f, 1, 6, Palette.Gold)
            .At(0, height + .2f, -.08f).Beam(new(-.5f, 0, 0), new(.5f, 0, 0), .07f, .07f, Palette.Wood)
            .At(0, height + .18f, -.1f).Board([new(-.42f, -1.3f), new(0, -1.05f), new(.42f, -1.3f), new(.42f, 0), new(-.42f, 0)], .05f, cloth)
            .At(0, height - .62f, -.14f, 0, .9f).Add(Goods.Pieces.Star);
    });

    /// <summary>Builds a hut. Further levels add a second floor, a wing with a dormer, a balcony, a turret and a golden roof, one after the other.</summary>
    private static void BuildHouse(SolidBuilder builder, int level, Colour roof, Colour sideRoof)
    {
        // The front is derived from the depth, so the middle stays at z = .5 while the face moves
        // from -.65 at level 1 to -.75 later. Doors, windows and the balcony follow it.
        float width = level == 1 ? 2.7f : 3, depth = level == 1 ? 2.3f : 2.5f, floorHeight = 1.7f, z = .5f, front = z - depth / 2;
        builder.At(0, 0, z).Add(Parts.Walls(width, floorHeight, depth, Palette.Wall));
        // From level 2 the door moves left to make room for the single ground-floor window at x =
        // .75.
        builder.At(level > 1 ? -.6f : 0, .2f, front - .05f).Add(Parts.Door);
        float top = floorHeight;
        if (level >= 2)
        {
            // Has to equal the top of the upper walls, which start at 1.5 and are 1.65 high: 3.15.
            // Otherwise the roof floats or sinks.
            top = floorHeight + 1.45f;
            builder.At(0, floorHeight - .2f, z).Add(Parts.Walls(width + .1f, 1.65f, depth + .1f, 0xFFF3DC))
                .At(0, floorHeight + .02f, z).Box(width + .3f, .12f, depth + .3f, Palette.Wood)
                .At(-.85f, floorHeight + .45f, front - .1f).Add(Parts.FlowerWindow).At(.85f, floorHeight + .45f, front - .1f).Add(Parts.FlowerWindow)
                .At(.75f, .7f, front - .05f).Add(Parts.Window);
        }
        else
        {
            builder.At(-.9f, .75f, front - .05f).Add(Parts.Window).At(.9f, .75f, front - .05f).Add(Parts.Window);
        }
        builder.At(0, top, z).Roof(width + .75f, level == 1 ? 1.2f : 1.35f, depth + .7f, level == 6 ? Palette.Gold : roof, Palette.Wall)
            .At(width * .28f, top + .4f, z + .35f).Add(Parts.Chimney);
        if (level >= 3)
        {
            // It stands on the left, since the price of the next level lies on the right.
            builder.At(-width / 2 - .2f, 0, z + .25f).Add(Parts.Walls(.9f, 1.3f, 1.5f, Palette.StoneWarm))
                .At(-width / 2 - .25f, 1.3f, z + .25f, 90).Roof(1.9f, .55f, 1.35f, sideRoof, Palette.Wall, .12f)
                .At(-.75f, top + .35f, front - .05f).Add(Parts.Dormer(sideRoof, Palette.Wall));
        }
        if (level >= 4)
        {
            // The deck's underside is at 1.8, just where the two supports below end (.1 + 1.7).
            builder.At(0, floorHeight + .1f, front - .45f).Box(width, .12f, .8f, Palette.WoodLight);
            // Seven bars, spaced 3 / 6.4 = .47 apart, reach x = ±1.41 and so stay within the
            // deck's half width of 1.5.
            for (int i = -3; i <= 3; i++)
                builder.At(i * width / 6.4f, floorHeight + .2f, front - .8f).Box(.08f, .42f, .08f, Palette.Cream);
            builder.At(0, floorHeight + .6f, front - .8f).Box(width, .08f, .12f, Palette.Cream)
                .At(-width / 2 + .1f, .1f, front - .78f).Box(.14f, floorHeight, .14f, Palette.Wood)
                .At(width / 2 - .1f, .1f, front - .78f).Box(.14f, floorHeight, .14f, Palette.Wood);
        }
        if (level >= 5)
            builder.At(width / 2 - .2f, 0, z + depth / 2 - .2f).Add(Parts.Tower(.6f, 4.1f, Palette.StoneWarm, level == 6 ? Palette.Gold : sideRoof));
        // The main roof is gold by now, so the flag carries the house's own colour.
        if (level >= 6)
            builder.At(.2f, top + 1.3f, z).Add(Parts.Flag(roof, 1.3f));
        builder.At(-width / 2 - .3f, 0, front - .1f).Add(Nature.Plants.Poppies)
            .At(width / 2 - .25f, 0, front - .4f, 30).Add(level > 1 ? Yard.Barrel : Nature.Plants.Daisies);
    }
}
