using System.Numerics;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings.Zones;

namespace Keepshore.Content.Buildings;

/// <summary>Marks places at a building where the hero stops to use it.</summary>
public static class Spots
{
    public const float Size = 2.4f;

    /// <param name="at">Seen from the middle of the building.</param>
    public static TriggerZone Add(SceneObject building, string name, Vector2 at, Picture sign, float size = Size)
    {
        var mark = ZoneSigns.Use(sign, size);
        var zone = BuildingSite.MakeZone(name, at, size + 2 * ZoneSigns.Edge, new TriggerZone { CanvasTriggerZone = mark });
        zone.Object.Add(mark.Object);
        building.Add(zone.Object);
        return zone;
    }
}
