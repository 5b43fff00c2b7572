using System.Runtime.InteropServices;

namespace Keepshore.Desktop.Awake;

/// <summary>Keeps the screen on with a power request, which ends with the process.</summary>
internal sealed unsafe partial class WindowsRequest : IDisposable
{
    private const int DisplayRequired = 0, SimpleReason = 1;

    private readonly nint _request;

    public WindowsRequest()
    {
        fixed (char* text = "A game is running")
        {
            var reason = new Reason { Flags = SimpleReason, Text = text };
            _request = PowerCreateRequest(&reason);
        }
        if (IsValid)
            _ = PowerSetRequest(_request, DisplayRequired);
    }

    private bool IsValid => _request is not (0 or -1);

    public void Dispose()
    {
        if (IsValid)
            _ = CloseHandle(_request);
    }

    [LibraryImport("kernel32.dll")]
    private static partial nint PowerCreateRequest(Reason* reason);

    [LibraryImport("kernel32.dll")]
    private static partial int PowerSetRequest(nint request, int type);

    [LibraryImport("kernel32.dll")]
    private static partial int CloseHandle(nint handle);

    /// <summary>In the system's structure, the text shares its memory with a larger record. The unused fields only give it the same size.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct Reason
    {
        public uint Version;
        public uint Flags;
        public char* Text;
        public nint Unused1;
        public nint Unused2;
    }
}
