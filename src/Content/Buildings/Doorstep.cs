using System.Numerics;
using Keepshore.Content.Models.Buildings;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings.Zones;

namespace Keepshore.Content.Buildings;

/// <summary>The ground at a building whose window opens for whoever stops there.</summary>
public static class Doorstep
{
    private const float MarkedSize = 2.6f;

    /// <summary>Marked by a sign, since the building has other zones.</summary>
    /// <param name="at">Seen from its middle.</param>
    public static TriggerZone Make(SceneObject building, Vector2 at, Sign sign)
    {
        var zone = new TriggerZone { CanvasTriggerZone = ZoneSigns.Use(sign, MarkedSize) };
        var place = building.Add(new SceneObject("Doorstep", new TriggerVolume(Shape.Box(new Vector3(MarkedSize, 3, MarkedSize))), zone));
        place.Add(zone.CanvasTriggerZone.Object);
        place.Transform.LocalPosition = new Vector3(at.X, 0, at.Y);
        return zone;
    }

    public static TriggerZone Make(SceneObject building, BuildingLook look)
    {
        var zone = new TriggerZone();
        var place = building.Add(new SceneObject("Doorstep", new TriggerVolume(Shape.Box(new Vector3(ZoneSigns.Zone, 3, ZoneSigns.Zone))), zone));
        place.Transform.LocalPosition = new Vector3(0, 0, -(look.Depth + ZoneSigns.Zone) / 2);
        return zone;
    }
}
