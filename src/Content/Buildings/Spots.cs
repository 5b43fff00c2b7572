using System.Numerics;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings.Zones;

namespace Keepshore.Content.Buildings;

/// <summary>Places at a building where the hero stops, or where it notices him. A place is as large as its mark.</summary>
public static class Spots
{
    public const float Size = 2.4f;

    /// <summary>Seconds for which he stands before a window opens. Who only turns round there passes.</summary>
    private const float ToOpen = .25f;

    /// <summary>Seconds for which a mark fills before anything leaves him. Who stops beside a stall for a moment keeps what he has.</summary>
    private const float ToTake = .4f;

    /// <summary>Height of the ground that counts as the mark, also on a slope.</summary>
    private const float Height = 3;

    /// <summary>Metres by which the corners of marks are rounded.</summary>
    private const float Corner = .38f, Disc = .99f;

    /// <summary>Where he uses the building: it opens a window.</summary>
    /// <param name="at">Seen from the middle of the building.</param>
    public static TriggerZone Add(SceneObject building, string name, Vector2 at, Picture sign) => Add(building, name, at, GroundMarks.Use(sign, Size), Size);

    /// <param name="mark">Lies there and is as large.</param>
    /// <inheritdoc cref="Add(SceneObject, string, Vector2, Picture)"/>
    public static TriggerZone Add(SceneObject building, string name, Vector2 at, CanvasTriggerZone mark, float size)
        => Put(building, name, at, Square(size), new TriggerZone { CanvasTriggerZone = mark, Use = ZoneUse.Opens, useStopToActivateTimer = true, stopToActivateTime = ToOpen });

    /// <summary>Where he gains something.</summary>
    /// <inheritdoc cref="Add(SceneObject, string, Vector2, CanvasTriggerZone, float)"/>
    public static TriggerZone AddGiving(SceneObject building, string name, Vector2 at, CanvasTriggerZone mark, float size)
        => Put(building, name, at, Ground(new Vector2(size), Disc), new TriggerZone { CanvasTriggerZone = mark });

    /// <summary>Where he pays or brings goods. The mark fills first.</summary>
    /// <inheritdoc cref="Add(SceneObject, string, Vector2, CanvasTriggerZone, float)"/>
    public static TriggerZone AddTaking(SceneObject building, string name, Vector2 at, CanvasTriggerZone mark, float size, bool isRound = false)
        => Put(building, name, at, Ground(new Vector2(size), isRound ? Disc : Corner), new TriggerZone { CanvasTriggerZone = mark, Use = ZoneUse.Takes, useStopToActivateTimer = true, stopToActivateTime = ToTake });

    /// <summary>Where he claims something by standing until the ground is full, which costs a ticket or an advert.</summary>
    /// <inheritdoc cref="Add(SceneObject, string, Vector2, Picture)"/>
    public static TriggerZone AddClaim(SceneObject building, string name, Vector2 at, Picture sign, float size = Size)
        => Put(building, name, at, Square(size), new TriggerZone { CanvasTriggerZone = GroundMarks.Stay(sign, size), Use = ZoneUse.Takes });

    /// <summary>Where he is noticed, whether he stops or not.</summary>
    /// <param name="size">Of the ground, which no mark shows.</param>
    /// <inheritdoc cref="Add(SceneObject, string, Vector2, Picture)"/>
    public static TriggerZone AddNear(SceneObject building, string name, Vector2 size, Vector2 at = default)
        => Put(building, name, at, Ground(size), new TriggerZone { stopToActivate = false });

    /// <summary>The ground below a square mark.</summary>
    internal static Shape Square(float size) => Ground(new Vector2(size), Corner);

    internal static Shape Ground(Vector2 size, float rounding = 0) => Shape.Box(new Vector3(size.X - 2 * rounding, Height, size.Y - 2 * rounding)) with { Radius = rounding };

    internal static TriggerZone Put(SceneObject building, string name, Vector2 at, Shape ground, TriggerZone zone)
    {
        var place = building.Add(new SceneObject(name, new TriggerVolume(ground), zone).At(at.X, 0, at.Y));
        if (zone.CanvasTriggerZone is { } mark)
            place.Add(mark.Object);
        return zone;
    }
}
