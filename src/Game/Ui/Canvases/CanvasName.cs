namespace Keepshore.Game.Ui.Canvases;

/// <summary>The names of a level's canvases, which are also their tags, from back to front.</summary>
public static class CanvasName
{
    public const string CanvasDynamic = "CanvasDynamic";
    public const string CanvasUI = "CanvasUI";
    public const string CanvasUIOverlay = "CanvasUIOverlay";
    public const string CanvasFx = "CanvasFx";
    public const string CanvasTutorial = "CanvasTutorial";
    public const string CanvasDebug = "CanvasDebug";
}
