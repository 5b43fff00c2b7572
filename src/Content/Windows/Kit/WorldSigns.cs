using Keepshore.Game.Progression.Hints;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Makes canvases that stand or lie in the world.</summary>
public static class WorldSigns
{
    /// <summary>Units of a canvas per metre.</summary>
    public const float UnitsPerMetre = 100;

    /// <summary>Makes an upright sign that turns to the camera.</summary>
    /// <param name="width">In units of the canvas, like <paramref name="height"/>.</param>
    /// <param name="lift">Height of the sign's middle above its parent, in metres.</param>
    public static SceneObject Upright(string name, float width, float height, float lift)
    {
        var sign = OfSize(name, width, height, new Canvas { IsInWorld = true, FacesViewer = true, Sharpness = 1.2f });
        sign.Transform.LocalPosition = new Vector3(0, lift, 0);
        return sign;
    }

    /// <summary>Makes an upright sign at a building or over a person. It is hidden while it would cover the hero or another sign.</summary>
    /// <param name="reach">Maximum distance to the hero at which the sign is visible, in metres.</param>
    /// <inheritdoc cref="Upright"/>
    public static SceneObject AtBuilding(string name, float width, float height, float lift, float reach = float.PositiveInfinity)
    {
        var sign = Upright(name, width, height, lift);
        sign.Add(new Group { Alpha = 0 });
        sign.Add(new BuildingSign(reach));
        return sign;
    }

    /// <summary>Makes an upright sign that is visible only while the hero rests on its mark or beside it. It moves to where it covers nothing.</summary>
    /// <inheritdoc cref="Upright"/>
    public static SceneObject AtMark(string name, float width, float height, float lift)
    {
        var sign = AtBuilding(name, width, height, lift);
        sign.Require<BuildingSign>().IsAtMarkOnly = true;
        return sign;
    }

    /// <summary>Makes a sign on the ground, below people's feet.</summary>
    /// <param name="size">Side of the sign, in metres.</param>
    public static SceneObject OnGround(float size)
    {
        var ground = OfSize("Ground", size * UnitsPerMetre, size * UnitsPerMetre, new Canvas { IsInWorld = true, Sharpness = 1.6f });
        ground.Add(new Group());
        ground.Transform.LocalPosition = new Vector3(0, .06f, 0);
        ground.Transform.LocalAngles = new Vector3(90, 0, 0);
        return ground;
    }

    private static SceneObject OfSize(string name, float width, float height, Canvas canvas)
    {
        var sign = new SceneObject(name, Rect.Sized(width, height), canvas) { Layer = Layers.Signs };
        sign.Transform.LocalScale = new Vector3(1 / UnitsPerMetre);
        return sign;
    }
}
