namespace Keepshore.Game.Ui.Canvases;

/// <summary>The canvas of signs that follow things of the world.</summary>
public interface IDynamicCanvasProvider : ICanvasProvider;
