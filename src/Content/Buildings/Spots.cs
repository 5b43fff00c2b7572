using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings.Zones;

namespace Keepshore.Content.Buildings;

/// <summary>Adds the zones of a building where the hero stops or is noticed. A zone with a mark is as large as the mark.</summary>
public static class Spots
{
    /// <summary>Side of a usual mark, in metres.</summary>
    public const float Size = 2.4f;

    /// <summary>Height of a zone, in metres. It covers the mark on a slope too.</summary>
    private const float Height = 3;

    /// <summary>Radius of the corners of square and round marks, in metres.</summary>
    private const float SquareCorner = .38f, RoundCorner = .99f;

    /// <summary>Adds a zone that opens something, such as the building's window.</summary>
    /// <param name="at">Relative to the building's middle.</param>
    public static TriggerZone Add(SceneObject building, string name, Vector2 at, Picture symbol)
        => Add(building, name, at, GroundMarks.Use(symbol, Size), Size);

    /// <param name="mark">The mark of the zone, of the same size.</param>
    /// <inheritdoc cref="Add(SceneObject, string, Vector2, Picture)"/>
    public static TriggerZone Add(SceneObject building, string name, Vector2 at, CanvasTriggerZone mark, float size)
        => Put(building, name, at, Square(size), new TriggerZone { CanvasTriggerZone = mark, Use = ZoneUse.Opens, stopToActivateTime = Delays.Window });

    /// <summary>Adds a zone where the hero receives something.</summary>
    /// <inheritdoc cref="Add(SceneObject, string, Vector2, CanvasTriggerZone, float)"/>
    public static TriggerZone AddGiving(SceneObject building, string name, Vector2 at, CanvasTriggerZone mark, float size)
        => Put(building, name, at, ShapeOver(new Vector2(size), RoundCorner), new TriggerZone { CanvasTriggerZone = mark });

    /// <summary>Adds a zone where the hero brings goods.</summary>
    /// <param name="delay">See <see cref="Delays"/>.</param>
    /// <inheritdoc cref="Add(SceneObject, string, Vector2, CanvasTriggerZone, float)"/>
    public static TriggerZone AddTaking(
        SceneObject building, string name, Vector2 at, CanvasTriggerZone mark, float size, float delay, bool isRound = false)
        => Put(building, name, at, ShapeOver(new Vector2(size), isRound ? RoundCorner : SquareCorner),
            new TriggerZone { CanvasTriggerZone = mark, Use = ZoneUse.Takes, stopToActivateTime = delay });

    /// <summary>Adds a zone where the hero pays a price.</summary>
    /// <inheritdoc cref="AddTaking"/>
    public static TriggerZone AddPaid(SceneObject building, string name, Vector2 at, CanvasTriggerZone mark, float size, float delay)
        => Put(building, name, at, Square(size), new TriggerZone { CanvasTriggerZone = mark, Use = ZoneUse.Costs, stopToActivateTime = delay });

    /// <summary>Adds a zone where the hero stands until the mark is full to claim something: free of charge, or for a ticket or an advert.</summary>
    /// <inheritdoc cref="Add(SceneObject, string, Vector2, Picture)"/>
    public static TriggerZone AddClaim(SceneObject building, string name, Vector2 at, Picture symbol, float size = Size)
        => Put(building, name, at, Square(size), new TriggerZone { CanvasTriggerZone = GroundMarks.Stay(symbol, size), Use = ZoneUse.Costs });

    /// <summary>Adds a zone that notices the hero, whether he stops or not.</summary>
    /// <param name="size">Size of the zone, which has no mark.</param>
    /// <inheritdoc cref="Add(SceneObject, string, Vector2, Picture)"/>
    public static TriggerZone AddNear(SceneObject building, string name, Vector2 size, Vector2 at = default)
        => Put(building, name, at, ShapeOver(size), new TriggerZone { stopToActivate = false });

    /// <summary>Returns the shape of a zone with a square mark.</summary>
    internal static Shape Square(float size) => ShapeOver(new Vector2(size), SquareCorner);

    /// <summary>Returns the shape of a zone over a rectangle on the ground.</summary>
    /// <param name="rounding">Radius of the corners, in metres.</param>
    internal static Shape ShapeOver(Vector2 size, float rounding = 0)
        => Shape.Box(new Vector3(size.X - 2 * rounding, Height, size.Y - 2 * rounding)) with { Radius = rounding };

    internal static TriggerZone Put(SceneObject building, string name, Vector2 at, Shape shape, TriggerZone zone)
    {
        var place = building.Add(new SceneObject(name, new TriggerVolume(shape), zone).At(at.X, 0, at.Y));
        if (zone.CanvasTriggerZone is { } mark)
            place.Add(mark.Object);
        return zone;
    }
}
