/*
 * Tests how DeviceReader turns device events into an InputFrame. Report plays an event into
 * Raylib, Read moves the resulting state into _frame, and the tests look at _frame. _focus stands
 * for the window gaining or losing the focus, and _isAnyKeyHeld for what the reader is told about
 * the keyboard as a whole. Raylib keeps its input state for the whole process and not per test, so
 * tests let go of what they press, and Dispose takes the pad away.
 */
using System.Numerics;
using Keepshore.Desktop.Devices;
using Keepshore.Engine.Devices;
using R3;
using Raylib_cs;
using Xunit;

namespace Keepshore.Desktop.Tests.Devices;

/// <summary>Hands the window library what a device would report.</summary>
public sealed class DeviceReaderTests : IDisposable
{
    /// <summary>The window library's numbers for its events.</summary>
    private enum Event : uint { KeyUp = 1, KeyDown = 2, PadConnected = 9, PadLeft = 10, PadButtonUp = 11, PadButtonDown = 12, PadAxis = 13 }

    /// <summary>The second one, since a device without a known layout may be the first.</summary>
    private const int Pad = 1;

    private readonly InputFrame _frame = new();
    private readonly Subject<bool> _focus = new();
    private readonly DeviceReader _reader;
    /// <summary>
    /// The reader asks for this through a function, so a test can change it halfway. While it is
    /// true, reported keys stay down.
    /// </summary>
    private bool _isAnyKeyHeld = true;

    public DeviceReaderTests()
    {
        // The library would print each event.
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        _reader = new DeviceReader(_frame, _focus, () => _isAnyKeyHeld);
        Report(Event.PadConnected, Pad);
    }

    public void Dispose()
    {
        Report(Event.PadLeft, Pad);
        _reader.Dispose();
        _focus.Dispose();
    }

    [Theory]
    [InlineData(GamepadAxis.LeftY, -1, 0, 1)]
    [InlineData(GamepadAxis.LeftY, 1, 0, -1)]
    [InlineData(GamepadAxis.LeftX, -1, -1, 0)]
    [InlineData(GamepadAxis.LeftX, 1, 1, 0)]
    public void AStickPointsWhereItIsPushed(GamepadAxis axis, int pushed, float x, float y)
    {
        // Devices count downwards, and in 32768 steps.
        Report(Event.PadAxis, Pad, (int)axis, pushed * 32768);
        // A stick pushed up is reported as -32768, which becomes -1 and, with y turned round, the
        // vector 0, 1. The x axis keeps its sign.
        _reader.Read();
        // Comes before the checks, so that a failing one doesn't leave the stick pushed for other
        // tests.
        Report(Event.PadAxis, Pad, (int)axis, 0);
        Assert.Equal(new Vector2(x, y), _frame.PadStick);
        // Losing the focus has to clear the stick at once, without another Read.
        _focus.OnNext(false);
        Assert.Equal(Vector2.Zero, _frame.PadStick);
    }

    [Theory]
    [InlineData(GamepadButton.RightFaceDown, PadButtons.Press)]
    [InlineData(GamepadButton.RightFaceRight, PadButtons.Back)]
    [InlineData(GamepadButton.LeftFaceUp, PadButtons.Up)]
    public void AButtonOfAPadIsDownWhileItIsHeld(GamepadButton device, PadButtons button)
    {
        Report(Event.PadButtonDown, Pad, (int)device);
        _reader.Read();
        Assert.Equal(button, _frame.PadButtons);
        Report(Event.PadButtonUp, Pad, (int)device);
        _reader.Read();
        Assert.Equal(PadButtons.None, _frame.PadButtons);
    }

    [Fact]
    public void AButtonThatWasPressedInAnotherProgramPressesNothing()
    {
        _focus.OnNext(false);
        Report(Event.PadButtonDown, Pad, (int)GamepadButton.RightFaceDown);
        _focus.OnNext(true);
        // The button is still held when the focus comes back, but its press happened elsewhere and
        // must not count.
        _reader.Read();
        Assert.Equal(PadButtons.None, _frame.PadPressed);
        Report(Event.PadButtonUp, Pad, (int)GamepadButton.RightFaceDown);
        // The reader has to see the button up once before the next press can count as a new one.
        _reader.Read();
        Report(Event.PadButtonDown, Pad, (int)GamepadButton.RightFaceDown);
        _reader.Read();
        Assert.Equal(PadButtons.Press, _frame.PadPressed);
        Report(Event.PadButtonUp, Pad, (int)GamepadButton.RightFaceDown);
    }

    [Theory]
    [InlineData(KeyboardKey.W, Key.W)]
    [InlineData(KeyboardKey.Five, Key.Digit5)]
    [InlineData(KeyboardKey.KpEnter, Key.Enter)]
    public void AKeyCountsEvenIfItIsUpAgainWithinTheFrame(KeyboardKey device, Key key)
    {
        Report(Event.KeyDown, (int)device);
        Report(Event.KeyUp, (int)device);
        _reader.Read();
        // Both events arrive before the Read, so the key is no longer held, but its press must not
        // be lost.
        Assert.True(_frame.Pressed.Has(key));
        Assert.False(_frame.Keys.Has(key));
    }

    /// <summary>As when the player holds it during an Alt+Tab that leads back to the game.</summary>
    [Fact]
    public void AKeyIsUpEvenIfTheWindowLibraryMissesThat()
    {
        Report(Event.KeyDown, (int)KeyboardKey.W);
        Assert.Equal([Key.W], Read());
        // No KeyUp is reported for W. The reader has to drop it because it is told that no key is
        // held at all.
        _isAnyKeyHeld = false;
        Assert.Equal([], Read());
        _isAnyKeyHeld = true;
        Report(Event.KeyDown, (int)KeyboardKey.D);
        // W must not come back with D, though the library was never told that it is up. Only a new
        // KeyDown brings it back.
        Assert.Equal([Key.D], Read());
        Report(Event.KeyDown, (int)KeyboardKey.W);
        Assert.Equal([Key.D, Key.W], Read());
        Report(Event.KeyUp, (int)KeyboardKey.W);
        Report(Event.KeyUp, (int)KeyboardKey.D);
        Assert.Equal([], Read());

        Key[] Read()
        {
            _reader.Read();
            // Lists keys in the order of the enum and not of the presses, so D stands before W.
            return [.. Enum.GetValues<Key>().Where(_frame.Keys.Has)];
        }
    }

    [Fact]
    public void AFullScreenDoesNotCoverTheProgramToWhichThePlayerGoes()
    {
        // The state in which the window library leaves a full screen.
        Raylib.SetConfigFlags(ConfigFlags.BorderlessWindowMode | ConfigFlags.TopmostWindow);
        // The loss of the focus alone must take the window from the top; no Read follows.
        _focus.OnNext(false);
        Assert.False(Raylib.IsWindowState(ConfigFlags.TopmostWindow));
    }

    /// <summary>
    /// For a pad, the numbers are the pad, the button or axis, and the axis value; for a key, only
    /// the first is used and the others stay 0. Params is a fixed buffer, which needs unsafe code.
    /// </summary>
    private static unsafe void Report(Event kind, int first, int second = 0, int third = 0)
    {
        var report = new AutomationEvent { Type = (uint)kind };
        (report.Params[0], report.Params[1], report.Params[2]) = (first, second, third);
        Raylib.PlayAutomationEvent(report);
    }
}
