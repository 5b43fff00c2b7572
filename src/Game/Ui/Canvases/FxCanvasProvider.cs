using Keepshore.Engine.Canvases;

namespace Keepshore.Game.Ui.Canvases;

/// <inheritdoc cref="IFxCanvasProvider"/>
public sealed class FxCanvasProvider(Canvas mainCanvas) : CanvasProvider(mainCanvas), IFxCanvasProvider;
