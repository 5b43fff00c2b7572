namespace Keepshore.Game.Ui.Canvases;

/// <summary>The canvas of things that fly over the windows.</summary>
public interface IFxCanvasProvider : ICanvasProvider;
