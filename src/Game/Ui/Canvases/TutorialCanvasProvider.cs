using Keepshore.Engine.Canvases;

namespace Keepshore.Game.Ui.Canvases;

/// <inheritdoc cref="ITutorialCanvasProvider"/>
public sealed class TutorialCanvasProvider(Canvas mainCanvas) : CanvasProvider(mainCanvas), ITutorialCanvasProvider;
