using Keepshore.Content.Levels;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Composition;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Playtest.Harness;

namespace Keepshore.Playtest.Scenarios.Ui;

/// <summary>Shows the most common parts of windows on one page, and then, one after the other, the windows and panels that need no running game.</summary>
internal sealed class KitScenario() : Scenario(isDebug: true)
{
    protected override void Play()
    {
        Arrive(SceneNames.Home);
        Services.Get<AssetStore>().Add($"{Levels.Folder}/{SceneNames.UiDevelop}", new UiDevelopScene());
        Scenes.LoadLevel(SceneNames.UiDevelop);
        Player.WaitFor(new SceneLoaded(Services.Get<Levels>(), SceneNames.UiDevelop), timeout: 10);
        foreach (var view in Player.Loop.Scene.FindTagged(CanvasName.CanvasUI)!.Children)
        {
            view.IsActive = true;
            Player.Wait(.5f);
            Shot(view.Name);
            view.IsActive = false;
        }
    }
}
