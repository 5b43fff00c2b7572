using Keepshore.Engine.Cameras;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Visuals.Effects;

/// <summary>Keeps its object at the camera's focus, for example weather.</summary>
public sealed class FollowCameraFocus : Component
{
    private CameraDirector _director = null!;

    public void Construct(CameraDirector director) => _director = director;

    protected override void OnUpdate() => Transform.Position = _director.Focus.Transform.Position;
}
