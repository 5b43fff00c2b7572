using System.Runtime.InteropServices;
using Keepshore.Engine.Logging;
using Raylib_cs;

namespace Keepshore.Desktop.Windows;

/// <summary>Writes the window library's warnings to the log, and ends the program if it can't open a window.</summary>
internal sealed unsafe class NativeLog
{
    private readonly Callback _callback;
    private readonly List<string> _early = [];
    private Log? _log;

    public NativeLog()
    {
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
        // After either of these messages the library would continue and crash the process.
        if (text.Contains("Failed to initialize GLFW", StringComparison.Ordinal))
            ExitWith("Keepshore needs a display, but none is available.");
        if (text.Contains("Failed to initialize Window", StringComparison.Ordinal))
            ExitWith("Keepshore needs a display with OpenGL 3.3 or later, but none is available.");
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
        Environment.Exit(1);
    }
}
