using System.Numerics;
using Keepshore.Content.Models.People;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings.Zones;

namespace Keepshore.Content.Buildings;

/// <summary>Places at a building where the hero stops, or where it notices him.</summary>
public static class Spots
{
    public const float Size = 2.4f;

    /// <summary>Seconds for which he stands where something is taken from him or laid before him. Who only turns round there passes.</summary>
    private const float Pause = .25f;

    /// <summary>From the edge of a mark to the middle of whom the player still sees on it.</summary>
    private const float Toes = .15f;

    /// <summary>Beside a mark.</summary>
    private const float Edge = .5f;

    /// <summary>Where he uses it.</summary>
    /// <param name="at">Seen from the middle of the building.</param>
    public static TriggerZone Add(SceneObject building, string name, Vector2 at, Picture sign) => AddMeant(building, name, at, GroundMarks.Use(sign, Size), Size);

    /// <summary>Where he only gains: whoever stands near its edge stands on it.</summary>
    /// <param name="mark">Lies there and is as large.</param>
    /// <inheritdoc cref="Add(SceneObject, string, Vector2, Picture)"/>
    public static TriggerZone Add(SceneObject building, string name, Vector2 at, CanvasTriggerZone mark, float size)
        => Put(building, name, at, new Vector2(size + 2 * Edge), new TriggerZone { CanvasTriggerZone = mark });

    /// <summary>Where he has to mean it: his feet stand on the mark itself, and for a moment.</summary>
    /// <inheritdoc cref="Add(SceneObject, string, Vector2, CanvasTriggerZone, float)"/>
    public static TriggerZone AddMeant(SceneObject building, string name, Vector2 at, CanvasTriggerZone mark, float size)
        => Put(building, name, at, new Vector2(size + 2 * (Toes - PersonLook.Girth)), new TriggerZone { CanvasTriggerZone = mark, useStopToActivateTimer = true, stopToActivateTime = Pause });

    /// <summary>Where he is noticed, whether he stops or not.</summary>
    /// <param name="size">Of the ground, which no mark shows.</param>
    /// <inheritdoc cref="Add(SceneObject, string, Vector2, Picture)"/>
    public static TriggerZone AddNear(SceneObject building, string name, Vector2 size, Vector2 at = default)
        => Put(building, name, at, size, new TriggerZone { stopToActivate = false });

    internal static TriggerZone Put(SceneObject building, string name, Vector2 at, Vector2 size, TriggerZone zone)
    {
        var ground = building.Add(new SceneObject(name, new TriggerVolume(Shape.Box(new Vector3(size.X, 3, size.Y))), zone).At(at.X, 0, at.Y));
        if (zone.CanvasTriggerZone is { } mark)
            ground.Add(mark.Object);
        return zone;
    }
}
