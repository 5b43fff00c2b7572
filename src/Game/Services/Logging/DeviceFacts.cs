using System.Runtime.InteropServices;
using Keepshore.Engine.Display;
using Keepshore.Engine.Storage;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Services.Logging;

/// <summary>
/// Facts about the program and the machine that <see cref="RemoteLogger"/> adds to every message. The id is random, so it tells nothing about the player
/// or the computer.
/// </summary>
public sealed class DeviceFacts
{
    private const string InstallationKey = "Logger.Installation.Id";
    private const string Unknown = "unknown";
    private const string ProcessorFile = "/proc/cpuinfo", ProcessorLine = "model name";

    private readonly PlatformFacts _platform;
    private readonly Preferences _preferences;
    private readonly Screen _screen;

    public DeviceFacts(PlatformFacts platform, Preferences preferences, Screen screen)
    {
        (_platform, _preferences, _screen) = (platform, preferences, screen);
        if (preferences.Has(InstallationKey))
            return;
        preferences.Set(InstallationKey, Guid.NewGuid().ToString("N"));
        preferences.BeginSave();
    }

    /// <summary>Some facts are known only when the window is open, so this is read for each message.</summary>
    public IReadOnlyList<KeyValuePair<string, string>> All =>
    [
        new("platform", _platform.Platform.ToString()),
        new("os", RuntimeInformation.OSDescription),
        new("device", Unknown),
        new("deviceUid", _preferences.GetString(InstallationKey)),
        new("resolution", $"{_screen.Size.X} x {_screen.Size.Y}"),
        new("appVersion", _platform.ApplicationVersion),
        new("cpu", Processor),
        new("opengl", _screen.Graphics.Length > 0 ? _screen.Graphics : Unknown),
        new("memorySize", $"{GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20}"),
        new("gpuMemorySize", Unknown),
    ];

    private string Processor => field ??= $"{ReadProcessorName() ?? $"{RuntimeInformation.ProcessArchitecture}"} x {Environment.ProcessorCount}";

    private static string? ReadProcessorName()
    {
        if (OperatingSystem.IsWindows())
            return Environment.GetEnvironmentVariable("PROCESSOR_IDENTIFIER");
        try
        {
            return File.ReadLines(ProcessorFile).FirstOrDefault(static line => line.StartsWith(ProcessorLine, StringComparison.Ordinal))?.Split(':')[1].Trim();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
