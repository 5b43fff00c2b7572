/*
 * Starts from a prepared game with debugging switched on, opens the console by its key and takes a
 * picture of each tab. It then presses a currency button and the button that builds everything,
 * closes the console and takes a last picture of the result. Each step relies on the console that
 * the steps before it left open.
 */
using Keepshore.Engine.Input;
using Keepshore.Game.Debug;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Scenarios.Shell;

/// <summary>Opens the debug console and looks at each of its tabs.</summary>
internal sealed class DebugScenario(Options options) : Scenario(options with { IsDebug = true }, PreparedGame.SecondChapter)
{
    public override void Play()
    {
        Arrive(SceneNames.Home);
        Shot("prepared");
        Player.HoldKeys(.1f, Key.Backquote);
        var console = Services.Get<UiDebugConsoleView>();
        Player.WaitUntil(() => console.root.IsActive, "the console");
        foreach (var tab in console.toggleGroup.FindAll<ToggleState>())
        {
            Player.Press(tab.Object);
            // The picture has to wait for the view of the tab, or it could still show the one
            // before.
            Player.WaitUntil(() => tab.View!.IsShow(), tab.Object.Name);
            Shot(tab.Object.Name);
        }
        Player.Press(console.root.Find<UiDebugItemCurrencyView>()!.buttonCurrency.Object);
        Shot("currencies");
        Player.Press(console.root.Find<UiDebugResourcesView>()!.buttonBuildAllBuildings.Object);
        Player.Press(console.buttonClose.Object);
        Player.Wait(2);
        Shot("all-built");
    }
}
