using System.Numerics;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings.Zones;

namespace Keepshore.Content.Buildings;

/// <summary>Places at a building where the hero stops.</summary>
public static class Spots
{
    public const float Size = 2.4f;

    /// <summary>Where he uses it.</summary>
    /// <param name="at">Seen from the middle of the building.</param>
    public static TriggerZone Add(SceneObject building, string name, Vector2 at, Picture sign) => Add(building, name, at, ZoneSigns.Use(sign, Size), Size);

    /// <param name="mark">Lies there and is as large.</param>
    /// <inheritdoc cref="Add(SceneObject, string, Vector2, Picture)"/>
    public static TriggerZone Add(SceneObject building, string name, Vector2 at, CanvasTriggerZone mark, float size)
    {
        var zone = BuildingSite.MakeZone(name, at, size + 2 * ZoneSigns.Edge, new TriggerZone { CanvasTriggerZone = mark });
        zone.Object.Add(mark.Object);
        building.Add(zone.Object);
        return zone;
    }
}
