using Keepshore.Engine.Canvases.Widgets;

namespace Keepshore.Game.Ui;

/// <summary>What is seen of a window that a button closes, a press beside it, and Escape.</summary>
public class UiWindowView : UiViewCanvasGroup
{
    public required Button buttonClose { get; init; }

    /// <summary>As large as the screen, behind the window.</summary>
    public required Button buttonCloseBack { get; init; }

    /// <summary>It is unseen until it is opened.</summary>
    /// <param name="leave">What all three do.</param>
    public void StartHidden(Action leave) => StartHidden(leave, buttonClose, buttonCloseBack);
}
