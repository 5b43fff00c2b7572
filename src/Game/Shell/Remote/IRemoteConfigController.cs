using R3;

namespace Keepshore.Game.Shell.Remote;

/// <summary>Tells when the publisher's services can be used.</summary>
public interface IRemoteConfigController
{
    /// <summary>Once, and only if they were not ready from the start: ask <see cref="IsInitialized"/> first.</summary>
    Observable<Unit> OnInitialized { get; }

    bool IsInitialized { get; }
}
