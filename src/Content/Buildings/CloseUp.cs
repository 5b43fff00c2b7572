using System.Numerics;
using Keepshore.Content.Models.Buildings;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings.Presentations;

namespace Keepshore.Content.Buildings;

/// <summary>A camera that sees one building whole and alone, for the page about it.</summary>
public static class CloseUp
{
    public static OcBuildingInfo Make(SceneObject building, BuildingLook look)
    {
        // The page covers the lower edge, so the camera looks at the ground before the building.
        float reach = 6 + 1.7f * MathF.Max(look.Width, look.Depth);
        var camera = new VirtualCamera { Layers = Layers.World & ~Layers.Signs };
        var place = building.Add(new SceneObject("Close-up", camera) { IsActive = false }.At(new Vector3(-.22f, .55f, -.84f) * reach));
        place.Transform.LocalAngles = new Vector3(33, 15, 0);
        return new OcBuildingInfo(camera);
    }
}
