using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Objects;

namespace Keepshore.Content.Levels;

/// <summary>Builds the cameras among which every played level can choose. Those of single places stand later in a level.</summary>
public static class LevelCameras
{
    /// <summary>A near view, and after it the normal one.</summary>
    /// <param name="distance">Of the normal view, against that from which a battle is seen whole.</param>
    /// <param name="ahead">How much further it looks than to the hero.</param>
    public static SceneObject Make(float distance = 1, float ahead = 0)
    {
        var (cameras, goal) = (new SceneObject("Cameras"), new Vector3(0, 0, ahead));
        cameras.Add(new SceneObject("Near", new VirtualCamera { Offset = VirtualCamera.NormalOffset * (distance * .7f) + goal }));
        cameras.Add(new SceneObject("Normal", new VirtualCamera { Offset = VirtualCamera.NormalOffset * distance + goal }));
        return cameras;
    }
}
