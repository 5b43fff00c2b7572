using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Input;
using Keepshore.Engine;

namespace Keepshore.Playtest.Harness;

/// <summary>A direction of the stick, as seen on the screen.</summary>
public enum EMoveDirection
{
    Forward = 0,
    Back = 1,
    Left = 2,
    Right = 3,
}

/// <summary>The part that steers the hero.</summary>
public sealed partial class ScriptedPlayer
{
    private const int Finger = 0;

    /// <summary>Time after which the player closes a window that keeps him from steering, in seconds.</summary>
    private const float BlockingTimeout = 4;

    /// <summary>Number of checks after which the player steers aside because an edge holds the hero.</summary>
    private const int Patience = 20;

    private readonly List<Vector3> _path = [];
    private bool _isFingerDown;

    /// <summary>Where the hero was at the last check of a walk, and the number of checks for which an edge has been holding him there.</summary>
    private (Vector3 Place, int Checks) _held;

    /// <summary>The window that blocks the stick, and since when, in real time.</summary>
    private (Canvas? Window, double Since) _blocking;

    /// <summary>The point where the finger starts to steer, in pixels: a free part of the screen.</summary>
    public Vector2 JoystickCenterPoint => loop.Screen.Size * new Vector2(.2f, .3f);

    /// <summary>Steers the hero round obstacles, and releases the stick at the end.</summary>
    /// <param name="near">Distance to the place at which the hero has arrived, in metres.</param>
    /// <param name="shouldStop">Ends the walk early, for example because its reason is gone.</param>
    public void WalkTo(Vector3 place, float near = .5f, Func<bool>? shouldStop = null)
    {
        WaitFor(new Walk(this, place, near, shouldStop), EventTimeout);
        ReleaseStick();
    }

    public void WalkTo(float x, float z, float near = .5f) => WalkTo(new Vector3(x, 0, z), near);

