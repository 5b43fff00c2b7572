/*
 * Makes one canvas for each name under a common parent, and gives it that name as its tag too.
 */
using Keepshore.Game.Ui;

namespace Keepshore.Content.Windows;

/// <summary>Builds the canvases of a level, from back to front.</summary>
public static class LevelCanvases
{
    /// <summary>
    /// The index becomes the canvas's order, from 0 to 5, so an inserted name moves those after it
    /// forward.
    /// </summary>
    private static readonly string[] Names =
        [CanvasName.CanvasDynamic, CanvasName.CanvasUI, CanvasName.CanvasUIOverlay, CanvasName.CanvasFx, CanvasName.CanvasTutorial, CanvasName.CanvasDebug];

    public static SceneObject Make()
    {
        var canvases = new SceneObject("Canvases");
        foreach (var (order, name) in Names.Index())
            canvases.Add(new SceneObject(name, new Rect(), new Canvas { Order = order })).Tag = name;
        return canvases;
    }
}
