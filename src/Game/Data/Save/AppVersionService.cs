using Keepshore.Game.Shell;

namespace Keepshore.Game.Data.Save;

/// <summary>Tells which version of the program runs.</summary>
public interface IAppVersionService
{
    Version Version { get; }
}

/// <summary>The version of this program, as saves and migrations compare it.</summary>
public sealed class AppVersionService(PlatformFacts facts) : IAppVersionService
{
    public Version Version { get; } = Version.Parse(facts.ApplicationVersion);
}
