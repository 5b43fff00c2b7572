namespace Keepshore.Game.Platform;

/// <summary>Whether the game has focus, is online, and is closing.</summary>
public interface IApplicationState
{
    /// <summary>Emits true when the game loses focus, and false when it gets it back.</summary>
    Observable<bool> OnPause { get; }

    Observable<Unit> OnQuit { get; }

    bool IsPaused { get; }

    bool HasInternet { get; }

    bool IsApplicationQuit { get; }
}
