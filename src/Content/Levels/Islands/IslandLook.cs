using Keepshore.Content.Levels.Terrains;
using Keepshore.Engine.Atmospheres;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;

namespace Keepshore.Content.Levels.Islands;

/// <summary>What makes an island look like no other: its ground, water and air, what stands there, and how its raiders build.</summary>
/// <param name="Patch">Darker spots of the ground.</param>
public sealed record IslandLook(Colour Ground, Colour Patch, RaiderBuildings Buildings)
{
    public required Colour Sand { get; init; }

    public required Colour WetSand { get; init; }

    public required Colour Path { get; init; }

    public required (Colour Shallow, Colour Deep) Water { get; init; }

    /// <summary>Made anew for each visit.</summary>
    public required Func<Atmosphere> Air { get; init; }

    public Template<SceneObject>? Weather { get; init; }

    /// <summary>The camps lie on rocks of this height, with bridges between them.</summary>
    public (float Height, Colour Side, Colour Top)? Cliffs { get; init; }

    public Round[] Ponds { get; init; } = [];

    /// <summary>Groves at both sides, in turn.</summary>
    public (Template<SceneObject> Kind, int Count, float Spacing)[] Groves { get; init; } = [];

    /// <summary>Larger things here and there.</summary>
    public Sight[] Sights { get; init; } = [];

    /// <inheritdoc cref="Sights"/>
    public Sight[] AtSea { get; init; } = [];

    /// <summary>Small things on the ground, in drifts of one kind.</summary>
    public Solid[] Litter { get; init; } = [];

    /// <summary>Small things on the beach.</summary>
    public Solid[] Flotsam { get; init; } = [];
}

/// <summary>Some things of one kind.</summary>
/// <param name="Room">How far from its middle nothing else may stand.</param>
/// <param name="Turn">Degrees within which each is turned anyhow.</param>
public sealed record Sight(Template<SceneObject> Kind, int Count, float Room, float Turn = 360);

/// <summary>What the raiders of an island live in and defend.</summary>
public sealed record RaiderBuildings(Solid Hut, Solid Barracks, Solid Tower, Solid Court, Solid Keep);
