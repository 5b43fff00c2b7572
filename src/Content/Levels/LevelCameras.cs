using Keepshore.Engine.Cameras;
using Keepshore.Engine.Display;

namespace Keepshore.Content.Levels;

/// <summary>Builds the cameras that every played level has. Some buildings add cameras of their own.</summary>
public static class LevelCameras
{
    /// <summary>Makes the near view and the normal one. Their order counts: presets choose a view by its number.</summary>
    /// <param name="distance">Distance of the normal view, as a multiple of the distance that shows a whole battle.</param>
    /// <param name="ahead">Distance by which the view is moved ahead of the hero, in metres.</param>
    public static SceneObject Make(float distance = 1, float ahead = 0)
    {
        var (cameras, shift) = (new SceneObject("Cameras"), new Vector3(0, 0, ahead));
        cameras.Add(new SceneObject("Near", new VirtualCamera { Offset = Viewpoint.NormalOffset * (distance * .7f) + shift }));
        cameras.Add(new SceneObject("Normal", new VirtualCamera { Offset = Viewpoint.NormalOffset * distance + shift }));
        return cameras;
    }
}
