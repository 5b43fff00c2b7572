using System.Numerics;
using Keepshore.Content.Models.People;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings.Zones;

namespace Keepshore.Content.Buildings;

/// <summary>Places at a building where the hero stops.</summary>
public static class Spots
{
    public const float Size = 2.4f;

    /// <summary>Seconds for which he stands where something is taken from him or laid before him. Who only turns round there passes.</summary>
    private const float Pause = .25f;

    /// <summary>From the edge of a mark to the middle of whom the player still sees on it.</summary>
    private const float Toes = .15f;

    /// <summary>Where he uses it.</summary>
    /// <param name="at">Seen from the middle of the building.</param>
    public static TriggerZone Add(SceneObject building, string name, Vector2 at, Picture sign) => AddMeant(building, name, at, ZoneSigns.Use(sign, Size), Size);

    /// <summary>Where he only gains: whoever stands near its edge stands on it.</summary>
    /// <param name="mark">Lies there and is as large.</param>
    /// <inheritdoc cref="Add(SceneObject, string, Vector2, Picture)"/>
    public static TriggerZone Add(SceneObject building, string name, Vector2 at, CanvasTriggerZone mark, float size)
        => Place(building, name, at, size + 2 * ZoneSigns.Edge, new TriggerZone { CanvasTriggerZone = mark });

    /// <summary>Where he has to mean it: his feet stand on the mark itself, and for a moment.</summary>
    /// <inheritdoc cref="Add(SceneObject, string, Vector2, CanvasTriggerZone, float)"/>
    public static TriggerZone AddMeant(SceneObject building, string name, Vector2 at, CanvasTriggerZone mark, float size)
        => Place(building, name, at, size + 2 * (Toes - Heroes.Girth), new TriggerZone { CanvasTriggerZone = mark, useStopToActivateTimer = true, stopToActivateTime = Pause });

    private static TriggerZone Place(SceneObject building, string name, Vector2 at, float reach, TriggerZone zone)
    {
        BuildingSite.MakeZone(name, at, reach, zone);
        zone.Object.Add(zone.CanvasTriggerZone!.Object);
        building.Add(zone.Object);
        return zone;
    }
}
