namespace Keepshore.Game.Shell.Logging;

/// <summary>Takes finished messages, one at a time.</summary>
public interface ILogTarget
{
    bool IsBusy { get; }

    void Send(string message);
}
