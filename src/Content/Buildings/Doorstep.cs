using System.Numerics;
using Keepshore.Content.Models.Buildings;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings.Zones;

namespace Keepshore.Content.Buildings;

/// <summary>The ground before a building whose window opens for whoever stops there.</summary>
public static class Doorstep
{
    public static TriggerZone Make(SceneObject building, BuildingLook look)
    {
        var zone = new TriggerZone();
        var place = building.Add(new SceneObject("Doorstep", new TriggerVolume(Shape.Box(new Vector3(ZoneSigns.Zone, 3, ZoneSigns.Zone))), zone));
        place.Transform.LocalPosition = new Vector3(0, 0, -(look.Depth + ZoneSigns.Zone) / 2);
        return zone;
    }
}
