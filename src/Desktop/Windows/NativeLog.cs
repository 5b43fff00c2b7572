using System.Runtime.InteropServices;
using Keepshore.Engine.Logging;
using Raylib_cs;

namespace Keepshore.Desktop.Windows;

/// <summary>Brings the window library's own messages into the log, and ends the program when it can open no window.</summary>
internal sealed unsafe class NativeLog
{
    private readonly Callback _callback;
    private readonly List<string> _early = [];
    private Log? _log;

    public NativeLog()
    {
        _callback = Hear;
        Raylib.SetTraceLogCallback((delegate* unmanaged[Cdecl]<int, sbyte*, sbyte*, void>)Marshal.GetFunctionPointerForDelegate(_callback));
    }

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    private delegate void Callback(int level, sbyte* format, sbyte* arguments);

    /// <summary>True when pictures are computed without a graphics card.</summary>
    public bool IsSoftwareRenderer { get; private set; }

    /// <summary>From now on, and what was said before.</summary>
    public void TellTo(Log log)
    {
        _log = log;
        _early.ForEach(log.Warning);
        _early.Clear();
    }

    private void Hear(int level, sbyte* format, sbyte* arguments)
    {
        string text = Logging.GetLogMessage((nint)format, (nint)arguments);
        if (text.Contains("Renderer:", StringComparison.Ordinal))
            IsSoftwareRenderer = text.Contains("llvmpipe", StringComparison.OrdinalIgnoreCase) || text.Contains("softpipe", StringComparison.OrdinalIgnoreCase)
                || text.Contains("swrast", StringComparison.OrdinalIgnoreCase) || text.Contains("GDI Generic", StringComparison.OrdinalIgnoreCase);
        // The library goes on after this and would crash the process.
        if (text.Contains("Failed to initialize GLFW", StringComparison.Ordinal))
            End("Keepshore needs a display, and none can be reached.");
        if (text.Contains("Failed to initialize Window", StringComparison.Ordinal))
            End("Keepshore needs a display with OpenGL 3.3 or later, and none can be had.");
        if (level < (int)TraceLogLevel.Warning)
            return;
        if (_log is { } log)
            log.Warning(text);
        else
            _early.Add(text);
    }

    private static void End(string sentence)
    {
        Console.Error.WriteLine(sentence);
        Environment.Exit(1);
    }
}
