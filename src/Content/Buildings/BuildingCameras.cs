using Keepshore.Content.Models.Buildings;
using Keepshore.Engine.Cameras;
using Keepshore.Game.Characters.Cameras;
using Keepshore.Game.Construction.Presentations;

namespace Keepshore.Content.Buildings;

/// <summary>Cameras that belong to one building.</summary>
public static class BuildingCameras
{
    /// <summary>Makes the camera for the page about the building.</summary>
    public static OcBuildingInfo CloseUp(SceneObject building, BuildingLook look)
    {
        // The page covers the lower part of the screen, so the camera looks at the foot of the building.
        float distance = 6 + 1.7f * MathF.Max(look.Width, look.Depth);
        var camera = new VirtualCamera { Layers = Layers.World & ~Layers.Signs };
        var closeUp = building.Add(new SceneObject("Close-up", camera) { IsActive = false }.At(new Vector3(-.22f, .55f, -.84f) * distance));
        closeUp.Transform.LocalAngles = new Vector3(33, 15, 0);
        return new OcBuildingInfo(camera);
    }

    /// <summary>
    /// Makes a zone close to the door of a tall building. While the hero is there, the camera shows the whole building. It doesn't reach the road, where he
    /// only passes.
    /// </summary>
    /// <param name="front">Distance from the building's middle to the near edge of the zone, in metres.</param>
    public static OcDynamicCameraZone Lookout(SceneObject building, float front)
    {
        const float Width = 4, Depth = 1.6f;
        var camera = new VirtualCamera { Offset = new Vector3(0, 15, -25), Angles = new Vector3(27, 0, 0) };
        building.Add(new SceneObject("Lookout camera", camera) { IsActive = false });
        return new OcDynamicCameraZone
        {
            component =
            {
                TriggerZone = Spots.AddNear(building, "Lookout", new Vector2(Width, Depth), new Vector2(0, -front - Depth / 2)), VirtualCamera = camera,
            },
        };
    }
}
