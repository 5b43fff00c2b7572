using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Objects;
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
        return new OcDynamicCameraZone
        {
            component = { TriggerZone = Spots.AddNear(building, "Lookout", new Vector2(Width, Depth), new Vector2(0, -front - Depth / 2)), VirtualCamera = camera },
        };
    }
}
