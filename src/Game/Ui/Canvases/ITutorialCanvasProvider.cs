namespace Keepshore.Game.Ui.Canvases;

/// <summary>The canvas of hints that teach the game.</summary>
public interface ITutorialCanvasProvider : ICanvasProvider;
