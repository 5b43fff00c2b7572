using System.Numerics;
using Keepshore.Engine.Display;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Engine.Timing;
using R3;

namespace Keepshore.Engine.Cameras;

/// <summary>Moves the cameras and decides which one the screen shows.</summary>
public sealed class CameraSystem(Scene scene, Screen screen, Clock clock)
{
    private readonly LiveSet<VirtualCamera> _cameras = scene.Live<VirtualCamera>();
    private readonly LiveSet<PictureCamera> _pictureCameras = scene.Live<PictureCamera>();
    private readonly Subject<View> _moved = new();
    private Viewpoint _shown = Viewpoint.Normal;
    private Viewpoint _from;
    private float _blendedSeconds;
    private float _shakeAmplitude;
    private float _shakeSeconds;
    private float _shakeLeft;

    /// <summary>The view of the screen; the same object in every step.</summary>
    public View View { get; } = new();

    /// <summary>The camera that the screen shows, or null.</summary>
    public VirtualCamera? Active { get; private set; }

    /// <summary>Degrees added to the vertical field of view of whichever camera is active.</summary>
    public float ExtraFieldOfView { get; set; }

    /// <summary>Emits once per step, after the camera has moved. Components have their own hook for it.</summary>
    public Observable<View> Moved => _moved;

    /// <summary>Whether any model on or below an object may be visible to any camera. An object without models, as on a canvas, counts as visible.</summary>
    public bool Sees(SceneObject item)
    {
        bool hasModels = false;
        // Pieces that fly over the canvases are drawn with the same view.
        if (Sees(View, View.Layers | Layers.Overlay, item, ref hasModels))
            return true;
        foreach (var camera in _pictureCameras)
        {
            if (Sees(camera.View, camera.Layers, item, ref hasModels))
                return true;
        }
        return !hasModels;
    }

    /// <summary>Shakes the view. The amplitude, in metres, fades to zero over the duration.</summary>
    public void Shake(float amplitude, float seconds)
    {
        // A weaker shake doesn't replace a stronger one.
        if (amplitude * seconds > _shakeAmplitude * _shakeLeft)
            (_shakeAmplitude, _shakeSeconds, _shakeLeft) = (amplitude, seconds, seconds);
    }

    public void Step()
    {
        VirtualCamera? best = null;
        var viewpoint = _shown;
        foreach (var camera in _cameras)
        {
            var moved = camera.Move(clock.Delta);
            if (best is not null && camera.Priority < best.Priority)
                continue;
            (best, viewpoint) = (camera, moved);
        }
        if (best is not null)
            Show(best, viewpoint);
        Active = best;
        var seen = AddShake();
        View.Set(seen with { FieldOfView = FitToWindow(seen.FieldOfView + ExtraFieldOfView) }, screen.Size);
        foreach (var camera in _pictureCameras)
            camera.Move();
        _moved.OnNext(View);
    }

    private void Show(VirtualCamera camera, in Viewpoint viewpoint)
    {
        if (camera != Active)
        {
            _from = _shown;
            _blendedSeconds = Active is null ? camera.Blend : 0;
        }
        _blendedSeconds += clock.Delta;
        float share = _blendedSeconds < camera.Blend ? _blendedSeconds / camera.Blend : 1;
        _shown = share < 1 ? Viewpoint.Blend(_from, viewpoint, share * share * (3 - 2 * share)) : viewpoint;
        View.Layers = camera.Layers;
    }

    private Viewpoint AddShake()
    {
        if (_shakeLeft <= 0)
            return _shown;
        float amplitude = _shakeAmplitude * _shakeLeft / _shakeSeconds;
        _shakeLeft -= clock.UnscaledDelta;
        // The frequencies have no common period, so the shaking doesn't seem to repeat.
        float time = (float)(clock.Realtime % 1000);
        var off = new Vector3(MathF.Sin(time * 31) + MathF.Sin(time * 47), MathF.Sin(time * 37) + MathF.Sin(time * 53), 0) * (amplitude / 2);
        return _shown with { Position = _shown.Position + Vector3.Transform(off, _shown.Rotation) };
    }

    /// <summary>Widens the field of view in a window that is taller than wide, so that it shows as much of the width as a square one.</summary>
    private float FitToWindow(float fieldOfView)
    {
        float narrow = MathF.Max(screen.Size.Y / MathF.Max(screen.Size.X, 1), 1);
        return narrow > 1 ? float.RadiansToDegrees(2 * MathF.Atan(MathF.Tan(float.DegreesToRadians(fieldOfView) / 2) * narrow)) : fieldOfView;
    }

    private static bool Sees(View view, Layers layers, SceneObject item, ref bool hasModels)
    {
        // Called for every animator in every step; a loop over the index allocates nothing.
        for (int i = 0; i < item.Components.Count; i++)
        {
            if (item.Components[i] is not Model { IsLive: true } model)
                continue;
            hasModels = true;
            if (layers.Overlap(item.Layer) && view.Sees(model.Ball.Centre, model.Ball.Radius))
                return true;
        }
        for (int i = 0; i < item.Children.Count; i++)
        {
            if (Sees(view, layers, item.Children[i], ref hasModels))
                return true;
        }
        return false;
    }
}
