namespace Keepshore.Game.Ui;

/// <summary>What is seen of a window that fades or plays a clip when it comes and goes.</summary>
public class UiViewCanvasGroup : UiView;
