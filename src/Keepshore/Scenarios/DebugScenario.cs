/*
 * Looks through the debug console in a game prepared for the second chapter, with debug switched
 * on whatever the options say. The backquote key opens the console, and each tab is tapped and
 * pictured once its view shows. At the end two buttons inside the console are used, for currencies
 * and for all buildings, and it's closed so that the island is in the last picture.
 */
using Keepshore.Engine.Input;
using Keepshore.Game.Debug;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Scenarios;

/// <summary>Opens the debug console and looks at each of its tabs.</summary>
internal sealed class DebugScenario(Options options) : Scenario(options with { IsDebug = true }, PreparedGame.SecondChapter)
{
    public override void Play()
    {
        Arrive(SceneNames.Home);
        Shot("prepared");
        Player.HoldKeys(.1f, Key.Backquote);
        var console = Services.Get<UiDebugConsoleView>();
        Player.Until(() => console.root.IsActive, "the console");
        foreach (var tab in console.toggleGroup.FindAll<ToggleState>())
        {
            Player.Tap(tab.Object);
            Player.Until(() => tab.View!.IsShow(), tab.Object.Name);
            Shot(tab.Object.Name);
        }
        Player.Tap(console.root.Find<UiDebugItemCurrencyView>()!.buttonCurrency.Object);
        Shot("currencies");
        Player.Tap(console.root.Find<UiDebugResourcesView>()!.buttonBuildAllBuildings.Object);
        Player.Tap(console.buttonClose.Object);
        Player.Wait(2);
        Shot("all-built");
    }
}
