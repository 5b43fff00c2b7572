using Keepshore.Content.Models.Props;
using Keepshore.Engine.Solids;

namespace Keepshore.Content.Models.Buildings;

/// <summary>How a building looks at each of its levels; at 0 it is a marked plot. A level's solid is made when it is first asked for.</summary>
/// <param name="Id">The building's id.</param>
/// <param name="Build">Builds the look of a level from 1 on.</param>
public sealed record BuildingLook(string Id, float Width, float Depth, int Levels, Action<SolidBuilder, int> Build)
{
    private readonly Solid?[] _solids = new Solid?[Levels + 1];

    /// <summary>What stands there before the building does, if it is more than a plot.</summary>
    public Action<SolidBuilder>? Plot { get; init; }

    /// <summary>People walk through it once it is built.</summary>
    public bool IsPassage { get; init; }

    public Solid this[int level] => _solids[level] ??= Make(level);

    private Solid Make(int level)
    {
        var builder = new SolidBuilder();
        if (level > 0)
            Build(builder, level);
        else if (Plot is not null)
            Plot(builder);
        else
            StakeOut(builder);
        return builder.Shaded(1.6f, .84f).Build($"{Id}{level}");
    }

    private void StakeOut(SolidBuilder builder)
    {
        float x = Width / 2 - .2f, z = Depth / 2 - .2f;
        builder.At(0, 0, 0).Box(Width - .3f, .03f, Depth - .3f, Palette.Earth, .97f, 0xD9BA88);
        foreach (var (side, away) in (ReadOnlySpan<(int, int)>)[(-1, -1), (1, -1), (1, 1), (-1, 1)])
            builder.At(side * x, 0, away * z).Box(.13f, .55f, .13f, Palette.Wood, .7f).At(side * x, .42f, away * z).Box(.15f, .08f, .15f, Palette.Red);
        builder.At(0, .36f, 0)
            .Beam(new(-x, 0, -z), new(x, 0, -z), .035f, .035f, Palette.Cream).Beam(new(-x, 0, z), new(x, 0, z), .035f, .035f, Palette.Cream)
            .Beam(new(-x, 0, -z), new(-x, 0, z), .035f, .035f, Palette.Cream).Beam(new(x, 0, -z), new(x, 0, z), .035f, .035f, Palette.Cream)
            .At(-Width * .2f, .03f, Depth * .12f, 24, .7f).Add(Yard.Plank)
            .At(Width * .22f, .02f, Depth * .18f, 0, .8f).Add(Nature.Rocks.Pebbles);
    }
}
