using Keepshore.Content.Levels;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Composition;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Playtest.Harness;

namespace Keepshore.Playtest.Scenarios.Ui;

/// <summary>Shows all parts of windows on one page, and then each window alone, without the data of a game.</summary>
internal sealed class KitScenario() : Scenario(isDebug: true)
{
    protected override void Play()
    {
        Arrive(SceneNames.Home);
        Services.Get<AssetStore>().Add($"{Levels.Folder}/{SceneNames.UiDevelop}", new UiDevelopScene());
        Scenes.LoadLevel(SceneNames.UiDevelop);
        Player.WaitFor(new SceneLoaded(Services.Get<Levels>(), SceneNames.UiDevelop), timeout: 10);
        var shown = Player.Loop.Scene.FindTagged(CanvasName.CanvasUI)!.Children;
        foreach (var view in shown)
        {
            shown[0].IsActive = view == shown[0];
            view.IsActive = true;
            Player.Wait(.5f);
            Shot(view.Name);
            view.IsActive = false;
        }
    }
}
