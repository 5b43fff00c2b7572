using R3;

namespace Keepshore.Game.Platform;

/// <summary>Whether the game has focus, and whether it is closing.</summary>
public interface IApplicationState
{
    Observable<bool> OnPause { get; }

    Observable<Unit> OnQuit { get; }

    bool IsPaused { get; }

    bool HasInternet { get; }

    bool IsApplicationQuit { get; }
}
