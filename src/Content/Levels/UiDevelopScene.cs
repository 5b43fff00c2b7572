using Keepshore.Content.Windows;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Composition;
using Keepshore.Game.Debug;
using Keepshore.Game.Ui;

namespace Keepshore.Content.Levels;

/// <summary>The most common parts of windows on one page, and the windows and panels that need no running game. A script shows one after the other.</summary>
public sealed class UiDevelopScene : ILevel
{
    /// <summary>Namespaces whose services exist without a game. Views that need others are left out.</summary>
    private static readonly string[] WithoutGame = ["Keepshore.Engine", "Keepshore.Game.Shell", "Keepshore.Game.Data.Config", "Keepshore.Game.Ui.Localization"];

    public SceneObject Make()
    {
        var canvas = new SceneObject(CanvasName.CanvasUI, new Rect(), new Canvas()) { Tag = CanvasName.CanvasUI };
        canvas.Add(KitPage.Make());
        foreach (var view in ViewAssets.All.Select(static template => template.Make()).Where(StandsAlone))
            canvas.Add(view).IsActive = false;
        var scene = new SceneObject("UiDevelop", new VisualTestScene());
        scene.Add(canvas);
        return scene;
    }

    private static bool StandsAlone(SceneObject view)
        => view.FindAll<Component>(alsoInactive: true).SelectMany(static component => component.GetType().GetMethods())
            .Where(static method => method.Name == "Construct")
            .SelectMany(static method => method.GetParameters()).All(static parameter => WithoutGame.Any(parameter.ParameterType.Namespace!.StartsWith));
}
