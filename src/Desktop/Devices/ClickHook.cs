/*
 * Installs a mouse hook for the thread that creates the object, adds up the presses in its
 * callback, and hands out the sum through Take, which starts again from zero.
 */
using System.Runtime.InteropServices;

namespace Keepshore.Desktop.Devices;

/// <summary>Counts the presses of the left button that Windows hands to this thread.</summary>
internal sealed partial class ClickHook : IDisposable
{
    private const int MouseMessages = 7, Taken = 0, LeftButtonDown = 0x0201;

    /// <summary>
    /// Windows gets only a bare pointer, which does not keep the delegate alive. Without this
    /// field, the garbage collector could free it while the hook still calls it.
    /// </summary>
    private readonly Callback _callback;
    private readonly nint _hook;
    private int _count;

    public ClickHook()
    {
        _callback = OnMessage;
        _hook = SetWindowsHookExW(MouseMessages, Marshal.GetFunctionPointerForDelegate(_callback), 0, GetCurrentThreadId());
    }

    private delegate nint Callback(int code, nint message, nint details);

    /// <summary>Returns the number of presses since the last call.</summary>
    public int Take()
    {
        int count = _count;
        _count = 0;
        return count;
    }

    public void Dispose() => _ = UnhookWindowsHookEx(_hook);

    private nint OnMessage(int code, nint message, nint details)
    {
        // Another code can mean that the message was only looked at and stays in the queue, so
        // counting it too would count one press twice.
        if (code == Taken && message == LeftButtonDown)
            _count++;
        return CallNextHookEx(0, code, message, details);
    }

    [LibraryImport("user32.dll")]
    private static partial nint SetWindowsHookExW(int kind, nint callback, nint module, uint thread);

    [LibraryImport("user32.dll")]
    private static partial int UnhookWindowsHookEx(nint hook);

    [LibraryImport("user32.dll")]
    private static partial nint CallNextHookEx(nint hook, int code, nint message, nint details);

    [LibraryImport("kernel32.dll")]
    private static partial uint GetCurrentThreadId();
}
