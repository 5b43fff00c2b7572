namespace Keepshore.Game.Ui.Widgets;

/// <summary>A button whose action needs the store, which always answers on this computer.</summary>
public sealed class ButtonSmart : ButtonSmartBase;
