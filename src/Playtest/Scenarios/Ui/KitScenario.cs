using Keepshore.Engine.Loop;
using Keepshore.Game.Debug;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Harness;

namespace Keepshore.Playtest.Scenarios.Ui;

/// <summary>Shows the most common parts of windows on one page, and then, one after the other, the windows and panels that need no running game.</summary>
internal sealed class KitScenario() : Scenario(isDebug: true)
{
    protected override void Play()
    {
        Arrive(SceneNames.Home);
        Player.LoadScene(Services.Get<LevelSwitch>(), SceneNames.UiDevelop);
        var menu = Player.Loop.Scene.Find<UiDevelopPanel>()!;
        Player.Wait(.5f);
        Shot("menu");
        menu.Object.IsActive = false;
        foreach (string name in menu.list.GetItems().Select(static item => item.caption.Text))
        {
            menu.Show(name);
            Player.Wait(.5f);
            Shot(name);
        }
    }
}
