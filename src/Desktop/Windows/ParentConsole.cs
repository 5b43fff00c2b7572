using System.Runtime.InteropServices;

namespace Keepshore.Desktop.Windows;

/// <summary>Connects the program to the terminal that started it. On Windows, a program without a console of its own would write nowhere.</summary>
public static partial class ParentConsole
{
    private const uint ParentProcess = uint.MaxValue;
    private const int Output = -11, Errors = -12, File = 1, Pipe = 3;

    /// <summary>Has to be called before the first use of <see cref="Console"/>. Does nothing without a terminal.</summary>
    public static void Attach()
    {
        if (!OperatingSystem.IsWindows())
            return;
        var (output, errors) = (GetStdHandle(Output), GetStdHandle(Errors));
        if (AttachConsole(ParentProcess) == 0)
            return;
        KeepRedirected(Output, output);
        KeepRedirected(Errors, errors);
    }

    /// <summary>Continues to write to a file or a pipe, which the console may have replaced.</summary>
    private static void KeepRedirected(int stream, nint handle)
    {
        if (GetFileType(handle) is File or Pipe)
            _ = SetStdHandle(stream, handle);
    }

    [LibraryImport("kernel32.dll")]
    private static partial int AttachConsole(uint process);

    [LibraryImport("kernel32.dll")]
    private static partial nint GetStdHandle(int stream);

    [LibraryImport("kernel32.dll")]
    private static partial int SetStdHandle(int stream, nint handle);

    [LibraryImport("kernel32.dll")]
    private static partial int GetFileType(nint handle);
}
