using Keepshore.Engine.Cameras;

namespace Keepshore.Game.Visuals.Effects;

/// <summary>Keeps its object, such as weather, at the camera's focus.</summary>
public sealed class FollowCameraFocus : Component
{
    private CameraDirector _director = null!;

    public void Construct(CameraDirector director) => _director = director;

    protected override void OnUpdate() => Transform.Position = _director.Focus.Transform.Position;
}
