using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Debug;

/// <summary>Sets the texts of windows in a scene without a game.</summary>
public sealed class UiDevelopSceneController(Canvas canvas, ILocalizationSetter localizationSetter) : IInitializable
{
    public void Initialize()
    {
        foreach (var view in canvas.Object.FindAll<UiView>(alsoInactive: true))
            localizationSetter.InitLocalizable(view);
    }
}

/// <summary>Binds the services that a scene without a game needs in addition to those of the program.</summary>
public sealed class UIDevelopSceneInstaller(Levels levels, Scene scene, Log log) : IInstaller
{
    public void Install(Bindings bind)
    {
        if (levels.Active == SceneNames.UiDevelop && scene.GetCanvas(CanvasName.CanvasUI, log) is { } canvas)
            bind.Single<UiDevelopSceneController>().With(canvas).Eager();
    }
}

/// <summary>Hides the loading clouds. They would otherwise stay closed, since no game starts in this scene.</summary>
public sealed class VisualTestScene : Component
{
    public void Construct(UiLoadingClouds clouds) => clouds.Hide();
}
