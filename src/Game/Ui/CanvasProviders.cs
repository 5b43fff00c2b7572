namespace Keepshore.Game.Ui;

/// <summary>Provides one canvas of the level.</summary>
public interface ICanvasProvider
{
    string Name { get; }

    Canvas Canvas { get; }
}

/// <inheritdoc cref="ICanvasProvider"/>
public abstract class CanvasProvider(Canvas mainCanvas) : ICanvasProvider
{
    public string Name { get; } = mainCanvas.Object.Name;
    public Canvas Canvas => mainCanvas;
}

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

/// <summary>The canvas of windows and panels.</summary>
public interface IUiCanvasProvider : ICanvasProvider;

/// <inheritdoc cref="IUiCanvasProvider"/>
public sealed class UiCanvasProvider(Canvas mainCanvas) : CanvasProvider(mainCanvas), IUiCanvasProvider;

/// <summary>The canvas of arrows and numbers that follow objects in the world.</summary>
public interface IDynamicCanvasProvider : ICanvasProvider;

/// <inheritdoc cref="IDynamicCanvasProvider"/>
public sealed class DynamicCanvasProvider(Canvas mainCanvas) : CanvasProvider(mainCanvas), IDynamicCanvasProvider;

/// <summary>The canvas of icons that fly over the windows.</summary>
public interface IFxCanvasProvider : ICanvasProvider;

/// <inheritdoc cref="IFxCanvasProvider"/>
public sealed class FxCanvasProvider(Canvas mainCanvas) : CanvasProvider(mainCanvas), IFxCanvasProvider;

/// <summary>The canvas of the tutorial's help pages.</summary>
public interface ITutorialCanvasProvider : ICanvasProvider;

/// <inheritdoc cref="ITutorialCanvasProvider"/>
public sealed class TutorialCanvasProvider(Canvas mainCanvas) : CanvasProvider(mainCanvas), ITutorialCanvasProvider;
