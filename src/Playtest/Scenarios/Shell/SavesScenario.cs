using Keepshore.Engine.Loop;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Playtest.Scenarios.Shell;

/// <summary>Loads the copies of saves in the subfolder "debug/saves" of the folder that --data names.</summary>
internal sealed class SavesScenario() : Scenario(isDebug: true)
{
    protected override void Play()
    {
        Arrive(SceneNames.Home);
        LoadSavesTest.Test(Player, Services.Get<LevelSwitch>());
        Shot("last");
    }
}
