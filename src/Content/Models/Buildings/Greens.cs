using Keepshore.Content.Models.Nature;
using Keepshore.Content.Models.Props;

namespace Keepshore.Content.Models.Buildings;

/// <summary>Open places in the town, whose looks follow the level of a building.</summary>
public static class Greens
{
    private const float PavedRadius = 2;

    private static readonly Colour Gravel = 0xFFE6B4, Water = 0x4FA9DA;

    /// <summary>The middle of the village green: a flower bed until the fountain stands there, which is golden at level 2.</summary>
    public static readonly BuildingLook Fountain = new("BuildingFountain", 2.2f, 2.2f, 2, BuildFountain)
    {
        Plot = static builder => AddBed(builder, 0, 0, 1.5f), Barrier = (default, new(1.4f, 1.4f)),
    };

    /// <summary>Benches round a flower bed or a fountain, later on a paved area. It stays low, so that it doesn't hide the trade tent behind it.</summary>
    public static readonly BuildingLook Village = new("VillageGreen", 5.4f, 4.8f, 6, static (builder, level) =>
    {
        if (level >= 2)
            Pave(builder, level == 6 ? Palette.Gold : Palette.StoneWarm);
        Colour flowers = level >= 5 ? Palette.Pink : Palette.Red;
        foreach (int side in SolidBuilder.Sides)
        {
            builder.At(side * 1.55f, .03f, .1f, side * 90).Add(Yard.Bench);
            // In front, where the lamps don't hide the price of the tent.
            if (level >= 4)
                builder.At(side * 1.35f, 0, -1.8f, side * 20).Add(Yard.Lamp);
            if (level < 3)
                continue;
            AddBed(builder, side * 1.95f, -1.55f, 1);
            AddBed(builder, side * 1.95f, 1.55f, 1);
            if (level >= 5)
                builder.At(side * 2.6f, 0, 0).Block(.42f, .5f, 2, .12f, Palette.LeafDark, Palette.Leaf).At(side * 2.6f, .5f, -.55f).Ball(.1f, .8f, 1, flowers)
                    .At(side * 2.6f, .5f, .1f).Ball(.1f, .8f, 2, Palette.Cream).At(side * 2.6f, .5f, .65f).Ball(.1f, .8f, 3, flowers);
        }
    });

    /// <param name="trim">Colour of every third stone in the ring.</param>
    private static void Pave(SolidBuilder builder, Colour trim)
    {
        const int Stones = 26;
        builder.At(0, 0, 0).Cone(PavedRadius, PavedRadius, .03f, Stones, Gravel);
        for (int i = 0; i < Stones; i++)
        {
            float turn = i * 360f / Stones;
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turn));
            builder.At(sin * PavedRadius, 0, cos * PavedRadius, turn)
                .Box(.47f, .09f + i % 3 * .012f, .24f, Palette.Stone, .9f, i % 3 == 0 ? trim : Palette.Stone);
        }
    }

    /// <summary>Adds flowers in a ring of stones.</summary>
    private static void AddBed(SolidBuilder builder, float x, float z, float size)
    {
        const int Stones = 9;
        builder.At(x, 0, z).Cone(.5f * size, .42f * size, .1f, Stones, Palette.Moss);
        for (int i = 0; i < Stones; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Stones);
            builder.At(x + sin * .52f * size, -.02f, z + cos * .52f * size, i * 50)
                .Cone(.15f * size, .09f * size, .16f, 5, i % 2 == 0 ? Palette.Stone : Palette.Rock);
        }
        builder.At(x, .08f, z, 30, size).Add(x < 0 ? Plants.Poppies : Plants.Bluebells);
    }

    private static void BuildFountain(SolidBuilder builder, int level)
    {
        var rim = level == 2 ? Palette.Gold : Palette.StoneWarm;
        builder.At(0, 0, 0).Cone(1, .92f, .42f, 12, Palette.Stone, Palette.RockDark).At(0, .4f, 0).Cone(1.02f, 1.02f, .1f, 12, rim)
            .At(0, .502f, 0).Cone(.82f, .82f, .01f, 12, Water, Water)
            .At(0, .4f, 0).Cone(.2f, .14f, .5f, 8, Palette.Stone).At(0, .9f, 0).Cone(.16f, .46f, .16f, 10, rim, Water);
        if (level == 2)
            builder.At(0, 1.04f, 0).Cone(.1f, .07f, .2f, 6, Palette.Stone).At(0, 1.04f, 0, 0, 1.1f).Add(Goods.Pieces.Star);
    }
}
