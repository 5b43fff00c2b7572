using System.Runtime.InteropServices;
using Keepshore.Engine.Logging;
using Raylib_cs;

namespace Keepshore.Desktop.Windows;

/// <summary>Writes the window library's warnings to the log, and ends the program if it can't open a window.</summary>
internal sealed unsafe partial class NativeLog
{
    /// <summary>
    /// How the library begins to say that the driver has no OpenGL, only an older one, or no suitable format of pixels. Once the window is open, these numbers
    /// mean less.
    /// </summary>
    private static readonly string[] NoOpenGl = ["GLFW: Error: 65542 ", "GLFW: Error: 65543 ", "GLFW: Error: 65545 "];

    private readonly Action<string> _end;
    private readonly Callback _callback;
    private readonly List<string> _early = [];
    private Log? _log;

    /// <param name="end">Ends the program with a sentence for the player; null to print it.</param>
    public NativeLog(Action<string>? end = null)
    {
        _end = end ?? ExitWith;
        _callback = OnMessage;
        Raylib.SetTraceLogCallback((delegate* unmanaged[Cdecl]<int, sbyte*, sbyte*, void>)Marshal.GetFunctionPointerForDelegate(_callback));
    }

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    private delegate void Callback(int level, sbyte* format, sbyte* arguments);

    /// <summary>Sets the log for further warnings. The first log also gets the earlier ones.</summary>
    public void AttachTo(Log log)
    {
        _log = log;
        _early.ForEach(log.Warning);
        _early.Clear();
    }

    private void OnMessage(int level, sbyte* format, sbyte* arguments)
    {
        string text = Logging.GetLogMessage((nint)format, (nint)arguments);
        // After any of these messages the library would continue and crash the process.
        if (text.Contains("Failed to initialize GLFW", StringComparison.Ordinal))
            _end("Keepshore needs a display, but none is available.");
        if (_log is null && NoOpenGl.Any(start => text.StartsWith(start, StringComparison.Ordinal)))
            _end("Keepshore needs a display with OpenGL 3.3 or later, but none is available.");
        if (level < (int)TraceLogLevel.Warning)
            return;
        if (_log is { } log)
            log.Warning(text);
        else
            _early.Add(text);
    }

    private static void ExitWith(string sentence)
    {
        Console.Error.WriteLine(sentence);
        // There, most players have no terminal.
        if (OperatingSystem.IsWindows())
            _ = MessageBoxW(0, sentence, "Keepshore", 0);
        Environment.Exit(1);
    }

    [LibraryImport("user32.dll", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBoxW(nint owner, string text, string title, uint kind);
}
