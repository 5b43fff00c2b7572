using Keepshore.Content.Models.Nature;
using Keepshore.Content.Models.Props;
using Keepshore.Engine.Triggers;

namespace Keepshore.Content.Models.Buildings;

/// <summary>The look of a building at each level. Level 0 is the building plot. The solid of a level is made when it is first needed.</summary>
/// <param name="Build">Builds the look of a level, from 1.</param>
public sealed record BuildingLook(string Id, float Width, float Depth, int Levels, Action<SolidBuilder, int> Build)
{
    /// <summary>Width by which the earth between the stakes is smaller than the plot, and its height, in metres.</summary>
    private const float EarthEdge = .3f, EarthHeight = .03f;

    private readonly Solid?[] _solids = new Solid?[Levels + 1];
    private Solid? _stakes;

    /// <summary>Builds the look of level 0, if it isn't an empty plot: a blocked gate, for example.</summary>
    public Action<SolidBuilder>? Plot { get; init; }

    /// <summary>Position of the pallet for goods, relative to the building's middle. No level may put anything else there.</summary>
    public Vector2? Pile { get; init; }

    /// <summary>Makes the parts that move while the building works, for a level.</summary>
    public Func<int, SceneObject>? Machine { get; init; }

    /// <summary>Where the building puts out what it makes, relative to its middle.</summary>
    public Vector3 Outlet { get; init; } = Vector3.UnitY;

    /// <summary>Solid for the building's pictures, if its levels look incomplete without their moving parts.</summary>
    public Solid? Portrait { get; init; }

    /// <summary>Whether people can walk through the building once it stands.</summary>
    public bool IsPassage { get; init; }

    /// <summary>
    /// Middle and size of the area that is closed: by a passage until it is built, by other buildings from then on. The whole plot by default.
    /// </summary>
    public (Vector2 Centre, Vector2 Size)? Barrier { get; init; }

    /// <summary>Places of a passage's posts, which people walk round, relative to the building's middle.</summary>
    public IReadOnlyList<Vector2> Posts { get; init; } = [];

    /// <summary>Planks on which people can walk once the building stands.</summary>
    public IReadOnlyList<Shape> Decks { get; init; } = [];

    /// <summary>The stakes round a plot whose building can be built; null when the plot has its own look.</summary>
    public Solid? Stakes => Plot is null ? _stakes ??= StakeOut() : null;

    /// <summary>The earth between the stakes, on which people walk. Where the meadow falls away below it, they would sink into it.</summary>
    public Shape Earth => Shape.Box(new Vector3(Width - EarthEdge, 2 * EarthHeight, Depth - EarthEdge));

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
            BuildLevel(builder, level);
        else if (Plot is not null)
            Plot(builder);
        else
            BuildEmptyPlot(builder);
        return builder.BuildShaded($"{Id}{level}");
    }

    private void BuildLevel(SolidBuilder builder, int level)
    {
        Build(builder, level);
        if (Pile is { } pile)
            builder.At(pile.X, 0, pile.Y).Add(Parts.Pallet);
    }

    /// <summary>Builds a plot that looks like the meadow round it.</summary>
    private void BuildEmptyPlot(SolidBuilder builder)
    {
        // Turns the plants, so that few plots look the same.
        float turn = Id.Length * 37;
        foreach (var (plant, x, z, size) in (ReadOnlySpan<(Solid, float, float, float)>)
            [(Plants.Tuft, -.3f, .1f, 1.2f), (Plants.Tuft, .22f, -.24f, 1.1f), (Plants.Tuft, -.06f, -.3f, .9f), (Plants.Daisies, .3f, .2f, 1),
                (Plants.Bush, -.08f, .16f, .9f)])
            builder.At(Width * x, 0, Depth * z, turn, size).Add(plant);
    }

    private Solid StakeOut()
    {
        var builder = new SolidBuilder();
        builder.At(0, 0, 0).Box(Width - EarthEdge, EarthHeight, Depth - EarthEdge, Palette.Earth, .97f, 0xD9BA88);
        foreach (var (x, z) in Corners)
            builder.At(x, 0, z).Box(.13f, .55f, .13f, Palette.Wood, .7f).At(x, .42f, z).Box(.15f, .08f, .15f, Palette.Red);
        for (int i = 0; i < 4; i++)
        {
            var (from, to) = (Corners[i], Corners[(i + 1) % 4]);
            builder.At(0, .36f, 0).Beam(new(from.X, 0, from.Z), new(to.X, 0, to.Z), .035f, .035f, Palette.Cream);
        }
        return builder
            .At(-Width * .2f, .03f, Depth * .12f, 24, .7f).Add(Yard.PlankPile)
            .At(Width * .22f, .02f, Depth * .18f, 0, .8f).Add(Rocks.Pebbles)
            .BuildShaded($"{Id}Stakes");
    }
}
