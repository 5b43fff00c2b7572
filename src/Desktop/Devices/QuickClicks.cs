using System.Numerics;
using System.Runtime.InteropServices;

namespace Keepshore.Desktop.Devices;

/// <summary>
/// Finds clicks that were shorter than a frame. The window library reads the state of a button only once per frame, so they would be lost: quick ones on a
/// slow machine, and taps on a touchpad or a touch screen, which many drivers report as a press and a release at once. Works on X11 and Windows; elsewhere
/// it finds none.
/// </summary>
internal sealed unsafe partial class QuickClicks : IDisposable
{
    private const int GenericEvent = 35, RawButtonPress = 15, AllMasterDevices = 1, LeftButton = 1;

    private readonly ClickHook? _hook = OperatingSystem.IsWindows() ? new ClickHook() : null;
    private readonly nint _display;
    private readonly int _extension;

    /// <summary>Number of presses in the last frame that the window library has not reported yet.</summary>
    private int _unreported;

    /// <summary>Where the mouse was at the end of that frame.</summary>
    private Vector2 _place;

    public QuickClicks()
    {
        if (!X11.IsAvailable || !NativeLibrary.TryLoad("libXi.so.6", out _))
            return;
        nint display = X11.XOpenDisplay(0);
        if (display == 0)
            return;
        int major = 2, minor = 1;
        if (XQueryExtension(display, "XInputExtension", out _extension, out _, out _) == 0 || XIQueryVersion(display, ref major, ref minor) != 0)
        {
            _ = X11.XCloseDisplay(display);
            return;
        }
        uint wanted = 1u << RawButtonPress;
        var mask = new EventMask { Device = AllMasterDevices, Length = sizeof(uint), Bits = &wanted };
        _ = XISelectEvents(display, XDefaultRootWindow(display), &mask, 1);
        _ = X11.XFlush(display);
        _display = display;
    }

    /// <summary>Returns the place of a click that the window library missed, or null. Call it once per frame.</summary>
    /// <param name="isReported">Whether the library has reported a press in this frame.</param>
    /// <param name="mouse">Where the mouse is now.</param>
    public Vector2? Take(bool isReported, Vector2 mouse) => Take(CountPresses(), isReported, mouse);

    /// <param name="fresh">Number of presses since the last call.</param>
    internal Vector2? Take(int fresh, bool isReported, Vector2 mouse)
    {
        // The library may report a press one frame later, so it counts as missed only after that. By then, the player may point at something else.
        Vector2? missed = _unreported > 0 && !isReported ? _place : null;
        (_unreported, _place) = (isReported ? 0 : fresh, mouse);
        return missed;
    }

    /// <summary>Forgets the clicks since the last frame. Call it when the window gets the focus, because they were meant for other programs.</summary>
    public void Clear()
    {
        CountPresses();
        _unreported = 0;
    }

    public void Dispose()
    {
        _hook?.Dispose();
        if (_display != 0)
            _ = X11.XCloseDisplay(_display);
    }

    private int CountPresses()
    {
        int count = _hook?.Take() ?? 0;
        // The size of an XEvent.
        byte* buffer = stackalloc byte[192];
        var cookie = (Cookie*)buffer;
        while (_display != 0 && XPending(_display) > 0)
        {
            _ = XNextEvent(_display, buffer);
            if (cookie->Type != GenericEvent || cookie->Extension != _extension || XGetEventData(_display, buffer) == 0)
                continue;
            if (cookie->Kind == RawButtonPress && cookie->Data->Button == LeftButton)
                count++;
            XFreeEventData(_display, buffer);
        }
        return count;
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int XQueryExtension(nint display, string name, out int extension, out int firstEvent, out int firstError);

    [LibraryImport("libX11.so.6")]
    private static partial int XPending(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XNextEvent(nint display, byte* buffer);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetEventData(nint display, byte* cookie);

    [LibraryImport("libX11.so.6")]
    private static partial void XFreeEventData(nint display, byte* cookie);

    [LibraryImport("libXi.so.6")]
    private static partial int XIQueryVersion(nint display, ref int major, ref int minor);

    [LibraryImport("libXi.so.6")]
    private static partial int XISelectEvents(nint display, nint window, EventMask* masks, int count);

    [StructLayout(LayoutKind.Sequential)]
    private struct EventMask
    {
        public int Device;
        public int Length;
        public uint* Bits;
    }

    [StructLayout(LayoutKind.Explicit)]
    private struct Cookie
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(32)] public int Extension;
        [FieldOffset(36)] public int Kind;
        [FieldOffset(48)] public RawEvent* Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    private struct RawEvent
    {
        [FieldOffset(56)] public int Button;
    }
}
