using Keepshore.Content.Windows;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Game.Debug;
using Keepshore.Game.Ui;

namespace Keepshore.Content.Levels;

/// <summary>The most common parts of windows on one page, and the windows and panels that need no running game, with a list to choose one.</summary>
/// <param name="project">Its services exist without a game. Views that need others are left out.</param>
public sealed class UiDevelopScene(Container project) : ILevel
{
    /// <summary>In front of all windows.</summary>
    private const int MenuOrder = 10000;
    private const float MenuWidth = 330;

    public SceneObject Make()
    {
        var canvas = new SceneObject(CanvasName.CanvasUI, new Rect(), new Canvas()) { Tag = CanvasName.CanvasUI };
        var views = ViewAssets.All.Select(static template => template.Make()).ToLookup(StandsAlone);
        List<SceneObject> shown = [KitPage.Make(), .. views[true].OrderBy(static view => view.Name)];
        foreach (var view in shown)
            canvas.Add(view).IsActive = false;
        var scene = new SceneObject("UiDevelop", new VisualTestScene());
        scene.Add(canvas);
        var menu = scene.Add(new SceneObject("Menu", Rect.Filling(), new Canvas { Order = MenuOrder }));
        DebugWindow.MakePanel(menu, Rect.At(0, .5f, MenuWidth, 1040), MenuWidth,
            sheet => new UiDevelopPanel(sheet, shown, views[false].Select(static view => view.Name).Order()));
        return scene;
    }

    private bool StandsAlone(SceneObject view)
        => view.FindAll<Component>(alsoInactive: true).Select(static component => component.GetType()).Distinct().All(project.CanInject);
}
