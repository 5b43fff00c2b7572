using Keepshore.Content.Models.Props;

namespace Keepshore.Content.Models.Buildings;

/// <summary>The buildings of raiders, in the stones and colours of their island. Fronts face −z.</summary>
public static class RaiderHomes
{
    private static readonly Solid Horns = new SolidBuilder()
        .At(0, 0, 0).Beam(new(-.15f, 0, 0), new(-.6f, .65f, 0), .08f, .08f, Palette.Cream)
        .Beam(new(.15f, 0, 0), new(.6f, .65f, 0), .08f, .08f, Palette.Cream).Build("Horns");

    public static readonly Solid Crates = new SolidBuilder()
        .At(-.42f, 0, .1f, 8, 1.25f).Add(Yard.Crate).At(.48f, 0, -.05f, -14, 1.1f).Add(Yard.Crate).At(-.3f, .75f, .1f, 24).Add(Yard.Crate)
        .At(.5f, .62f, 0).Add(Yard.Sack)
        .Build("CrateGoods");

    /// <summary>Makes a round hut with a pointed roof.</summary>
    public static Solid Hut(Colour wall, Colour roof) => new SolidBuilder()
        .At(0, 0, 0).Cone(1.75f, 1.65f, .25f, 9, Dark(wall)).At(0, .2f, 0).Cone(1.5f, 1.35f, 1.3f, 9, wall)
        .At(0, 1.4f, 0, 20).Cone(2.1f, 1.3f, .75f, 9, Dark(roof)).At(0, 2.05f, 0, 8).Cone(1.5f, .12f, 1.35f, 9, roof)
        .At(0, 0, -1.4f).Arch(.9f, 1.2f, .16f, Palette.Ink)
        .At(0, 3.2f, 0).Add(Horns).At(1.15f, 0, -1.5f, 20).Add(Yard.Barrel)
        .BuildShaded("RaiderHut");

    /// <summary>Makes a house with four walls and a gabled roof.</summary>
    public static Solid House(Colour wall, Colour beam, Colour roof) => new SolidBuilder()
        .At(0, 0, 0).Add(Parts.Walls(3, 1.7f, 2.6f, wall, beam)).At(0, 1.7f, 0).Roof(3.8f, 1.5f, 3.5f, roof, wall).At(0, .2f, -1.35f).Add(Parts.Door)
        .At(-1, .85f, -1.33f).Add(Parts.Window).At(.9f, 2.3f, .5f, 0, .9f).Add(Parts.Chimney).At(1.5f, 0, -1.7f, 20, .9f).Add(Yard.Crate)
        .BuildShaded("RaiderHouse");

    /// <summary>Makes a tent of hides on poles.</summary>
    public static Solid Tent(Colour hide, Colour top) => new SolidBuilder()
        .At(0, 0, 0, 11).Cone(1.95f, 1.05f, 1.5f, 8, hide).At(0, 1.45f, 0, 11).Cone(1.12f, .14f, 1.35f, 8, top)
        .At(0, 0, -1.62f, pitch: 20).Arch(.95f, 1.35f, .14f, Palette.Ink)
        .At(0, 2.5f, 0).Beam(new(0, 0, 0), new(.45f, .7f, .1f), .07f, .07f, Palette.Bark).Beam(new(0, 0, 0), new(-.4f, .75f, -.1f), .07f, .07f, Palette.Bark)
        .At(1.6f, 0, -1.3f, 30, .7f).Add(Yard.LogPile)
        .BuildShaded("RaiderTent");

    /// <summary>Makes barracks: longer than a house, with a rack of clubs in front.</summary>
    public static Solid Barracks(Colour wall, Colour roof)
    {
        var builder = new SolidBuilder().At(0, 0, 0).Add(Parts.Walls(4.4f, 1.9f, 2.8f, wall, Dark(wall)))
            .At(0, 1.9f, 0).Roof(5.3f, 1.5f, 3.8f, roof, wall).At(0, 0, -1.45f).Arch(1.6f, 1.75f, .18f, Palette.Ink)
            .At(0, 3.5f, 0).Add(Horns).At(-1.9f, 0, -1.7f).Add(Parts.Flag(Palette.RedDark, 2.3f))
            .At(1.6f, .75f, -1.75f).Box(1.2f, .08f, .08f, Palette.WoodDark);
        for (int i = 0; i < 3; i++)
            builder.At(1.2f + i * .4f, .2f, -1.85f, pitch: 10).Cone(.05f, .12f, 1, 6, Palette.Cream);
        return builder.BuildShaded("RaiderBarracks");
    }

