using System.Numerics;
using Keepshore.Content.Models.Buildings;
using Keepshore.Engine.Objects;

namespace Keepshore.Content.Buildings;

/// <summary>A building's place in a level, and what it is there for.</summary>
/// <param name="Number">A part of its name in the save, so it never changes.</param>
public sealed record BuildingPlan(BuildingLook Look, float X, float Z, byte Number)
{
    public string Guid => $"0b0e6f0c-6f0e-4a53-9a52-3a2f5c1d1a{Number:x2}";

    /// <summary>Stands from the first, so there is no zone to build it.</summary>
    public bool StandsFromStart { get; init; }

    /// <summary>Stands on islands too, with the level that it has at home.</summary>
    public bool StandsOnIslands { get; init; }

    /// <summary>Where it is paid for, seen from its middle; in front of it when nothing is said.</summary>
    public Vector2? Zone { get; init; }

    public Vector2 Front => Zone ?? new Vector2(0, -(Look.Depth + ZoneSigns.Zone) / 2);

    /// <summary>What piles up there, if anything does.</summary>
    public Pile? Pile { get; init; }

    /// <summary>Where the hero stops to collect it: on the pallet's side, seen from the building's middle.</summary>
    public Vector2? PileFront => Pile is not null && Look.Pile is { } pallet ? new Vector2(MathF.CopySign((Look.Width + Pile.Zone) / 2 + .6f, pallet.X), pallet.Y) : null;

    /// <summary>Where in the level the hero stops most: before the door and at the pile.</summary>
    public IEnumerable<Vector2> Stops
    {
        get
        {
            yield return new Vector2(X, Z) + Front;
            if (PileFront is { } pile)
                yield return new Vector2(X, Z) + pile;
        }
    }

    public UpgradeRoad Upgrade { get; init; } = UpgradeRoad.Zone;

    /// <summary>The camera shows these places once it stands, seen from its middle.</summary>
    public IReadOnlyList<Vector2> Opens { get; init; } = [];

    /// <summary>A place elsewhere that has the building's level too, and its middle, seen from the building's.</summary>
    public (BuildingLook Look, Vector3 Middle)? Green { get; init; }

    /// <summary>The camera waits here for it to rise, seen from its middle.</summary>
    public Vector2? RisesBefore { get; init; }

    /// <summary>Says over the site what it waits for.</summary>
    public bool ShowsRequirement { get; init; }

    /// <summary>Made anew for each copy of the level. What they need around them they may put on the building.</summary>
    public Func<SceneObject, Component[]> Roles { get; init; } = static _ => [];
}

/// <summary>How a building gets its higher levels.</summary>
public enum UpgradeRoad
{
    /// <summary>The price is paid in the zone before it.</summary>
    Zone,

    /// <summary>The same, and the camera shows how it grows.</summary>
    ShownZone,

    /// <summary>A small window sells them.</summary>
    Window,

    /// <summary>It has one level, or others raise it.</summary>
    None,
}
