namespace Keepshore.Game.Shell.Remote;

/// <summary>Reports when the publisher's services are ready.</summary>
public interface IRemoteConfigController
{
    /// <summary>Emits once, but not if the services were ready from the start: check <see cref="IsInitialized"/> first.</summary>
    Observable<Unit> OnInitialized { get; }

    bool IsInitialized { get; }
}

/// <inheritdoc cref="IRemoteConfigController"/>
public sealed class RemoteConfigController(IPelorin pelorin, Clock clock, Lifetime lifetime, Log log) : IRemoteConfigController, IInitializable
{
    private readonly Subject<Unit> _onInitialized = new();

    public Observable<Unit> OnInitialized => _onInitialized;
    public bool IsInitialized => pelorin.IsInitialized;

    public void Initialize()
    {
        log.Info($"[{nameof(RemoteConfigController)}] Initialize IsInitialized = {IsInitialized}");
        if (!IsInitialized)
            Observable.EveryUpdate(clock.Steps).Where(_ => IsInitialized).Take(1).Subscribe(_ => ReportReady()).TiedTo(lifetime);
    }

    private void ReportReady()
    {
        log.Info($"[{nameof(RemoteConfigController)}] UpdateCheckInit IsInitialized");
        _onInitialized.OnNext(Unit.Default);
        _onInitialized.OnCompleted();
    }
}
