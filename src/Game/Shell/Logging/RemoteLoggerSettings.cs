namespace Keepshore.Game.Shell.Logging;

/// <summary>Where log messages go.</summary>
/// <param name="Host">An https address; without one they stay in a file of the player's folder.</param>
/// <param name="Source">The name of this game among others that use the host.</param>
public sealed record RemoteLoggerSettings(string Host = "", string Source = "keepshore", ELogLevel LogLevelsMask = ELogLevel.Exception | ELogLevel.Error)
{
    /// <summary>Where the assets may have them.</summary>
    public const string Path = "Settings/RemoteLogger";
}
