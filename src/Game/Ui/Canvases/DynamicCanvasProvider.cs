using Keepshore.Engine.Canvases;

namespace Keepshore.Game.Ui.Canvases;

/// <inheritdoc cref="IDynamicCanvasProvider"/>
public sealed class DynamicCanvasProvider(Canvas mainCanvas) : CanvasProvider(mainCanvas), IDynamicCanvasProvider;
