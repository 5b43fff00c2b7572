using Keepshore.Content.Windows;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Debug.Scripts;
using Keepshore.Game.Ui;

namespace Keepshore.Content.Levels;

/// <summary>Windows without a game, to look at each of them alone. No level of the game: a script brings it along.</summary>
public sealed class UiDevelopScene : ILevel
{
    /// <summary>Whose services there are without a game: what asks for others is left out.</summary>
    private static readonly string[] WithoutGame = ["Keepshore.Engine", "Keepshore.Game.Shell", "Keepshore.Game.Data.Config", "Keepshore.Game.Ui.Localization"];

    public SceneObject Make()
    {
        var canvas = new SceneObject(CanvasName.CanvasUI, new Rect(), new Canvas()) { Tag = CanvasName.CanvasUI };
        canvas.Add(KitPage.Make());
        foreach (var view in ViewShelf.All.Select(static template => template.Make()).Where(StandsAlone))
            canvas.Add(view).IsActive = false;
        var scene = new SceneObject("UiDevelop", new VisualTestScene());
        scene.Add(canvas);
        return scene;
    }

    private static bool StandsAlone(SceneObject view)
        => view.FindAll<Component>(alsoInactive: true).SelectMany(static part => part.GetType().GetMethods()).Where(static method => method.Name == "Construct")
            .SelectMany(static method => method.GetParameters()).All(static wanted => WithoutGame.Any(wanted.ParameterType.Namespace!.StartsWith));
}
