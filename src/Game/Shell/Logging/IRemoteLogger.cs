namespace Keepshore.Game.Shell.Logging;

/// <summary>Passes log lines on to those who look after the game.</summary>
public interface IRemoteLogger
{
    /// <summary>Which levels are passed on.</summary>
    ELogLevel LogLevelMask { get; }

    void OverrideLogLevelMask(ELogLevel levelMask);

    /// <summary>Tells more with each message; the first of a name stays.</summary>
    void AddCustomProperty(string name, Func<string> valueGetter);

    void RemoveCustomProperty(string name);
}
