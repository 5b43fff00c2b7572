namespace Keepshore.Game.Ui.Widgets;

/// <summary>The player pressed a button or a toggle.</summary>
public readonly record struct SignalButtonClick(Rect ClickRect);
