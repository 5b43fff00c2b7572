namespace Keepshore.Game.Shell;

/// <summary>What the game must know of the machine it runs on.</summary>
public sealed record PlatformFacts(string ApplicationVersion, EPlatform Platform = EPlatform.Desktop);
