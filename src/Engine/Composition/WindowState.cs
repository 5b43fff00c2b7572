using R3;

namespace Keepshore.Engine.Composition;

/// <summary>The state of the window. Without the focus the game stands still.</summary>
public sealed class WindowState
{
    private readonly Subject<bool> _focusChanged = new();
    private readonly Subject<Unit> _closeRequested = new();
    private readonly Subject<Unit> _closing = new();

    public Observable<bool> FocusChanged => _focusChanged;

    /// <summary>Emits when the player quits with a button of the game, since a full screen has no close button.</summary>
    public Observable<Unit> CloseRequested => _closeRequested;

    /// <summary>Emits when the game closes: the last moment at which something can be written into the save.</summary>
    public Observable<Unit> Closing => _closing;

    public void RequestClose() => _closeRequested.OnNext(Unit.Default);

    internal void SetFocus(bool hasFocus) => _focusChanged.OnNext(hasFocus);

    internal void Close() => _closing.OnNext(Unit.Default);
}
