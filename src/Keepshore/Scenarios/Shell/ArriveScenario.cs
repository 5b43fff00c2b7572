using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Scenarios.Shell;

/// <summary>Ends with the first picture of the home island, to measure the duration of the start.</summary>
internal sealed class ArriveScenario(Options options) : Scenario(options)
{
    public override void Play()
    {
        Arrive(SceneNames.Home);
        Shot("home");
        Console.WriteLine($"Home after {Player.Loop.Clock.Step} steps");
    }
}
