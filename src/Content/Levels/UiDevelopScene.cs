using Keepshore.Content.Windows;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Debug.Scripts;
using Keepshore.Game.Ui.Canvases;

namespace Keepshore.Content.Levels;

/// <summary>Windows without a game, to look at each of them alone. No level of the game: a script brings it along.</summary>
public sealed class UiDevelopScene : ILevel
{
    /// <summary>They ask a game for its numbers as soon as they stand.</summary>
    private static readonly ITemplate[] NeedsGame = [DebugWindow.Template, OfferWindows.Popup, ResultWindows.Defeat, ResultWindows.Victory, ShopWindow.Template];

    public SceneObject Make()
    {
        var canvas = new SceneObject(CanvasName.CanvasUI, new Rect(), new Canvas()) { Tag = CanvasName.CanvasUI };
        canvas.Add(KitPage.Make());
        foreach (var template in ViewShelf.All.Except(NeedsGame))
            canvas.Add(template.Make()).IsActive = false;
        var scene = new SceneObject("UiDevelop", new VisualTestScene());
        scene.Add(canvas);
        return scene;
    }
}
