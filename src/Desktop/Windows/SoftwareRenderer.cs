using System.Runtime.InteropServices;

namespace Keepshore.Desktop.Windows;

/// <summary>Settings of Mesa's software renderer, which draws on Linux where there is no graphics card.</summary>
public static partial class SoftwareRenderer
{
    /// <summary>
    /// Lets it draw on the calling thread only, because its own threads crash the program about once in several hours of play. Call this before other
    /// threads start: native libraries read the environment without a lock. Drivers of graphics cards ignore the variable, so it can be set before it is
    /// known who will draw. A number that the player has set himself stays.
    /// </summary>
    public static void AvoidThreads()
    {
        // The methods of .NET change a copy of the environment, which native libraries don't see.
        if (OperatingSystem.IsLinux())
            _ = setenv("LP_NUM_THREADS", "0", overwrite: 0);
    }

    [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int setenv(string name, string value, int overwrite);
}
