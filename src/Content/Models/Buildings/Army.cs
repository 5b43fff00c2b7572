using Keepshore.Content.Models.Props;
using Keepshore.Engine.Solids;
using Keepshore.Engine.Triggers;

namespace Keepshore.Content.Models.Buildings;

/// <summary>Where soldiers live, arm and go on board.</summary>
public static class Army
{
    /// <summary>The pier's deck begins where the grass ends and reaches out over the water.</summary>
    private const float First = -3.1f, Platform = -11.4f;

    public static readonly BuildingLook Spears = new("BuildingSquad1", 6, 4, 12, (builder, level) => BuildBarracks(builder, level, Palette.Blue, Palette.BlueDark));

    public static readonly BuildingLook Pier = new("BuildingPier", 6, 3, 1, (builder, _) => BuildPier(builder))
    {
        IsPassage = true,
        Barrier = (new(0, -10.6f), new(7, 9)),
        Plot = BeginPier,
        Decks = [Shape.Box(new(2.7f, .2f, First - Platform), new(0, .02f, (First + Platform) / 2)), Shape.Box(new(5.3f, .2f, 4), new(0, .02f, Platform - 2))],
    };

    public static readonly BuildingLook WeaponRack = new("BuildingWeaponRack", 3, 3, 1, (builder, _) =>
    {
        builder.At(-1.1f, 0, .2f).Box(.16f, 1.6f, .16f, Palette.Wood).At(1.1f, 0, .2f).Box(.16f, 1.6f, .16f, Palette.Wood)
            .At(0, .35f, .2f).Box(2.3f, .12f, .3f, Palette.WoodLight).At(0, 1.15f, .2f).Box(2.3f, .12f, .14f, Palette.WoodLight)
            .At(0, 1.6f, .2f).Roof(2.8f, .4f, 1, Palette.Red, Palette.Wood, .1f);
        for (int i = 0; i < 4; i++)
            builder.At(-.75f + i * .5f, .6f, .02f, 90, pitch: 6).Add(Tools.Swords[i]);
        builder.At(1.1f, 0, -.8f).Add(Yard.Barrel);
    });

    private static void BuildBarracks(SolidBuilder builder, int level, Colour cloth, Colour dark)
    {
        // A rank of four levels shares its camp; each level adds to it.
        int rank = (level - 1) / 4, step = (level - 1) % 4;
        if (rank < 2)
        {
            int tents = rank == 1 ? 2 : Math.Min(2, 1 + step);
            for (int i = 0; i < tents; i++)
                builder.At(i == 0 ? -1.35f : 1.35f, 0, .5f, i == 0 ? 6 : -6).Add(Parts.Tent(cloth, Palette.Cream, rank == 1 ? 1.15f : 1.05f));
        }
        else
        {
            builder.At(0, 0, .7f).Add(Parts.Walls(5, 2.2f, 2.2f, Palette.Stone, Palette.WoodDark)).At(0, 2.2f, .7f).Roof(5.7f, 1.4f, 3, cloth, Palette.Stone)
                .At(0, .2f, -.43f).Add(Parts.Door).At(-1.5f, .9f, -.43f).Add(Parts.Window).At(1.5f, .9f, -.43f).Add(Parts.Window);
            if (step >= 2)
                builder.At(2.4f, 0, .9f).Add(Parts.Tower(.75f, 3.2f, Palette.Stone, dark));
        }
        if (rank >= 1)
            builder.At(0, 0, 1.85f).Add(Parts.Palisade(5.8f, 1.5f)).At(-2.85f, 0, .3f, 90).Add(Parts.Palisade(3, 1.5f))
                .At(2.85f, 0, .3f, 90).Add(Parts.Palisade(3, 1.5f));
        if (step >= 1)
            builder.At(-2.3f, 0, -1.3f).Add(Parts.Flag(cloth, 2.1f));
        if (step >= 2)
            builder.At(2.2f, 0, -1.35f).Add(Yard.Barrel).At(1.7f, 0, -1.5f, 20, .8f).Add(Yard.Crate);
        if (step >= 3)
            builder.At(2.3f, 0, -.9f).Add(Parts.Flag(Palette.Gold, 2.5f));

        // Spears lean against their stand.
        builder.At(0, 0, -1.15f).Box(.1f, .9f, .1f, Palette.Wood).At(0, .8f, -1.15f).Box(1.3f, .09f, .09f, Palette.Wood);
        for (int i = 0; i < 4; i++)
            builder.At(-.5f + i * .33f, 0, -1.4f, pitch: 12).Cone(.035f, .035f, 1.7f, 5, Palette.WoodLight)
                .At(-.5f + i * .33f, 1.66f, -1.05f, pitch: 12).Cone(.08f, 0, .32f, 4, Palette.Steel);
    }

    private static void BuildPier(SolidBuilder builder)
    {
        for (int i = 0; i < 19; i++)
            builder.At((i * 7 % 3 - 1) * .05f, .02f, First - i * .44f).Box(2.7f, .1f, .38f, i % 3 == 0 ? Palette.Wood : Palette.WoodLight);
        for (int i = 0; i < 8; i++)
            builder.At((i - 3.5f) * .66f, .02f, Platform - 2).Box(.6f, .1f, 4, i % 3 == 0 ? Palette.Wood : Palette.WoodLight);
        AddPiles(builder);
        builder.At(-1.75f, 0, -1.9f, 180).Add(Yard.Lamp).At(1.75f, 0, -1.9f, 180).Add(Yard.Lamp)
            .At(-2.4f, .12f, Platform - 3.6f, 140).Add(Yard.Lamp).At(2.2f, .12f, Platform - .6f, 20).Add(Yard.Crate).At(-2.2f, .12f, Platform - .5f).Add(Yard.Barrel)
            .At(2.6f, 0, 0, 10).Add(Yard.Crate).At(2.55f, .6f, 0).Add(Yard.Sack).At(-2.6f, 0, .1f).Add(Yard.Barrel);
    }

    /// <summary>Bare piles in the water, and on the sand what will lie on them.</summary>
    private static void BeginPier(SolidBuilder builder)
    {
        AddPiles(builder);
        for (int i = 0; i < 5; i++)
            builder.At(3.1f + i % 2 * .12f, .02f + i / 2 * .13f, -4.6f - i % 2 * .5f, 84 + i * 5).Add(Yard.Plank);
        builder.At(-2.9f, 0, -4.9f, 30).Add(Yard.Crate).At(-2.2f, 0, -5.4f).Add(Yard.Barrel);
    }

    private static void AddPiles(SolidBuilder builder)
    {
        for (int i = 0; i < 3; i++)
            AddPair(1.4f, First - 1.2f - i * 3.1f);
        AddPair(2.65f, Platform - .2f);
        AddPair(2.65f, Platform - 3.9f);

        void AddPair(float x, float z)
        {
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
                builder.At(side * x, -1.9f, z).Cone(.18f, .16f, 2.4f, 7, Palette.Bark, Palette.Cut);
        }
    }
}
