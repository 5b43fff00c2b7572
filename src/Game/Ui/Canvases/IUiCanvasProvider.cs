namespace Keepshore.Game.Ui.Canvases;

/// <summary>The canvas of windows and panels.</summary>
public interface IUiCanvasProvider : ICanvasProvider;
