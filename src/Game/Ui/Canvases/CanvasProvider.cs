/*
 * Takes the name from the canvas's object once, at construction, and keeps it.
 */
using Keepshore.Engine.Canvases;

namespace Keepshore.Game.Ui.Canvases;

/// <inheritdoc cref="ICanvasProvider"/>
public abstract class CanvasProvider(Canvas mainCanvas) : ICanvasProvider
{
    public string Name { get; } = mainCanvas.Object.Name;

    public Canvas Canvas => mainCanvas;
}
