using Keepshore.Engine.Composition;
using Keepshore.Game.Debug.Scripts;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Scenarios.Shell;

/// <summary>Tries all copies of saves in the folder that --data names.</summary>
internal sealed class SavesScenario(Options options) : Scenario(options with { IsDebug = true })
{
    public override void Play()
    {
        Arrive(SceneNames.Home);
        LoadSavesTest.Test(Player, Services.Get<Levels>());
        Shot("last");
    }
}
