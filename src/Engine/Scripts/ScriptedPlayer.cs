using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Input;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Scripts;

/// <summary>
/// Plays as a person does, with a finger and keys, looking only at what stands in the scene. Each call lets the game run until it is
/// done, in a window or without one.
/// </summary>
/// <param name="heroTag">Whom the stick steers.</param>
/// <param name="run">One frame of a window, or one step without.</param>
public sealed class ScriptedPlayer(GameLoop loop, string heroTag, Action run)
{
    private const int Finger = 0;
    private const float Patience = 60;

    private readonly List<Vector3> _way = [];
    private bool _isFingerDown;

    public GameLoop Loop => loop;

    public SceneObject Hero => loop.Scene.FindTagged(heroTag) ?? throw new ScriptException("There is no hero");

    /// <summary>Seconds of the game's time.</summary>
    public void Wait(float seconds)
    {
        double end = loop.Clock.Realtime + seconds;
        while (loop.Clock.Realtime < end)
            run();
    }

    /// <param name="what">Said when it does not come in time.</param>
    public void WaitUntil(Func<bool> condition, string what, float patience = Patience)
    {
        double end = loop.Clock.Realtime + patience;
        while (!condition())
        {
            if (loop.Clock.Realtime >= end)
                throw new ScriptException($"Operation timed out ({patience}s): {what}");
            run();
        }
    }

    /// <summary>Steers the hero round what stands in his way, and lets go of the stick when he is there.</summary>
    /// <param name="isInVain">Something has happened that ends the walk.</param>
    public void WalkTo(Vector3 place, float near = .5f, Func<bool>? isInVain = null)
    {
        WaitUntil(() => isInVain?.Invoke() == true || IsThere(place, near), $"the hero at {place.X:0},{place.Z:0}, he stands at {Hero.Transform.Position}");
        Lift();
        run();
    }

    public void WalkTo(float x, float z, float near = .5f) => WalkTo(new Vector3(x, 0, z), near);

    /// <summary>Walks with the keys, in one of eight directions.</summary>
    public void HoldKeys(float seconds, params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys)
            loop.Input.Frame.SetKey(key, true);
        Wait(seconds);
        foreach (var key in keys)
            loop.Input.Frame.SetKey(key, false);
        run();
    }

    /// <summary>Presses the middle of a control, as soon as it stands in the scene.</summary>
    public void Press(Func<SceneObject?> control, string what)
    {
        WaitUntil(() => control() is { IsActiveInScene: true }, what);
        Press(control()!);
    }

    public void Press(SceneObject control) => Press(loop.Canvases.ToScreen(control.Require<Rect>()));

    public void Press(Vector2 place)
    {
        Touch(place);
        run();
        run();
        Lift();
        run();
    }

    private bool IsThere(Vector3 place, float near)
    {
        var from = Hero.Transform.Position;
        if (Vector2.Distance(new(from.X, from.Z), new(place.X, place.Z)) < near)
            return true;
        if (!loop.Navigation.FindPath(from, place, _way) || _way.Count == 0)
            throw new ScriptException($"No way leads to {place.X:0},{place.Z:0}");
        // The first corner may be where he stands.
        var next = _way.Find(corner => Vector2.Distance(new(corner.X, corner.Z), new(from.X, from.Z)) > .2f);
        Steer(next == default ? place - from : next - from);
        return false;
    }

    private void Steer(Vector3 way)
    {
        // Whoever puts his finger on a window does not steer.
        if (!_isFingerDown && loop.Canvases.FocusHolder is not null)
            return;
        // A finger that came down on a cover that was still opening moves nothing.
        if (_isFingerDown && loop.Input.Stick == default)
        {
            Lift();
            return;
        }
        var forward = loop.Cameras.View.Forward;
        float yaw = MathF.Atan2(forward.X, forward.Z);
        var (sin, cos) = MathF.SinCos(yaw);
        var push = Vector2.Normalize(new Vector2(way.X * cos - way.Z * sin, way.X * sin + way.Z * cos));
        var middle = loop.Screen.Size * new Vector2(.2f, .3f);
        if (!_isFingerDown)
        {
            Touch(middle);
            run();
        }
        Touch(middle + push * Joystick.Radius * loop.Screen.Scale);
    }

    private void Touch(Vector2 place)
    {
        _isFingerDown = true;
        loop.Input.Frame.SetPointer(Finger, place, true);
    }

    private void Lift()
    {
        if (!_isFingerDown)
            return;
        _isFingerDown = false;
        var place = loop.Input.Frame.Pointers.Count > 0 ? loop.Input.Frame.Pointers[0].Position : default;
        loop.Input.Frame.SetPointer(Finger, place, false);
    }
}
