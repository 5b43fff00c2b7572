/*
 * Checks that keys, gamepad and on-screen joystick all lead to one stick value, and when a device
 * may steer again after control was taken. A test writes the state of a device into the InputFrame
 * and then steps the game loop, which turns it into Input.Stick. The frame keeps that state until
 * it is changed or released, so held input lasts over several steps.
 */
using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Display;
using Keepshore.Engine.Input;
using Keepshore.Engine.Loop;
using Xunit;

namespace Keepshore.Engine.Tests.Input;

public sealed class StickTests
{
    private readonly GameLoop _loop = new(seed: 1);

    /// <summary>
    /// At the design size, positions of the pointer and of the canvas agree, which the joystick
    /// test needs to compare the ring with the pointer.
    /// </summary>
    public StickTests() => _loop.Screen.Size = Screen.Design;

    private InputFrame Frame => _loop.Input.Frame;

    /// <summary>
    /// The last two numbers are the expected X and Y, with Y pointing up. A gamepad push of (.1,
    /// -.15), about .18 long, counts as rest, and a diagonal is shortened to length 1, which gives
    /// .707 on each axis.
    /// </summary>
    public static TheoryData<string, Action<InputFrame>, float, float> Sources => new()
    {
        { "nothing", _ => { }, 0, 0 },
        { "a letter", frame => frame.SetKey(Key.W, true), 0, 1 },
        { "letter and arrow in one direction", frame => { frame.SetKey(Key.A, true); frame.SetKey(Key.Left, true); }, -1, 0 },
        { "two directions at once", frame => { frame.SetKey(Key.D, true); frame.SetKey(Key.Up, true); }, .707f, .707f },
        { "opposite directions", frame => { frame.SetKey(Key.A, true); frame.SetKey(Key.D, true); }, 0, 0 },
        { "gamepad slightly off centre", frame => frame.PadStick = new Vector2(.1f, -.15f), 0, 0 },
        { "gamepad pushed halfway", frame => frame.PadStick = new Vector2(.6f, 0), .5f, 0 },
        { "gamepad in a corner", frame => frame.PadStick = new Vector2(1, 1), .707f, .707f },
        { "finger on the screen", frame => frame.SetPointer(3, new Vector2(500, 500), true), 0, 0 },
    };

    [Theory]
    [MemberData(nameof(Sources))]
    public void EveryDeviceMovesTheSameStick(string name, Action<InputFrame> act, float x, float y)
    {
        act(Frame);
        _loop.Step();
        // Tested before rounding, since three digits would hide a tiny remaining movement.
        bool isAtRest = _loop.Input.Stick == Vector2.Zero;

        // The name is compared with itself only so that a failure shows which case it was.
        Assert.Equal((name, x, y), (name, MathF.Round(_loop.Input.Stick.X, 3), MathF.Round(_loop.Input.Stick.Y, 3)));
        Assert.Equal(x == 0 && y == 0, isAtRest);
        Frame.Release();
        _loop.Step();
        Assert.Equal(Vector2.Zero, _loop.Input.Stick);
    }

    [Fact]
    public void TheJoystickAppearsUnderThePointerAndFollowsIt()
    {
        var ring = _loop.Scene.Add(JoystickView.Make(_loop.Input.Joystick)).Children[0];
        _loop.Step();
        Assert.False(ring.IsActive);

        // The first touch sets the centre, so it gives no direction yet.
        HoldAt(700, 400);
        Assert.Equal(Vector2.Zero, _loop.Input.Stick);
        HoldAt(700 + Joystick.Radius / 2, 400);
        Assert.InRange(_loop.Input.Stick.X, .3f, .5f);
        // Three radii from the centre is too far, so the ring moves to one radius from the
        // pointer, at 400 - 2 * Radius, and the stick stays at full length.
        HoldAt(700, 400 - Joystick.Radius * 3);
        Assert.Equal(-Vector2.UnitY, _loop.Input.Stick);
        Assert.True(ring.IsActive);
        // The ring has followed the pointer, so a short way back reverses the direction.
        Assert.Equal(new Vector3(700, 400 - Joystick.Radius * 2, 0), ring.Require<Rect>().Centre);
        Assert.Equal(new Vector3(700, 400 - Joystick.Radius * 3, 0), ring.Children[0].Require<Rect>().Centre);
        // One radius above the new centre is a full push upwards, although the pointer is still
        // below the point of the first touch.
        HoldAt(700, 400 - Joystick.Radius);
        Assert.Equal(Vector2.UnitY, _loop.Input.Stick);

        Frame.Release();
        _loop.Step();
        Assert.False(ring.IsActive);

        void HoldAt(float x, float y)
        {
            Frame.SetPointer(0, new Vector2(x, y), true);
            _loop.Step();
        }
    }

    [Fact]
    public void AFingerSteersAfterAReleaseOnlyWhenPressedAgain()
    {
        Pull(500);
        Assert.True(_loop.Input.Stick.Y > 0);
        // Takes the stick away and gives it back at once. The finger is still down from the first
        // pull, and that press may no longer steer.
        _loop.Control.Take(Controls.Stick).Dispose();
        Pull(900);
        Assert.Equal(Vector2.Zero, _loop.Input.Stick);

        // Lifts the finger for one step, so that the next pull counts as a new press.
        Frame.SetPointer(0, new Vector2(500, 500), false);
        _loop.Step();
        Pull(500);
        Assert.True(_loop.Input.Stick.Y > 0);

        // Leaves the pointer down at the end, so two pulls in a row are one long press.
        void Pull(float from)
        {
            Frame.SetPointer(0, new Vector2(500, from), true);
            _loop.Step();
            Frame.SetPointer(0, new Vector2(500, 900), true);
            _loop.Step();
        }
    }

    [Theory]
    [InlineData(Controls.Input)]
    [InlineData(Controls.Stick)]
    public void HeldKeysAndTheGamepadSteerAsSoonAsThePlayerMay(Controls taken)
    {
        Frame.SetKey(Key.D, true);
        Frame.PadStick = Vector2.UnitY;
        var token = _loop.Control.Take(taken);
        _loop.Step();
        // The stick rests while control is taken, but the input still counts as active.
        Assert.Equal((Vector2.Zero, true), (_loop.Input.Stick, _loop.Input.IsActive));
        token.Dispose();
        _loop.Step();
        // The key gives X and the gamepad gives Y; their sum (1, 1) is shortened to length 1.
        // Neither had to be released first.
        Assert.Equal(Vector2.Normalize(Vector2.One), _loop.Input.Stick);
    }
}
