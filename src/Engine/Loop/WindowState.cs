using R3;

namespace Keepshore.Engine.Loop;

/// <summary>What services need to know of the window, and their way to close it.</summary>
public sealed class WindowState
{
    private readonly Subject<bool> _focusChanged = new();
    private readonly Subject<Unit> _closeRequested = new();
    private readonly Subject<Unit> _closing = new();

    /// <summary>Emits whether the window has the focus. Without it, the game stands still.</summary>
    public Observable<bool> FocusChanged => _focusChanged;

    /// <summary>Emits when the player quits with a button of the game, which he needs because a full screen has no close button.</summary>
    public Observable<Unit> CloseRequested => _closeRequested;

    /// <summary>Emits when the game closes, before it writes the last save.</summary>
    public Observable<Unit> Closing => _closing;

    public void RequestClose() => _closeRequested.OnNext(Unit.Default);

    internal void SetFocus(bool hasFocus) => _focusChanged.OnNext(hasFocus);

    internal void Close() => _closing.OnNext(Unit.Default);
}
