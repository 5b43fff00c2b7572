using Keepshore.Engine.Canvases;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using R3;

namespace Keepshore.Engine.Cameras;

/// <summary>Moves the cameras and decides what is seen.</summary>
public sealed class CameraSystem(Scene scene, Screen screen, Clock clock, Log log)
{
    private readonly LiveSet<VirtualCamera> _cameras = scene.Live<VirtualCamera>();
    private readonly Subject<View> _moved = new();
    private Pose _shown = Pose.Normal;
    private Pose _from;
    private float _blended;

    /// <summary>What the screen shows; the same object in every step.</summary>
    public View View { get; } = new();

    /// <summary>The camera that the screen shows, if there is any.</summary>
    public VirtualCamera? Active { get; private set; }

    /// <summary>Once in each step, after the camera took its place. Components have their own hook for it.</summary>
    public Observable<View> Moved => _moved;

    /// <summary>One step.</summary>
    public void Step()
    {
        VirtualCamera? best = null;
        var pose = _shown;
        foreach (var camera in _cameras)
        {
            var moved = camera.Move(clock.Delta);
            if (best is not null && camera.Priority < best.Priority)
                continue;
            (best, pose) = (camera, moved);
        }
        if (best is not null)
            Show(best, pose);
        View.Set(_shown, screen.Size);
        try
        {
            _moved.OnNext(View);
        }
        catch (Exception e)
        {
            log.Exception(e);
        }
    }

    private void Show(VirtualCamera camera, in Pose pose)
    {
        if (camera != Active)
        {
            _from = _shown;
            _blended = Active is null ? camera.Blend : 0;
            Active = camera;
        }
        _blended += clock.Delta;
        float share = _blended < camera.Blend ? _blended / camera.Blend : 1;
        _shown = share < 1 ? Pose.Blend(_from, pose, share * share * (3 - 2 * share)) : pose;
        View.Layers = camera.Layers;
    }
}
