namespace Keepshore.Game.Shell;

/// <summary>What the game must know of the machine it runs on.</summary>
/// <param name="SystemLanguage">The English name of the language that the machine speaks.</param>
/// <param name="DataFolder">Where the save lies, for the player to read.</param>
public sealed record PlatformFacts(string ApplicationVersion, EPlatform Platform = EPlatform.Desktop, string DataFolder = "", string SystemLanguage = "English");
