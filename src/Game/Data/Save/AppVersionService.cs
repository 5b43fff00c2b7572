using Keepshore.Game.Platform;

namespace Keepshore.Game.Data.Save;

/// <summary>Provides the version of the running program.</summary>
public interface IAppVersionService
{
    Version Version { get; }
}

/// <inheritdoc cref="IAppVersionService"/>
public sealed class AppVersionService(PlatformFacts facts) : IAppVersionService
{
    public Version Version { get; } = Version.Parse(facts.ApplicationVersion);
}
