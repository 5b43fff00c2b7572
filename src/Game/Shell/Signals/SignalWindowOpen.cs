using Keepshore.Game.Ui;

namespace Keepshore.Game.Shell.Signals;

/// <summary>A window starts to show itself.</summary>
public readonly record struct SignalWindowOpen(UiViewCanvasGroup UiViewCanvasGroup);
