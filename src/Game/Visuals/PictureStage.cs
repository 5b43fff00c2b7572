using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases.Pictures;

namespace Keepshore.Game.Visuals;

/// <summary>
/// A place far below the world, which a camera of its own shows in a window. Characters have to be turned by 180 degrees to face the viewer.
/// </summary>
public sealed class PictureStage(Scene scene, LivePicture picture)
{
    private const float Depth = -300, FieldOfView = 24, Pitch = 16;

    /// <summary>Height above the ground at which the camera aims, as a share of half the height that the picture shows.</summary>
    private const float AimHeight = .6f;

    private Link<SceneObject> _stage;

    /// <summary>Returns the empty root of a new stage, which replaces the previous one.</summary>
    public SceneObject Open()
    {
        Clear();
        var stage = scene.Add(new SceneObject("Stage"));
        stage.Transform.Position = new Vector3(0, Depth, 0);
        _stage = stage;
        return stage;
    }

    /// <summary>Places the camera as close as possible while everything fits into the picture.</summary>
    /// <param name="halfHeight">Half the height that is shown, in metres. People with raised weapons need about 1.7.</param>
    public void PlaceCamera(float halfWidth, float halfDepth, float halfHeight = 1.7f)
    {
        float tangent = MathF.Tan(float.DegreesToRadians(FieldOfView / 2));
        float distance = MathF.Max(halfWidth / (tangent * picture.Size.X / picture.Size.Y), halfHeight / tangent) + halfDepth;
        var camera = new SceneObject("Camera", new PictureCamera(picture) { FieldOfView = FieldOfView });
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Pitch));
        camera.Transform.LocalPosition = new Vector3(0, AimHeight * halfHeight + distance * sin, -distance * cos);
        camera.Transform.LocalAngles = new Vector3(Pitch, 0, 0);
        _stage.Value?.Add(camera);
    }

    public void Clear() => _stage.Value?.Destroy();
}
