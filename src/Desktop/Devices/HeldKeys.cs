namespace Keepshore.Desktop.Devices;

/// <summary>
/// Asks the system whether any key is held. The window library misses that a key is let go while another program reads the keyboard, as during an Alt+Tab
/// that leads back to the game. Works on X11 only; elsewhere the library misses nothing, and the answer is always yes.
/// </summary>
internal sealed unsafe class HeldKeys : IDisposable
{
    /// <summary>Size of the answer, which has a bit for each key.</summary>
    private const int Length = 32;

    private readonly nint _display = X11.IsAvailable ? X11.XOpenDisplay(0) : 0;

    /// <summary>Whether the answer was ever yes. A server that hides the keys from this connection always says no.</summary>
    private bool _isTrusted;

    public bool HasAny()
    {
        if (_display == 0)
            return true;
        byte* keys = stackalloc byte[Length];
        _ = X11.XQueryKeymap(_display, keys);
        bool hasAny = new ReadOnlySpan<byte>(keys, Length).ContainsAnyExcept((byte)0);
        _isTrusted |= hasAny;
        return hasAny || !_isTrusted;
    }

    public void Dispose()
    {
        if (_display != 0)
            _ = X11.XCloseDisplay(_display);
    }
}
