using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Visuals.Cameras;

/// <summary>The ground before the camera of a window, far below the world. Whoever stands there looks at the viewer when he is turned by 180 degrees.</summary>
public sealed class PictureStage(Scene scene, LivePicture picture)
{
    private const float Depth = -300, FieldOfView = 24, Pitch = 16, Middle = .95f;

    private Link<SceneObject> _ground;

    /// <summary>An empty one, in the place of the one before.</summary>
    public SceneObject Open()
    {
        Clear();
        var ground = scene.Add(new SceneObject("Stage"));
        ground.Transform.Position = new Vector3(0, Depth, 0);
        _ground = ground;
        return ground;
    }

    /// <summary>Looks from as near as there is room in the picture for everybody.</summary>
    public void Frame(float halfWidth, float halfDepth, float halfHeight = 1.5f)
    {
        float tangent = MathF.Tan(float.DegreesToRadians(FieldOfView / 2));
        float distance = MathF.Max(halfWidth / (tangent * picture.Size.X / picture.Size.Y), halfHeight / tangent) + halfDepth;
        var camera = new SceneObject("Camera", new PictureCamera(picture) { FieldOfView = FieldOfView });
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Pitch));
        camera.Transform.LocalPosition = new Vector3(0, Middle + distance * sin, -distance * cos);
        camera.Transform.LocalAngles = new Vector3(Pitch, 0, 0);
        _ground.Value?.Add(camera);
    }

    public void Clear() => _ground.Value?.Destroy();
}
