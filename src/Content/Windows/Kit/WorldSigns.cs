using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings.Zones;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Canvases that stand or lie in the world.</summary>
public static class WorldSigns
{
    /// <summary>Units of a canvas in a metre.</summary>
    public const float Units = 100;

    /// <summary>Stands at a height and turns to the viewer.</summary>
    public static SceneObject Upright(string name, float width, float high, float height)
    {
        var sign = OfSize(name, width, high, new Canvas { IsInWorld = true, FacesViewer = true, Sharpness = 1.2f });
        sign.Transform.LocalPosition = new Vector3(0, height, 0);
        return sign;
    }

    /// <summary>Stands at a building, as long as there is room for it.</summary>
    /// <param name="reach">Metres from which it is read.</param>
    public static SceneObject AtBuilding(string name, float width, float high, float height, float reach = float.PositiveInfinity)
    {
        var sign = Upright(name, width, high, height);
        sign.Add(new Group { Alpha = 0 });
        sign.Add(new BuildingSign(reach));
        return sign;
    }

    /// <summary>Lies on the ground, where feet don't hide it.</summary>
    /// <param name="size">Its side in metres.</param>
    public static SceneObject OnGround(float size)
    {
        var ground = OfSize("Ground", size * Units, size * Units, new Canvas { IsInWorld = true, Sharpness = 1.6f });
        (ground.Transform.LocalPosition, ground.Transform.LocalAngles) = (new Vector3(0, .06f, 0), new Vector3(90, 0, 0));
        return ground;
    }

    private static SceneObject OfSize(string name, float width, float height, Canvas canvas)
    {
        var sign = new SceneObject(name, Rect.Sized(width, height), canvas) { Layer = Layers.Signs };
        sign.Transform.LocalScale = new Vector3(1 / Units);
        return sign;
    }
}
