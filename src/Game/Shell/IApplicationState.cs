using R3;

namespace Keepshore.Game.Shell;

/// <summary>Whether the game is in front, and whether it is closing.</summary>
public interface IApplicationState
{
    Observable<bool> OnPause { get; }

    Observable<Unit> OnQuit { get; }

    bool IsPaused { get; }

    bool HasInternet { get; }

    bool IsApplicationQuit { get; }
}
