namespace Keepshore.Game.Shell;

/// <summary>What the game must know of the machine it runs on.</summary>
/// <param name="DataFolder">Where the save lies, for the player to read.</param>
public sealed record PlatformFacts(string ApplicationVersion, EPlatform Platform = EPlatform.Desktop, string DataFolder = "");
