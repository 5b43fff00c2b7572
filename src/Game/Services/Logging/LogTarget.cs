using Keepshore.Engine.Storage;
using Keepshore.Engine.Web;

namespace Keepshore.Game.Services.Logging;

/// <summary>Receives finished messages, one at a time.</summary>
public interface ILogTarget
{
    bool IsBusy { get; }

    void Send(string message);
}

/// <summary>Sends messages to the host in the settings, or writes them to a file if there is no valid one.</summary>
public sealed class LogTarget : ILogTarget, IDisposable
{
    public const string FileName = "log.jsonl";

    private readonly LineFile _file;
    private readonly WebPost? _host;

    public LogTarget(RemoteLoggerSettings settings, IFileStore files, Log log)
    {
        _file = new LineFile(files, FileName);
        if (settings.Host == "")
            return;
        try
        {
            _host = new WebPost(new Uri(settings.Host));
        }
        catch (Exception e) when (e is UriFormatException or ArgumentException)
        {
            log.Warning($"[{nameof(LogTarget)}] Log messages are written to a file: {e.Message}");
        }
    }

    public bool IsBusy => _host is { IsBusy: true };

    public void Send(string message)
    {
        if (_host is null)
            _file.Add(message);
        else
            _host.Send(message);
    }

    public void Dispose() => _host?.Dispose();
}
