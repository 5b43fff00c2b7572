using Keepshore.Game.Services.Scenes;

namespace Keepshore.Playtest.Scenarios.Shell;

/// <summary>Ends with the first picture of the home island, to measure the duration of the start.</summary>
internal sealed class ArriveScenario : Scenario
{
    protected override void Play()
    {
        Player.WaitUntil(() => Scenes.GetLastLevelName == SceneNames.Home && !Services.Get<UiLoadingView>().IsLive, "the home island");
        Shot("home");
        Console.WriteLine($"Home after {Player.Loop.Clock.Step} steps");
        // The camera leaves the castle one second after the level has started.
        Check(Player.Loop.Clock.Time < .5, "The first picture comes too late to show the castle for its time");
    }
}
