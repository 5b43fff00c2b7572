/*
 * Holds one power assertion from construction to Dispose, which lets the display sleep again. A
 * refusal is remembered in a flag rather than thrown, whereas a missing framework or function
 * throws, and ScreenAwake then goes on without a request.
 */
using System.Runtime.InteropServices;

namespace Keepshore.Desktop.Awake;

/// <summary>Keeps the screen on with a power assertion, which the system releases when the process ends.</summary>
internal sealed partial class MacRequest : IDisposable
{
    private const string Power = "/System/Library/Frameworks/IOKit.framework/IOKit",
        Foundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";
    private const uint Utf8 = 0x08000100, On = 255;

    private readonly uint _assertion;
    /// <summary>
    /// The identifier only means something if the call succeeded, so Dispose relies on this flag.
    /// </summary>
    private readonly bool _isHeld;

    public MacRequest()
    {
        nint type = CFStringCreateWithCString(0, "PreventUserIdleDisplaySleep", Utf8), reason = CFStringCreateWithCString(0, "A game is running", Utf8);
        _isHeld = IOPMAssertionCreateWithName(type, On, reason, out _assertion) == 0;
        // The strings were made by a Create function, so this code owns them and must release
        // them, whether or not the assertion was granted.
        CFRelease(type);
        CFRelease(reason);
    }

    public void Dispose()
    {
        if (_isHeld)
            _ = IOPMAssertionRelease(_assertion);
    }

    [LibraryImport(Power)]
    private static partial int IOPMAssertionCreateWithName(nint type, uint level, nint reason, out uint assertion);

    [LibraryImport(Power)]
    private static partial int IOPMAssertionRelease(uint assertion);

    /// <summary>
    /// The marshalling must match the encoding passed in, which is UTF-8. An allocator of 0 selects
    /// the default one.
    /// </summary>
    [LibraryImport(Foundation, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint CFStringCreateWithCString(nint allocator, string text, uint encoding);

    [LibraryImport(Foundation)]
    private static partial void CFRelease(nint item);
}
