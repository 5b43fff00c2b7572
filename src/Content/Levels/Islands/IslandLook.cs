using Keepshore.Content.Levels.Terrains;
using Keepshore.Content.Models.Buildings;
using Keepshore.Engine.Atmospheres;

namespace Keepshore.Content.Levels.Islands;

/// <summary>The look of an island: its ground, water and air, its plants and props, and the buildings of its raiders.</summary>
/// <param name="Patch">Colour of the darker parts of the ground.</param>
public sealed record IslandLook(Colour Ground, Colour Patch, RaiderBuildings Buildings)
{
    public required Colour Sand { get; init; }
    public required Colour WetSand { get; init; }
    public required Colour Path { get; init; }

    public required (Colour Shallow, Colour Deep) Water { get; init; }

    /// <summary>Makes the light and the air. Called for each visit.</summary>
    public required Func<Atmosphere> Air { get; init; }

    public Template<SceneObject>? Weather { get; init; }

    /// <summary>Height and colours of the rocks on which the camps lie, with bridges between them.</summary>
    public (float Height, Colour Side, Colour Top)? Cliffs { get; init; }

    public Round[] Ponds { get; init; } = [];

    /// <summary>Groves for the west and the east side behind each camp, then for both sides of the landing. If there are fewer, they repeat.</summary>
    public (Template<SceneObject> Kind, int Count, float Spacing)[] Groves { get; init; } = [];

    /// <summary>Larger things, scattered over the island.</summary>
    public ScatteredThings[] LargeThings { get; init; } = [];

    /// <summary>Larger things in the water near the shore.</summary>
    public ScatteredThings[] AtSea { get; init; } = [];

    /// <summary>Small things on the ground, in groups of one kind.</summary>
    public Solid[] OnGrass { get; init; } = [];

    /// <summary>Small things on the beach.</summary>
    public Solid[] OnBeach { get; init; } = [];
}

/// <summary>Things of one kind that stand at random places.</summary>
/// <param name="Radius">Radius in metres in which nothing else may stand.</param>
/// <param name="Turn">Range of the random rotation, in degrees.</param>
public sealed record ScatteredThings(Template<SceneObject> Kind, int Count, float Radius, float Turn = 360);

/// <summary>The buildings of an island's raiders.</summary>
public sealed record RaiderBuildings(Solid Hut, Solid Barracks, Solid Tower, CourtLook Court, Solid Keep);
