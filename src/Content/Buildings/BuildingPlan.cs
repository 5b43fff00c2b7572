using Keepshore.Content.Models.Buildings;

namespace Keepshore.Content.Buildings;

/// <summary>A building's place in a level, and its roles there.</summary>
/// <param name="Number">
/// Part of the building's key in the save, so it must never change, nor belong to another building later. <see cref="HomeBuildings"/> lists all of them.
/// </param>
public sealed record BuildingPlan(byte Number, BuildingLook Look, float X, float Z)
{
    public string Guid => $"0b0e6f0c-6f0e-4a53-9a52-3a2f5c1d1a{Number:x2}";

    /// <summary>The building stands from the start, so it has no zone where it is built.</summary>
    public bool StandsFromStart { get; init; }

    /// <summary>The building is free of charge, and rises as soon as it is unlocked and the camera is there.</summary>
    public bool IsPresent { get; init; }

    /// <summary>The building has the same level on islands as at home. <see cref="Landing"/> chooses its place there.</summary>
    public bool StandsOnIslands { get; init; }

    /// <summary>
    /// Where the building and its next levels are paid for, relative to its middle. It lies beside the ways that people often take. The default is beside the
    /// building, across from the mark of its pile, and in front of one without a pile.
    /// </summary>
    public Vector2? Zone { get; init; }

    /// <summary><see cref="Zone"/>, or its default.</summary>
    public Vector2 Front => Zone ?? (Pallet is { } pallet ? Beside(-pallet.X, pallet.Y, ZoneSigns.ZoneSize)
        // The middle of a wall would stop a hero who walks on from there once the building stands.
        : new Vector2(Upgrade == UpgradeMethod.None ? 0 : Look.Width / 4, -(Look.Depth + ZoneSigns.ZoneSize) / 2));

    /// <summary>The goods that the building collects, if any.</summary>
    public Pile? Pile { get; init; }

    /// <summary>Where the hero stops to collect the goods: on the side of the pallet, relative to the building's middle.</summary>
    public Vector2? PileFront => Pallet is { } pallet ? Beside(pallet.X, pallet.Y - PileShift, Pile.ZoneSize) : null;

    /// <summary>Metres by which the mark of the pile lies nearer to the camera than the pallet, so that the hero gets past the building from there.</summary>
    public float PileShift { get; init; }

    /// <summary>Where the hero stops to pay for the building and to collect its goods, in coordinates of the level.</summary>
    public IEnumerable<Vector2> Stops
    {
        get
        {
            yield return new Vector2(X, Z) + Front;
            if (PileFront is { } pile)
                yield return new Vector2(X, Z) + pile;
        }
    }

    public UpgradeMethod Upgrade { get; init; } = UpgradeMethod.Zone;

    /// <summary>Places that the camera shows once the building stands, each with a signpost that appears there, relative to the building's middle.</summary>
    public IReadOnlyList<(Vector2 Middle, Vector2 Signpost)> PlacesToShow { get; init; } = [];

    /// <summary>An open place in the town whose look follows the building's level, and its middle relative to the building's.</summary>
    public (BuildingLook Look, Vector3 Middle)? Green { get; init; }

    /// <summary>Point at which the camera looks during the construction, relative to the building's middle.</summary>
    public Vector2? BuildCameraTarget { get; init; }

    /// <summary>Makes what closes the site until then. It has an animator that opens it.</summary>
    public Func<SceneObject>? Lock { get; init; }

    /// <summary>Name of the effect that is played there when the building rises, if any.</summary>
    public string? BuildEffect { get; init; }

    /// <summary>Whether the building rises with the camera and fireworks of a new level of the castle.</summary>
    public bool RisesInShow { get; init; }

    /// <summary>Whether a sign in front of the site says what the locked building requires.</summary>
    public bool ShowsRequirement { get; init; }

    /// <summary>Makes the components that are special to this building, and may add objects to it. Called each time the level is made.</summary>
    public Func<SceneObject, Component[]> Roles { get; init; } = static _ => [];

    /// <summary>Middle of the pallet with the goods, if the building collects any.</summary>
    private Vector2? Pallet => Pile is null ? null : Look.Pile;

    /// <summary>Returns the place of a mark beside the building. The front edges of two such marks are in line.</summary>
    /// <param name="side">Negative on the left.</param>
    /// <param name="size">Side of the mark, in metres.</param>
    private Vector2 Beside(float side, float z, float size)
        => new(MathF.CopySign((Look.Width + size) / 2 + .6f, side), z + (size - Pile.ZoneSize) / 2);
}

/// <summary>How the player upgrades a building.</summary>
public enum UpgradeMethod
{
    /// <summary>The player pays in the building's zone.</summary>
    Zone,

    /// <summary>As <see cref="Zone"/>, and the camera shows the building grow.</summary>
    ShownZone,

    /// <summary>The player pays in a window that the zone opens, and gets the level without construction time.</summary>
    Window,

    /// <summary>The player can't pay for an upgrade here.</summary>
    None,
}
