using System.Numerics;
using Keepshore.Content.Models.Buildings;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings.Zones;

namespace Keepshore.Content.Buildings;

/// <summary>The ground at a building whose window opens for whoever stops there.</summary>
public static class Doorstep
{
    private const float MarkedSize = 2.6f;

    /// <summary>Marked by a sign, since the building has other zones.</summary>
    /// <param name="at">Seen from its middle.</param>
    public static TriggerZone Make(SceneObject building, Vector2 at, Sign sign) => Spots.Add(building, nameof(Doorstep), at, sign, MarkedSize);

    public static TriggerZone Make(SceneObject building, BuildingLook look)
    {
        var zone = BuildingSite.MakeZone(nameof(Doorstep), new Vector2(0, -(look.Depth + ZoneSigns.Zone) / 2), ZoneSigns.Zone, new TriggerZone());
        building.Add(zone.Object);
        return zone;
    }
}
