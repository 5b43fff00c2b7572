using System.Globalization;
using System.Text;
using Keepshore.Engine.Storage;
using Keepshore.Game.Data.Config;
using Newtonsoft.Json;

namespace Keepshore.Game.Services.Logging;

/// <summary>Passes log lines on to the <see cref="ILogTarget"/>.</summary>
public interface IRemoteLogger
{
    /// <summary>Levels that are passed on.</summary>
    ELogLevel LogLevelMask { get; }

    void OverrideLogLevelMask(ELogLevel levelMask);

    /// <summary>Adds a property to each message, unless there is one with this name.</summary>
    void AddCustomProperty(string name, Func<string> valueGetter);

    void RemoveCustomProperty(string name);
}

/// <summary>Turns log lines into JSON objects and passes them on one by one. It ignores all lines after the first exception of a run.</summary>
public sealed class RemoteLogger(
    RemoteLoggerSettings settings, ILogTarget target, DeviceFacts device, Preferences preferences, Log log, Lifetime lifetime)
    : IRemoteLogger, IInitializable, ITickable, IDisposable
{
    private const string SessionKey = "Logger.Session.Number";
    private const int MaxWaiting = 64;
    private const int MaxMessageLength = 1024;
    private const int MaxTraceLength = 4096;

    private readonly List<KeyValuePair<string, Func<string>>> _customProperties = [];
    private readonly Queue<string> _messages = new(MaxWaiting);
    private readonly StringBuilder _text = new(8192);
    private string _session = "";
    private bool _hasException;

    public ELogLevel LogLevelMask { get; private set; } = settings.LogLevelsMask;

    public void OverrideLogLevelMask(ELogLevel levelMask) => LogLevelMask = levelMask;

    public void AddCustomProperty(string name, Func<string> valueGetter)
    {
        if (!_customProperties.Exists(property => property.Key == name))
            _customProperties.Add(new(name, valueGetter));
    }

    public void RemoveCustomProperty(string name) => _customProperties.RemoveAll(property => property.Key == name);

    public void Initialize()
    {
        int session = preferences.GetInt(SessionKey) + 1;
        preferences.Set(SessionKey, session);
        preferences.BeginSave();
        _session = session.ToString(CultureInfo.InvariantCulture);
        log.Entries.Subscribe(Receive).TiedTo(lifetime);
    }

    public void Tick()
    {
        while (!target.IsBusy && _messages.TryDequeue(out string? message))
            target.Send(message);
    }

    /// <summary>Sends what other services logged while they ended, unless the target is still busy.</summary>
    public void Dispose() => Tick();

    private static ELogLevel LevelOf(LogKind kind) => kind switch
    {
        LogKind.Exception => ELogLevel.Exception,
        LogKind.Error => ELogLevel.Error,
        LogKind.Assert => ELogLevel.Assert,
        LogKind.Warning => ELogLevel.Warning,
        LogKind.Info => ELogLevel.Log,
        _ => ELogLevel.None,
    };

    /// <summary>
    /// Whether a line contains a name in brackets, as in "[Pools] ready". Lines of the kind <see cref="LogKind.Info"/> without one are not passed on.
    /// </summary>
    private static bool HasTag(string text)
    {
        int start = text.IndexOf('[');
        return start >= 0 && text.IndexOf(']', start) > start + 1;
    }

    private static string Clamp(string text, int length) => text.Length > length ? text[..length] : text;

    private void Receive(LogEntry entry)
    {
        if (_hasException)
            return;
        var level = LevelOf(entry.Kind);
        _hasException = level == ELogLevel.Exception;
        if ((level & LogLevelMask) == 0 || level == ELogLevel.Log && !HasTag(entry.Text))
            return;
        string message = ToJson(level, entry);
        if (_messages.Count == MaxWaiting)
            _messages.Dequeue();
        _messages.Enqueue(message);
    }

    private string ToJson(ELogLevel level, LogEntry entry)
    {
        _text.Clear();
        using var json = new JsonTextWriter(new StringWriter(_text, CultureInfo.InvariantCulture));
        json.WriteStartObject();
        Add("level", level.ToString());
        Add("shortMessage", Clamp(entry.Text, MaxMessageLength));
        Add("stackTrace", Clamp(entry.Trace, MaxTraceLength));
        Add("session", _session);
        Add("source", settings.Source);
        foreach (var (name, value) in device.All)
            Add(name, value);
        foreach (var (name, value) in _customProperties)
            Add(name, value());
        json.WriteEndObject();
        return _text.ToString();

        void Add(string name, string value)
        {
            json.WritePropertyName(name);
            json.WriteValue(value);
        }
    }
}

/// <summary>Which log lines are passed on, and where to.</summary>
/// <param name="Host">An https address. Without one, messages stay in a file of the player's folder.</param>
/// <param name="Source">Name of this game, to distinguish it from others on the same host.</param>
public sealed record RemoteLoggerSettings(string Host = "", string Source = "keepshore", ELogLevel LogLevelsMask = ELogLevel.Exception | ELogLevel.Error);
