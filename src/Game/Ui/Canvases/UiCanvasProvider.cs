using Keepshore.Engine.Canvases;

namespace Keepshore.Game.Ui.Canvases;

/// <inheritdoc cref="IUiCanvasProvider"/>
public sealed class UiCanvasProvider(Canvas mainCanvas) : CanvasProvider(mainCanvas), IUiCanvasProvider;
