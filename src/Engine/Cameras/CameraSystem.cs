using System.Numerics;
using Keepshore.Engine.Display;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Engine.Timing;
using R3;

namespace Keepshore.Engine.Cameras;

/// <summary>Moves the cameras and selects the one whose view the screen shows.</summary>
public sealed class CameraSystem(Scene scene, Screen screen, Clock clock)
{
    private readonly LiveSet<VirtualCamera> _cameras = scene.Live<VirtualCamera>();
    private readonly LiveSet<PictureCamera> _pictureCameras = scene.Live<PictureCamera>();
    private readonly Subject<View> _moved = new();
    private Viewpoint _blended = Viewpoint.Normal;
    private Viewpoint _from;

    /// <summary>What the screen shows, before it is fitted to the window.</summary>
    private Viewpoint _seen = Viewpoint.Normal;

    /// <summary>Seconds since the screen began to move from <see cref="_from"/> to the active camera.</summary>
    private float _blendSeconds;

    private float _shakeStrength;
    private float _shakeSeconds;
    private float _shakeLeft;

    /// <summary>The view of the screen; the same object in every step.</summary>
    public View View { get; } = new();

    /// <summary>The camera whose view the screen shows. While there is none, the last view stays.</summary>
    public VirtualCamera? Active { get; private set; }

    /// <summary>Degrees added to the field of view of the active camera.</summary>
    public float ExtraFieldOfView { get; set; }

    /// <summary>Emits once per step, after the cameras have moved. Components override <see cref="Component.OnCameraMoved"/> instead.</summary>
    public Observable<View> Moved => _moved;

    /// <summary>
    /// Whether any model on or below an object may be visible to any camera. An object without live models, such as one on a canvas, counts as visible.
    /// </summary>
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

    /// <summary>
    /// Shakes the view. The strength, in metres, fades to zero over the duration. A new shake is ignored unless its strength times its duration is more
    /// than the current one's strength times the time left.
    /// </summary>
    public void Shake(float strength, float seconds)
    {
        if (strength * seconds > _shakeStrength * _shakeLeft)
        {
            _shakeStrength = strength;
            _shakeSeconds = seconds;
            _shakeLeft = seconds;
        }
    }

    public void Step()
    {
        VirtualCamera? best = null;
        var viewpoint = _blended;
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
        _seen = seen with { FieldOfView = seen.FieldOfView + ExtraFieldOfView };
        FitToWindow();
        foreach (var camera in _pictureCameras)
            camera.UpdateView();
        _moved.OnNext(View);
    }

    /// <summary>Fits the view to the current size of the window. Each step does this too, but a paused game runs none.</summary>
    public void FitToWindow() => View.Set(_seen with { FieldOfView = Widen(_seen.FieldOfView) }, screen.Size);

    private void Show(VirtualCamera camera, in Viewpoint viewpoint)
    {
        if (camera != Active)
        {
            _from = _blended;
            // Without a previous camera, there is nothing to blend from.
            _blendSeconds = Active is null ? camera.Blend : 0;
        }
        _blendSeconds += clock.Delta;
        float share = _blendSeconds < camera.Blend ? _blendSeconds / camera.Blend : 1;
        _blended = share < 1 ? Viewpoint.Blend(_from, viewpoint, share * share * (3 - 2 * share)) : viewpoint;
        View.Layers = camera.Layers;
    }

    private Viewpoint AddShake()
    {
        if (_shakeLeft <= 0)
            return _blended;
        float strength = _shakeStrength * _shakeLeft / _shakeSeconds;
        _shakeLeft -= clock.UnscaledDelta;
        // With these frequencies, the movement repeats only after six seconds, longer than any shake lasts.
        float time = (float)(clock.Realtime % 1000);
        var offset = new Vector3(MathF.Sin(time * 31) + MathF.Sin(time * 47), MathF.Sin(time * 37) + MathF.Sin(time * 53), 0) * (strength / 2);
        return _blended with { Position = _blended.Position + Vector3.Transform(offset, _blended.Rotation) };
    }

    /// <summary>Widens the field of view in a window that is taller than wide, so that it shows the same width as a square one.</summary>
    private float Widen(float fieldOfView)
    {
        float heightToWidth = MathF.Max(screen.Size.Y / MathF.Max(screen.Size.X, 1), 1);
        return heightToWidth > 1 ? float.RadiansToDegrees(2 * MathF.Atan(MathF.Tan(float.DegreesToRadians(fieldOfView) / 2) * heightToWidth)) : fieldOfView;
    }

    private static bool Sees(View view, Layers layers, SceneObject item, ref bool hasModels)
    {
        // Called for many animators in each step. Loops by index allocate nothing.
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
