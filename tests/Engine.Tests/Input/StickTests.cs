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

    public StickTests() => _loop.Screen.Size = Screen.Design;

    private InputFrame Frame => _loop.Input.Frame;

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
        bool isAtRest = _loop.Input.Stick == Vector2.Zero;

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

        HoldAt(700, 400);
        Assert.Equal(Vector2.Zero, _loop.Input.Stick);
        HoldAt(700 + Joystick.Radius / 2, 400);
        Assert.InRange(_loop.Input.Stick.X, .3f, .5f);
        HoldAt(700, 400 - Joystick.Radius * 3);
        Assert.Equal(-Vector2.UnitY, _loop.Input.Stick);
        Assert.True(ring.IsActive);
        // The ring has followed the pointer, so a short way back reverses the direction.
        Assert.Equal(new Vector3(700, 400 - Joystick.Radius * 2, 0), ring.Require<Rect>().Centre);
        Assert.Equal(new Vector3(700, 400 - Joystick.Radius * 3, 0), ring.Children[0].Require<Rect>().Centre);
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

    public static TheoryData<string, Action<InputFrame>, Action<InputFrame>> Held => new()
    {
        { "key", frame => frame.SetKey(Key.W, true), frame => frame.SetKey(Key.W, false) },
        { "gamepad", frame => frame.PadStick = Vector2.UnitY, frame => frame.PadStick = default },
        { "mouse", frame => frame.SetPointer(0, new Vector2(500, 900), true), frame => frame.SetPointer(0, new Vector2(500, 500), false) },
    };

    [Theory]
    [MemberData(nameof(Held))]
    public void HeldInputSteersAfterAReleaseOnlyWhenPressedAgain(string name, Action<InputFrame> hold, Action<InputFrame> lift)
    {
        Push();
        Assert.True(_loop.Input.Stick.Y > 0, name);

        // A window that opens and the end of the level may both release it.
        for (int i = 0; i < 2; i++)
        {
            _loop.Input.ReleaseStick();
            Assert.Equal(Vector2.Zero, _loop.Input.Stick);
            hold(Frame);
            _loop.Step();
            Assert.Equal(Vector2.Zero, _loop.Input.Stick);
        }

        lift(Frame);
        _loop.Step();
        Push();
        Assert.True(_loop.Input.Stick.Y > 0, name);

        void Push()
        {
            // The mouse has to be pressed before it can pull the stick.
            Frame.SetPointer(0, new Vector2(500, 500), name == "mouse");
            _loop.Step();
            hold(Frame);
            _loop.Step();
        }
    }

    [Fact]
    public void AHeldKeySteersAfterTheInputWasTakenButNotAfterTheStickWasOff()
    {
        Frame.SetKey(Key.D, true);
        var token = _loop.Control.Take(Controls.Input);
        _loop.Step();
        Assert.Equal((Vector2.Zero, true), (_loop.Input.Stick, _loop.Input.IsActive));
        token.Dispose();
        _loop.Step();
        Assert.Equal(Vector2.UnitX, _loop.Input.Stick);

        token = _loop.Control.Take(Controls.Stick);
        _loop.Step();
        token.Dispose();
        _loop.Step();
        Assert.Equal(Vector2.Zero, _loop.Input.Stick);
    }
}
