using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Visuals.Cameras;

namespace Keepshore.Content.Buildings;

/// <summary>A ground before something tall, from which the whole of it is seen.</summary>
public static class Lookout
{
    /// <param name="front">How far the ground begins before the middle of the building.</param>
    public static OcDynamicCameraZone Make(SceneObject building, float front)
    {
        const float Width = 9, Depth = 5;
        var camera = new VirtualCamera { Offset = new Vector3(0, 15, -25), Angles = new Vector3(27, 0, 0) };
        building.Add(new SceneObject("Lookout camera", camera) { IsActive = false });
        var zone = new TriggerZone { stopToActivate = false };
        building.Add(new SceneObject("Lookout", new TriggerVolume(Shape.Box(new Vector3(Width, 3, Depth))), zone)).Transform.LocalPosition = new Vector3(0, 0, -front - Depth / 2);
        return new OcDynamicCameraZone { component = { TriggerZone = zone, VirtualCamera = camera } };
    }
}
