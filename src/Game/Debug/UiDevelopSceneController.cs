using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Scenes;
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
public sealed class UIDevelopSceneInstaller(LevelSwitch levels, Scene scene, Log log) : IInstaller
{
    public void Install(Bindings bind)
    {
        if (levels.Active == SceneNames.UiDevelop && scene.GetCanvas(CanvasName.CanvasUI, log) is { } canvas)
            bind.Single<UiDevelopSceneController>().With(canvas).Eager();
    }
}

/// <summary>Shows one view of that scene at a time, in any language, for whoever works on it.</summary>
/// <param name="views">The views in the scene.</param>
/// <param name="others">Names of the views that can't be there, because they need a running game.</param>
public sealed class UiDevelopPanel(IDebugSheet sheet, IReadOnlyList<SceneObject> views, IEnumerable<string> others) : UiDebugPanel
{
    public readonly Button buttonNextLanguage = sheet.Button("Next language");
    public readonly UiDebugList list = sheet.List(columns: 1);
    public readonly Label textOthers = sheet.Text();
    public readonly UiDebugList listOthers = sheet.List(columns: 1);

    public void Construct(ILocalizationProvider localization, GameConfig config)
    {
        list.Fill(views.Select(static view => view.Name), Show);
        textOthers.Text = "Only in the game:";
        listOthers.Fill(others, static _ => { });
        foreach (var item in listOthers.GetItems())
            item.button.IsInteractable = false;
        Show(views[0].Name);
        On(buttonNextLanguage, () =>
        {
            var languages = config.GetAvailableLanguages().ToList();
            localization.ChangeLanguage(languages[(languages.IndexOf(localization.GetCurrentLanguage()) + 1) % languages.Count]);
        });
    }

    public void Show(string name)
    {
        foreach (var view in views)
            view.IsActive = view.Name == name;
    }
}

/// <summary>Hides the loading clouds. They would otherwise stay closed, since no game starts in this scene.</summary>
public sealed class VisualTestScene : Component
{
    public void Construct(UiLoadingClouds clouds) => clouds.Hide();
}
