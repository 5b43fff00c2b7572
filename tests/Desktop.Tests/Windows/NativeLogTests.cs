/*
 * Sends a failed-context message of the window library through Raylib's trace log and checks that
 * NativeLog calls its callback once, with a reason that names OpenGL 3.3.
 */
using Keepshore.Desktop.Windows;
using Raylib_cs;
using Xunit;

namespace Keepshore.Desktop.Tests.Windows;

public sealed unsafe class NativeLogTests : IDisposable
{
    private readonly List<string> _ends = [];
    private readonly NativeLog _log;

    public NativeLogTests() => _log = new NativeLog(_ends.Add);

    public void Dispose()
    {
        // Raylib holds one callback for the whole process, so it is cleared while KeepAlive still
        // keeps the log from being collected.
        Raylib.SetTraceLogCallback(null);
        GC.KeepAlive(_log);
    }

    /// <summary>What the window library says on Linux and on Windows, before it crashes.</summary>
    [Theory]
    [InlineData("GLFW: Error: 65543 Description: GLX: Failed to create context: GLXBadFBConfig")]
    [InlineData("GLFW: Error: 65542 Description: WGL: The driver does not appear to support OpenGL")]
    public void WithAnOldDriverTheProgramEndsWithTheReason(string message)
    {
        Raylib.TraceLog(TraceLogLevel.Warning, message);
        Assert.Contains("OpenGL 3.3", Assert.Single(_ends));
    }
}
