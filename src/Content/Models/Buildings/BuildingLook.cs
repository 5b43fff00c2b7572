using System.Numerics;
using Keepshore.Content.Models.Nature;
using Keepshore.Content.Models.Props;
using Keepshore.Engine.Solids;

namespace Keepshore.Content.Models.Buildings;

/// <summary>How a building looks at each of its levels; at 0 it is a plot. A level's solid is made when it is first asked for.</summary>
/// <param name="Id">The building's id.</param>
/// <param name="Build">Builds the look of a level from 1 on.</param>
public sealed record BuildingLook(string Id, float Width, float Depth, int Levels, Action<SolidBuilder, int> Build)
{
    private readonly Solid?[] _solids = new Solid?[Levels + 1];
    private Solid? _stakes;

    /// <summary>What stands there before the building does, if it is more than a plot.</summary>
    public Action<SolidBuilder>? Plot { get; init; }

    /// <summary>People walk through it once it is built.</summary>
    public bool IsPassage { get; init; }

    /// <summary>What bars the way before, if it is not the plot itself: its middle and its size.</summary>
    public (Vector2 Centre, Vector2 Size)? Barrier { get; init; }

    /// <summary>Lies on a plot as soon as its building can be had; none where the plot has a look of its own.</summary>
    public Solid? Stakes => Plot is null ? _stakes ??= StakeOut() : null;

    private (float X, float Z)[] Corners
    {
        get
        {
            float x = Width / 2 - .2f, z = Depth / 2 - .2f;
            return [(-x, -z), (x, -z), (x, z), (-x, z)];
        }
    }

    public Solid this[int level] => _solids[level] ??= Make(level);

    private Solid Make(int level)
    {
        var builder = new SolidBuilder();
        if (level > 0)
            Build(builder, level);
        else if (Plot is not null)
            Plot(builder);
        else
            LeaveFallow(builder);
        return builder.Shaded(1.6f, .84f).Build($"{Id}{level}");
    }

    /// <summary>Four low pegs in the grass.</summary>
    private void LeaveFallow(SolidBuilder builder)
    {
        foreach (var (x, z) in Corners)
            builder.At(x, 0, z).Box(.12f, .24f, .12f, Palette.Wood, .7f);
        builder.At(-Width * .2f, 0, Depth * .14f).Add(Plants.Tuft).At(Width * .24f, 0, -Depth * .2f, 70, .8f).Add(Plants.Tuft).At(Width * .1f, 0, Depth * .26f, 30, .8f).Add(Plants.Daisies);
    }

    private Solid StakeOut()
    {
        var builder = new SolidBuilder();
        builder.At(0, 0, 0).Box(Width - .3f, .03f, Depth - .3f, Palette.Earth, .97f, 0xD9BA88);
        foreach (var (x, z) in Corners)
            builder.At(x, 0, z).Box(.13f, .55f, .13f, Palette.Wood, .7f).At(x, .42f, z).Box(.15f, .08f, .15f, Palette.Red);
        for (int i = 0; i < 4; i++)
        {
            var (from, to) = (Corners[i], Corners[(i + 1) % 4]);
            builder.At(0, .36f, 0).Beam(new(from.X, 0, from.Z), new(to.X, 0, to.Z), .035f, .035f, Palette.Cream);
        }
        return builder
            .At(-Width * .2f, .03f, Depth * .12f, 24, .7f).Add(Yard.Plank)
            .At(Width * .22f, .02f, Depth * .18f, 0, .8f).Add(Rocks.Pebbles)
            .Shaded(1.6f, .84f).Build($"{Id}Stakes");
    }
}
