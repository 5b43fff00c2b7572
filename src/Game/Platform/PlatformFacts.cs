namespace Keepshore.Game.Platform;

/// <summary>Facts about the machine and the program.</summary>
/// <param name="SystemLanguage">English name of the system's language.</param>
public sealed record PlatformFacts(string ApplicationVersion, EPlatform Platform = EPlatform.Desktop, string SystemLanguage = "English");

public enum EPlatform { Desktop, Android }
