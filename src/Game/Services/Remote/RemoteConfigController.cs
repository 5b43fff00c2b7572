namespace Keepshore.Game.Services.Remote;

/// <summary>Reports when the publisher's services are ready.</summary>
public interface IRemoteConfigController
{
    /// <summary>Emits once, but not if the services were ready from the start: check <see cref="IsInitialized"/> first.</summary>
    Observable<Unit> OnInitialized { get; }

    bool IsInitialized { get; }
}

/// <inheritdoc cref="IRemoteConfigController"/>
public sealed class RemoteConfigController(IPelorin pelorin, Log log) : IRemoteConfigController, IInitializable, ITickable
{
    private readonly Subject<Unit> _onInitialized = new();
    private bool _isReported;

    public Observable<Unit> OnInitialized => _onInitialized;
    public bool IsInitialized => pelorin.IsInitialized;

    public void Initialize()
    {
        log.Info($"[{nameof(RemoteConfigController)}] Initialize IsInitialized = {IsInitialized}");
        _isReported = IsInitialized;
    }

    public void Tick()
    {
        if (_isReported || !IsInitialized)
            return;
        _isReported = true;
        log.Info($"[{nameof(RemoteConfigController)}] UpdateCheckInit IsInitialized");
        _onInitialized.OnNext(Unit.Default);
        _onInitialized.OnCompleted();
    }
}
