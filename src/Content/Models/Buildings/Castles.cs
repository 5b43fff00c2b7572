/*
 * Builds the castle's solid for a level. BuildingLook calls Build with a level from 1, which adds
 * either the hall of level 1 or the keep of levels 2 to 6 to the builder. The keep is a fixed
 * walled base to which higher levels add corner towers, a taller middle part, a rear tower and
 * golden roofs. The front, with gate and steps, faces negative Z.
 */
namespace Keepshore.Content.Models.Buildings;

/// <summary>The castle in the middle of the island: a wooden hall that becomes a keep with golden roofs.</summary>
public static class Castles
{
    public static readonly BuildingLook Castle = new("Castle", 10, 8, 6, Build);

    private static void Build(SolidBuilder builder, int level)
    {
        if (level == 1)
            BuildHall(builder);
        else
            BuildKeep(builder, level);
    }

    private static void BuildHall(SolidBuilder builder)
    {
        builder.At(0, 0, .6f).Box(8.2f, .5f, 5.8f, Palette.Rock, .97f, Palette.Stone)
            .At(0, .4f, .6f).Add(Parts.Walls(6.4f, 2.5f, 4, Palette.WoodLight, Palette.Bark))
            .At(0, 2.9f, .6f).Roof(7.7f, 2.4f, 5.3f, Palette.Blue, Palette.WoodLight, .2f, .4f)
            .At(0, .4f, -1.75f).Box(2.6f, 2.3f, .9f, Palette.Wall).At(0, 2.7f, -1.7f, 90).Roof(1.9f, 1.2f, 3.3f, Palette.Blue, Palette.Wall)
            .At(0, .4f, -2.24f).Add(Parts.Gate)
            .At(-2.35f, 1.4f, -1.43f).Add(Parts.FlowerWindow).At(2.35f, 1.4f, -1.43f).Add(Parts.FlowerWindow)
            .At(2.5f, 3.9f, 1.1f, 0, 1.2f).Add(Parts.Chimney).At(-2.9f, 4.8f, .6f).Add(Parts.Flag(Palette.Gold, 1.8f));
        // The steps get lower towards the front: .34 high at z -2.7, then .17 high at z -3.05.
        for (int i = 0; i < 2; i++)
            builder.At(0, 0, -2.7f - i * .35f).Box(2.6f, .34f - i * .17f, .5f, Palette.Stone);
        foreach (int side in SolidBuilder.Sides)
            builder.At(side * 3.1f, 0, -2.9f).Add(Parts.Palisade(3, 1)).At(side * 4.55f, 0, -.2f, 90).Add(Parts.Palisade(5.4f, 1))
                .At(side * 1.65f, 0, -2.9f).Add(Props.Yard.Lamp);
    }

    private static void BuildKeep(SolidBuilder builder, int level)
    {
        var roof = level == 6 ? Palette.Gold : Palette.Blue;
        // Levels 5 and 6 both have four towers and differ in their colours. The result must not
        // exceed the number of corners below.
        int towers = level switch { 2 => 0, 3 => 1, 4 => 2, _ => 4 };
        // The battlements, the middle part, its roof, the flag and the rear tower take their
        // heights from this. The gate, banners and corner towers have fixed heights and don't
        // follow a change.
        float wallHeight = 2.6f;
        builder.At(0, 0, .3f).Box(9.2f, .5f, 7, Palette.Rock, .97f, Palette.Stone)
            .At(0, .45f, .3f).Box(7.4f, wallHeight, 5.2f, Palette.Stone, .98f, Palette.StoneWarm)
            .At(0, wallHeight + .2f, .3f).Box(7.7f, .28f, 5.5f, Palette.Rock);
        for (int i = -4; i <= 4; i++)
            builder.At(i * .86f, wallHeight + .45f, -2.3f).Box(.48f, .45f, .3f, Palette.Stone)
                .At(i * .86f, wallHeight + .45f, 2.9f).Box(.48f, .45f, .3f, Palette.Stone);
        // These rows run only from z -1.7 to 2.3, because the front and back rows already fill the
        // corners.
        for (int i = -2; i <= 2; i++)
            builder.At(-3.65f, wallHeight + .45f, .3f + i).Box(.3f, .45f, .48f, Palette.Stone)
                .At(3.65f, wallHeight + .45f, .3f + i).Box(.3f, .45f, .48f, Palette.Stone);

        float keepHeight = level >= 4 ? 2.7f : 2;
        builder.At(0, wallHeight + .4f, .7f).Box(4, keepHeight, 3, Palette.StoneWarm, .97f)
            .At(0, wallHeight + .4f + keepHeight, .7f).Roof(4.9f, 2, 3.9f, roof, Palette.StoneWarm, .2f, .3f)
            .At(-1.1f, wallHeight + 1.1f, -.83f).Add(Parts.Window).At(1.1f, wallHeight + 1.1f, -.83f).Add(Parts.Window)
            .At(0, .45f, -2.38f).Add(Parts.Gate).At(0, 0, -2.9f).Box(2.6f, .3f, .8f, Palette.Stone)
            .At(-2.3f, 1.2f, -2.36f).Arch(.42f, .9f, .08f, Palette.Ink).At(2.3f, 1.2f, -2.36f).Arch(.42f, .9f, .08f, Palette.Ink);
        foreach (int side in SolidBuilder.Sides)
            builder
                .At(side * 1.5f, 2.9f, -2.48f).Board([new(-.3f, -1.2f), new(0, -1), new(.3f, -1.2f), new(.3f, 0), new(-.3f, 0)], .05f,
                    level == 6 ? Palette.Red : Palette.Blue);

        // The order decides which towers come first: the one at x 3.7 in front at level 3, its
        // neighbour in front at level 4, then both at the back.
        ReadOnlySpan<(float X, float Z)> corners = [(3.7f, -2.3f), (-3.7f, -2.3f), (-3.7f, 2.9f), (3.7f, 2.9f)];
        for (int i = 0; i < towers; i++)
            builder.At(corners[i].X, .2f, corners[i].Z).Add(Parts.Tower(1.05f, 4 + i % 2 * .5f, Palette.Stone, roof));
        // Top of the roof, which starts .4 above wallHeight + keepHeight and is 2 high: 7 at level
        // 2, 7.7 from level 4. The flag starts .1 lower, so that its foot is inside the roof.
        float ridge = wallHeight + 2.4f + keepHeight;
        builder.At(0, ridge - .1f, .7f).Add(Parts.Flag(level == 6 ? Palette.Red : Palette.Gold, 1.9f));
        if (level >= 5)
            builder.At(0, wallHeight + .4f, 2.2f).Add(Parts.Tower(1.2f, 4.8f, Palette.StoneWarm, roof));
    }
}
