using Keepshore.Game.Data;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Scenarios;

/// <summary>From the first picture to the home island; tells how often this profile was started.</summary>
internal sealed class StartScenario(Options options) : Scenario(options)
{
    public override void Play()
    {
        Shot("loading");
        Arrive(SceneNames.Home);
        Player.Wait(1);
        Shot("home");
        Console.WriteLine($"Start {Services.Get<IGameDataController>().CurrentGameData.LaunchCount}");
        Player.WalkTo(-12, -3);
        Shot("walked");
    }
}