    /// <summary>Holds keys down together, for example to walk.</summary>
    /// <param name="seconds">In real time.</param>
    public void HoldKeys(float seconds, params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys)
            loop.Input.Frame.SetKey(key, true);
        Wait(seconds);
        foreach (var key in keys)
            loop.Input.Frame.SetKey(key, false);
        run();
    }

    /// <summary>Pushes the stick in one direction.</summary>
    /// <param name="duration">In seconds of game time.</param>
    public void MoveEvent(EMoveDirection moveDirection, float duration)
    {
        var point = GetDirection(moveDirection);
        WaitForStick();
        double start = loop.Clock.Time;
        TouchForFrame(JoystickCenterPoint);
        WaitUntil(() =>
        {
            bool isOver = (float)(loop.Clock.Time - start) >= duration;
            if (!isOver)
                Touch(point);
            return isOver;
        }, $"{duration} s of play", duration + EventTimeout);
        ReleaseStick();
    }

    /// <summary>Pushes the stick in each direction, so briefly that the hero barely moves.</summary>
    public void MoveOnPlace()
    {
        const int Repeats = 3;
        WaitForStick();
        TouchForFrame(JoystickCenterPoint);
        foreach (var direction in (ReadOnlySpan<EMoveDirection>)[EMoveDirection.Forward, EMoveDirection.Back, EMoveDirection.Right, EMoveDirection.Left])
        {
            for (int i = 0; i < Repeats; i++)
                TouchForFrame(GetDirection(direction));
        }
        ReleaseStick();
    }

    /// <summary>Returns the finger's position for a direction, in pixels.</summary>
    private Vector2 GetDirection(EMoveDirection direction) => PointFor(direction switch
    {
        EMoveDirection.Forward => Vector2.UnitY,
        EMoveDirection.Back => -Vector2.UnitY,
        EMoveDirection.Left => -Vector2.UnitX,
        EMoveDirection.Right => Vector2.UnitX,
        _ => throw new ArgumentOutOfRangeException(nameof(direction)),
    });

    /// <summary>Returns the finger's position at which the stick is pushed as far as it goes in a direction.</summary>
    private Vector2 PointFor(Vector2 direction) => JoystickCenterPoint + direction * Joystick.Radius * loop.Screen.Scale;

    private void WaitForStick() => WaitUntil(() => loop.Input.HasStick, "the stick", ResponseTimeout);

    /// <summary>Steers the hero towards a place.</summary>
    /// <returns>True when he has arrived.</returns>
    private bool SteerTo(Vector3 place, float near)
    {
        var from = Hero.Transform.Position;
        if (Vector2.Distance(new(from.X, from.Z), new(place.X, place.Z)) < near)
            return true;
        if (!loop.Navigation.FindPath(from, place, _path) || _path.Count == 0)
            throw new ScriptException($"There is no path to {place.X:0},{place.Z:0}");
        // The first corner may be the hero's own position.
        var next = _path.Find(corner => Vector2.Distance(new(corner.X, corner.Z), new(from.X, from.Z)) > .2f);
        _held = (from, Vector3.Distance(from, _held.Place) < .01f ? _held.Checks + 1 : 0);
        var direction = next == default ? place - from : next - from;
        Steer(_held.Checks < Patience ? direction : Vector3.Transform(direction, Matrix4x4.CreateRotationY(_held.Checks / Patience)));
        return false;
    }

    private void Steer(Vector3 direction)
    {
        // A finger on a window does not steer.
        if (!_isFingerDown && loop.Canvases.FocusHolder is { } window)
        {
            CloseIfItStays(window);
            return;
        }
        _blocking = default;
        // A finger has no effect if it came down while the loading clouds still covered the screen.
        if (_isFingerDown && loop.Input.Stick == default)
        {
            Lift();
            return;
        }
        // The camera looks down, so pushing the stick up leads the hero less far than pushing it to the side.
        var forward = loop.Cameras.View.Forward.Flat;
        var (sin, cos) = MathF.SinCos(MathF.Atan2(forward.X, forward.Y));
        if (!_isFingerDown)
            TouchForFrame(JoystickCenterPoint);
        Touch(PointFor(Vector2.Normalize(new Vector2(direction.X * cos - direction.Z * sin, (direction.X * sin + direction.Z * cos) / forward.Length()))));
    }

    /// <summary>Closes a window after a while. It may have opened only because the hero stopped in its zone.</summary>
    private void CloseIfItStays(Canvas window)
    {
        if (_blocking.Window != window)
            _blocking = (window, loop.Clock.Realtime);
        if (loop.Clock.Realtime < _blocking.Since + BlockingTimeout)
            return;
        _blocking = default;
        HoldKeys(.05f, Key.Escape);
    }

    /// <summary>Puts the finger on a place and runs one frame.</summary>
    private void TouchForFrame(Vector2 place)
    {
        Touch(place);
        run();
    }

    private void Touch(Vector2 place)
    {
        _isFingerDown = true;
        loop.Input.Frame.SetPointer(Finger, place, true);
    }

    private void ReleaseStick()
    {
        Lift();
        run();
    }

    private void Lift()
    {
        if (!_isFingerDown)
            return;
        _isFingerDown = false;
        var place = loop.Input.Frame.Pointers.Count > 0 ? loop.Input.Frame.Pointers[0].Position : default;
        loop.Input.Frame.SetPointer(Finger, place, false);
    }

    /// <summary>Steers the hero towards a place with each check, until he has arrived or should stop.</summary>
    private sealed class Walk(ScriptedPlayer player, Vector3 place, float near, Func<bool>? shouldStop) : ICondition
    {
        public bool Satisfied() => shouldStop?.Invoke() == true || player.SteerTo(place, near);

        public override string ToString()
        {
            var at = player.Hero.Transform.Position;
            string window = player.Loop.Canvases.FocusHolder is { } holder ? $" while {holder.Object.Name} is open" : "";
            return $"the hero at {place.X:0},{place.Z:0}, who stands at {at.X:0},{at.Z:0}{window}";
        }
    }
}
