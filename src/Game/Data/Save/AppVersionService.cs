using Keepshore.Game.Shell;

namespace Keepshore.Game.Data.Save;

/// <summary>The version of this program, as saves and migrations compare it.</summary>
public sealed class AppVersionService(PlatformFacts facts) : IAppVersionService
{
    public Version Version { get; } = Version.Parse(facts.ApplicationVersion);
}
