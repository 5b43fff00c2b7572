using System.Runtime.InteropServices;
using Keepshore.Engine.Display;
using Keepshore.Engine.Storage;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Shell.Logging;

/// <summary>
/// Facts about the program and the machine that <see cref="RemoteLogger"/> adds to every message. The id is random, so it tells nothing about the player
/// or the computer.
/// </summary>
public sealed class DeviceFacts
{
    private const string InstallationKey = "Logger.Installation.Id";
    private const string Unknown = "unknown";

    public DeviceFacts(PlatformFacts platform, Preferences preferences, Screen screen)
    {
        if (!preferences.Has(InstallationKey))
        {
            preferences.Set(InstallationKey, Guid.NewGuid().ToString("N"));
            preferences.BeginSave();
        }
        long megabytes = GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20;
        All =
        [
            new("platform", platform.Platform.ToString()),
            new("os", RuntimeInformation.OSDescription),
            new("device", Unknown),
            new("deviceUid", preferences.GetString(InstallationKey)),
            new("resolution", $"{screen.Size.X} x {screen.Size.Y}"),
            new("appVersion", platform.ApplicationVersion),
            new("cpu", $"{RuntimeInformation.ProcessArchitecture} x {Environment.ProcessorCount}"),
            new("opengl", Unknown),
            new("memorySize", $"{megabytes}"),
            new("gpuMemorySize", Unknown),
        ];
    }

    public IReadOnlyList<KeyValuePair<string, string>> All { get; }
}
