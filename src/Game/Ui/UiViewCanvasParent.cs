namespace Keepshore.Game.Ui;

/// <summary>A bubble that floats over a bot or a building.</summary>
public class UiViewCanvasParent : UiView;
