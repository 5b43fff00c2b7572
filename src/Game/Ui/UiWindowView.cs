using Keepshore.Engine.Canvases.Widgets;

namespace Keepshore.Game.Ui;

/// <summary>The view of a window that is closed by a button, by a press beside it and by Escape.</summary>
public class UiWindowView : UiViewCanvasGroup
{
    public required Button buttonClose { get; init; }

    /// <summary>Covers the screen behind the window.</summary>
    public required Button buttonCloseBack { get; init; }

    /// <summary>Hides the window until it is opened.</summary>
    /// <param name="leave">Called by all three ways to close it.</param>
    public void StartHidden(Action leave) => StartHidden(leave, buttonClose, buttonCloseBack);
}
