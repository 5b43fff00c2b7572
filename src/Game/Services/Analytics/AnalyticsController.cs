using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Services.Scenes;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Keepshore.Game.Services.Analytics;

/// <summary>
/// Passes those of the game's events on to the publisher that <see cref="TrackedEvents"/> lists, and ignores all others. Events before the publisher is
/// ready are kept and sent later, in order. An event that lacks a required parameter isn't sent, and the log reports it.
/// </summary>
public sealed class AnalyticsController(
    SignalBus signals, GameConfig config, ISceneController scenes, IRemoteConfigController remoteConfig, IPelorin pelorin, Lifetime lifetime, Log log)
    : IAnalyticWrapper, IInitializable
{
    private readonly List<(string Key, IReadOnlyDictionary<string, object>? Parameters)> _waiting = [];

    public void Initialize()
    {
        signals.GetStream<SignalAnalyticsCustomSend>().Subscribe(sent => Event(sent.EventName, sent.EventData)).TiedTo(lifetime);
        remoteConfig.OnInitialized.Subscribe(_ => SendWaiting()).TiedTo(lifetime);
    }

    public void Event(string key, IReadOnlyDictionary<string, object>? parameters)
    {
        if (!config.usePelorin)
            return;
        if (pelorin.IsInitialized)
            log.Guard(Send, new SentEvent(key, parameters, scenes.CurrentLevelIndexForAnalytics), this);
        else
            _waiting.Add((key, parameters));
    }

    private void SendWaiting()
    {
        foreach (var (key, parameters) in _waiting)
            Event(key, parameters);
        _waiting.Clear();
    }

    private void Send(SentEvent sent)
    {
        var calls = TrackedEvents.Find(sent.Key, config.missionsEnable);
        // Reads all parameters before the first call, so that no call is made when one is missing.
        foreach (var (call, line) in calls.Select(call => call.Of(sent)).ToArray())
        {
            pelorin.Track(call);
            if (line is not null)
                log.Info(line);
        }
    }
}

public readonly record struct SignalAnalyticsCustomSend(string EventName, IReadOnlyDictionary<string, object>? EventData = null);

internal static class AnalyticsSignals
{
    public static void SendAnalytics(this SignalBus signals, string name, params ReadOnlySpan<(string Key, object Value)> parameters)
    {
        var values = new Dictionary<string, object>();
        foreach (var (key, value) in parameters)
            values[key] = value;
        signals.Fire(new SignalAnalyticsCustomSend(name, values));
    }
}

/// <summary>An event for the publisher. Reading a parameter that is missing or has another type throws.</summary>
internal sealed record SentEvent(string Key, IReadOnlyDictionary<string, object>? Parameters, int IslandNumber)
{
    public string? Text(string name) => (string?)Get(name);

    public int Int(string name) => (int)Get(name);

    public string? AnyText(string name) => Get(name).ToString();

    public string Names() => string.Join(',', All.Keys);

    public string Json() => JsonConvert.SerializeObject(All);

    /// <summary>Returns several text parameters as a JSON object, with additional properties if given.</summary>
    public string Json(string[] names, params ReadOnlySpan<JProperty> more)
        => new JObject([.. names.Select(name => new JProperty(name, Text(name))), .. more]).ToString(Formatting.Indented);

    private IReadOnlyDictionary<string, object> All => Parameters ?? throw new ArgumentException($"{Key} needs parameters");

    private object Get(string name) => All.TryGetValue(name, out object? value) ? value : throw new ArgumentException($"{Key} needs {name}");
}
