using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Shell.Remote;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Shell.Signals;
using R3;

namespace Keepshore.Game.Shell.Analytics;

/// <summary>
/// Passes the game's events on to the publisher. Those that come before he is ready wait for him, in order.
/// An event that lacks something is logged and harms nobody else.
/// </summary>
public sealed class AnalyticsController(
    SignalBus signals,
    GameConfig config,
    ISceneController scenes,
    IRemoteConfigController remoteConfig,
    IPelorin pelorin,
    Lifetime lifetime,
    Log log) : IAnalyticWrapper, IInitializable
{
    private readonly List<(string Key, IReadOnlyDictionary<string, object>? Parameters)> _waiting = [];

    public void Initialize()
    {
        signals.GetStream<SignalAnalyticsCustomSend>().Subscribe(sent => Event(sent.EventName, sent.EventData)).TiedTo(lifetime);
        remoteConfig.OnInitialized.Subscribe(_ => Replay()).TiedTo(lifetime);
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

    private void Replay()
    {
        foreach (var (key, parameters) in _waiting)
            Event(key, parameters);
        _waiting.Clear();
    }

    private void Send(SentEvent sent)
    {
        var calls = TrackedEvents.Find(sent.Key, config.missionsEnable);
        // All parameters are read before the first call, so that none is made when one is missing.
        foreach (var (call, line) in calls.Select(call => call.Of(sent)).ToArray())
        {
            pelorin.Track(call);
            if (line is not null)
                log.Info(line);
        }
    }
}
