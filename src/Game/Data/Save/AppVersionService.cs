using Keepshore.Game.Platform;

namespace Keepshore.Game.Data.Save;

/// <summary>Provides the version of the running program.</summary>
public interface IAppVersionService
{
    Version Version { get; }
}

/// <summary>The version of the running program, in the form in which saves and migrations compare it.</summary>
public sealed class AppVersionService(PlatformFacts facts) : IAppVersionService
{
    public Version Version { get; } = Version.Parse(facts.ApplicationVersion);
}
