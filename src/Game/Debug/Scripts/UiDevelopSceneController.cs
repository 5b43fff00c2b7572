using Keepshore.Engine.Canvases;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Debug.Scripts;

/// <summary>Gives the windows of a scene without a game their words.</summary>
public sealed class UiDevelopSceneController(Canvas canvas, ILocalizationSetter localizationSetter) : IInitializable
{
    public void Initialize()
    {
        foreach (var view in canvas.Object.FindAll<UiView>(alsoInactive: true))
            localizationSetter.InitLocalizable(view);
    }
}

/// <summary>Binds what such a scene needs beside the services of the program.</summary>
public sealed class UIDevelopSceneInstaller(Levels levels, Scene scene, Log log) : IInstaller
{
    public void Install(Bindings bind)
    {
        if (levels.Active == SceneNames.UiDevelop && scene.GetCanvas(CanvasName.CanvasUI, log) is { } canvas)
            bind.Single<UiDevelopSceneController>().With(canvas).Eager();
    }
}

/// <summary>Takes the clouds of the journey away from a scene in which no game opens them.</summary>
public sealed class VisualTestScene : Component
{
    public void Construct(UiLoadingClouds clouds) => clouds.Hide();
}