    /// <summary>Makes a tower that is open at the top, where a guard stands.</summary>
    public static Solid Watchtower(Colour wall) => new SolidBuilder()
        .At(0, 0, 0).Add(Parts.Tower(1.05f, 2.5f, wall, null)).At(.9f, 2.9f, .5f).Add(Parts.Flag(Palette.RedDark, 1.3f))
        .BuildShaded("RaiderTower");

    /// <summary>Makes a paved court with a wall on each side, and the gatehouse at its back.</summary>
    public static CourtLook Court(Colour wall, Colour paving)
    {
        var court = new SolidBuilder().At(0, .01f, -1.3f).Box(9.4f, .05f, 5.8f, Dark(paving), .98f, paving);
        var gatehouse = new SolidBuilder()
            .At(0, 0, 0).Box(3.6f, 3.1f, 1.5f, wall, .97f, Dark(wall)).At(0, 3.1f, 0).Box(4, .35f, 1.9f, Dark(wall))
            .At(0, 3.45f, -.75f).Add(MakeBattlements(4, .34f)).At(0, 3.45f, .75f).Add(MakeBattlements(4, .34f))
            .At(0, 0, -.8f).Arch(2.1f, 2.4f, .16f, Dark(wall)).At(0, 0, -.86f).Arch(1.7f, 2.15f, .16f, Palette.Ink);
        foreach (int side in SolidBuilder.Sides)
        {
            gatehouse.At(side * 1.83f, 3.45f, 0, 90).Add(MakeBattlements(1.5f, .34f)).At(side * 3.3f, 0, .1f).Add(MakeWall(3, 1.7f));
            // Ends before the front of the court, so that the way to both sides is open there.
            court.At(side * 4.7f, 0, .6f, 90).Add(MakeWall(2, 1.4f));
            // Adds worn slabs, except below the mark.
            for (int i = 0; i < 6; i++)
                court.At(side * (2.75f + i % 2 * 1.1f), .055f, -3.6f + i * 3 % 5 * .95f, i * 7 % 9 - 4)
                    .Box(.95f, .015f, .75f, Colour.Mix(paving, i % 3 == 0 ? Colour.White : Palette.Ink, .09f));
        }
        var bare = gatehouse.BuildShaded("Gatehouse");
        var decked = new SolidBuilder().At(0, 0, 0).Add(bare).At(0, 3.4f, 0).Add(Parts.Flag(Palette.RedDark, 2.6f))
            .At(0, 2.75f, -.82f).Add(MakeBanners(Palette.RedDark)).Build("Decked gatehouse");
        return new(court.BuildShaded("RaiderCourt"), decked, bare);

        Solid MakeWall(float length, float height)
            => new SolidBuilder().At(0, 0, 0).Box(length, height, .5f, wall, .98f, Dark(wall))
                .At(0, height, 0).Add(MakeBattlements(length, .46f)).Build("Wall");

        Solid MakeBattlements(float length, float depth)
        {
            var stones = new SolidBuilder();
            for (float x = -length / 2 + .3f; x < length / 2; x += .75f)
                stones.At(x, 0, 0).Box(.4f, .3f, depth, wall);
            return stones.Build("Battlements");
        }
    }

    public static Colour Dark(Colour colour) => Colour.Mix(colour, Palette.Ink, .22f);

    /// <summary>Makes the two banners beside a gate. They hang from their origin.</summary>
    private static Solid MakeBanners(Colour cloth)
    {
        var builder = new SolidBuilder();
        foreach (int side in SolidBuilder.Sides)
            builder.At(side * 1.4f, 0, 0).Board([new(-.28f, -1.25f), new(0, -1.02f), new(.28f, -1.25f), new(.28f, 0), new(-.28f, 0)], .06f, cloth);
        return builder.Build("Banners");
    }
}

/// <summary>The court before a keep.</summary>
/// <param name="Gatehouse">The gatehouse with the raiders' flag and banners, and walls on both sides. Its origin is the middle of the gate.</param>
/// <param name="BareGatehouse">The same without flag and banners.</param>
public sealed record CourtLook(Solid Court, Solid Gatehouse, Solid BareGatehouse);
