namespace Keepshore.Game.Platform;

/// <summary>Facts about the machine, the program and this run of it.</summary>
/// <param name="SystemLanguage">English name of the system's language.</param>
/// <param name="Build">Distinguishes builds of one version; empty if it is unknown.</param>
/// <param name="Folder">Place of the player's files; empty if they are not on a disk.</param>
public sealed record PlatformFacts(
    string ApplicationVersion, EPlatform Platform = EPlatform.Desktop, string SystemLanguage = "English", string Build = "", string Folder = "")
{
    public Experiment Experiment { get; init; } = new();
}

public enum EPlatform { Desktop, Android }
