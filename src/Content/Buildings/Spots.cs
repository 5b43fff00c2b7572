using Keepshore.Content.Models.People;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings.Zones;

namespace Keepshore.Content.Buildings;

/// <summary>
/// Adds the zones of a building where the hero stops or is noticed. A zone with a mark reaches a little beyond it, to where the hero seems to stand
/// on the mark. One with a price reaches as far only while the goal leads there. Otherwise his feet have to be on the mark, or just in front of it
/// where a building is paid for, since he may stop beside it for another reason.
/// </summary>
public static class Spots
{
    /// <summary>Side of a usual mark, in metres.</summary>
    public const float Size = 2.4f;

    /// <summary>Height of a zone, in metres. It covers the mark on a slope too.</summary>
    private const float Height = 3;

    /// <summary>
    /// Distance by which a zone reaches beyond its mark, in metres, so that it notices the ring at the hero's feet. In front of the mark, on the camera's side,
    /// the hero covers it with his body.
    /// </summary>
    private const float Beside = .3f, InFront = .9f;

    /// <summary>
    /// Distance in front of a mark at which his head still covers its middle, so that he seems to stand on it. Zones reach as far if they only give something,
    /// or while the goal leads there. Others would take or open something for a hero who stops there for another reason.
    /// </summary>
    private const float UnderHead = 1.9f;

    /// <summary>Distance by which the zone of a building's price reaches farther in front of its mark, in metres. Ways lead past some of them.</summary>
    public const float BeforePrice = .3f;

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
        => Put(building, name, at, Around(size, RoundCorner, UnderHead), new TriggerZone { CanvasTriggerZone = mark });

    /// <summary>Adds a zone where the hero brings goods.</summary>
    /// <param name="delay">See <see cref="Delays"/>.</param>
    /// <inheritdoc cref="Add(SceneObject, string, Vector2, CanvasTriggerZone, float)"/>
    public static TriggerZone AddTaking(
        SceneObject building, string name, Vector2 at, CanvasTriggerZone mark, float size, float delay, bool isRound = false)
    {
        float corner = isRound ? RoundCorner : SquareCorner;
        return Put(building, name, at, Around(size, corner), new TriggerZone { CanvasTriggerZone = mark, Use = ZoneUse.Takes, stopToActivateTime = delay });
    }

    /// <summary>Adds a zone where the hero pays a price.</summary>
    /// <param name="inFront">Distance by which his feet may be in front of the mark, in metres.</param>
    /// <inheritdoc cref="AddTaking"/>
    public static TriggerZone AddPaid(SceneObject building, string name, Vector2 at, CanvasTriggerZone mark, float size, float delay, float inFront = 0)
        => Put(building, name, at, UnderFeet(size, inFront),
            new TriggerZone { CanvasTriggerZone = mark, Use = ZoneUse.Costs, stopToActivateTime = delay, GoalShape = Around(size, SquareCorner, UnderHead) });

    /// <summary>Adds a zone where the hero stands until the mark is full to claim something: free of charge, or for a ticket or an advert.</summary>
    /// <inheritdoc cref="Add(SceneObject, string, Vector2, Picture)"/>
    public static TriggerZone AddClaim(SceneObject building, string name, Vector2 at, Picture symbol, float size = Size)
        => Put(building, name, at, UnderFeet(size), new TriggerZone { CanvasTriggerZone = GroundMarks.Stay(symbol, size), Use = ZoneUse.Costs });

    /// <summary>Adds a zone that notices the hero, whether he stops or not.</summary>
    /// <param name="size">Size of the zone, which has no mark.</param>
    /// <inheritdoc cref="Add(SceneObject, string, Vector2, Picture)"/>
    public static TriggerZone AddNear(SceneObject building, string name, Vector2 size, Vector2 at = default)
        => Put(building, name, at, ShapeOver(size), new TriggerZone { stopToActivate = false });

    /// <summary>Returns the shape of a zone with a square mark.</summary>
    internal static Shape Square(float size) => Around(size, SquareCorner);

    /// <summary>Returns the shape of a zone over a rectangle on the ground.</summary>
    internal static Shape ShapeOver(Vector2 size) => Shape.Box(new Vector3(size.X, Height, size.Y));

    /// <summary>Returns the shape that the hero's body touches while his middle is on the mark, or in front of it.</summary>
    /// <inheritdoc cref="AddPaid"/>
    /// <inheritdoc cref="Around"/>
    private static Shape UnderFeet(float size, float inFront = 0, float corner = SquareCorner)
    {
        float rounding = MathF.Max(corner - PersonLook.BodyRadius, 0), side = size - 2 * (PersonLook.BodyRadius + rounding);
        return Shape.Box(new Vector3(side, Height, side + inFront), new Vector3(0, 0, -inFront / 2)) with { Radius = rounding };
    }

    /// <summary>Returns a shape that reaches a little beyond the mark.</summary>
    /// <param name="size">Side of the mark, in metres.</param>
    /// <param name="corner">Radius of the mark's corners, in metres.</param>
    /// <param name="inFront">Distance by which it reaches farther on the camera's side, in metres.</param>
    private static Shape Around(float size, float corner, float inFront = InFront)
    {
        float rounding = corner + Beside;
        return Shape.Box(new Vector3(size + 2 * (Beside - rounding), Height, size + Beside + inFront - 2 * rounding), new Vector3(0, 0, (Beside - inFront) / 2))
            with { Radius = rounding };
    }

    internal static TriggerZone Put(SceneObject building, string name, Vector2 at, Shape shape, TriggerZone zone)
    {
        var place = building.Add(new SceneObject(name, new TriggerVolume(shape), zone).At(at.X, 0, at.Y));
        if (zone.CanvasTriggerZone is not { } mark)
            return zone;
        place.Add(mark.Object);
        if (zone.Use != ZoneUse.Gives)
            mark.Advice ??= ZoneSigns.AddAdvice(place);
        return zone;
    }
}
