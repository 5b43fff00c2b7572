using Keepshore.Engine.Composition;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Playtest.Scenarios.Shell;

/// <summary>Continues copies of saves from the folder that --data names, one for each level of the player.</summary>
internal sealed class SavesScenario() : Scenario(isDebug: true)
{
    protected override void Play()
    {
        Arrive(SceneNames.Home);
        LoadSavesTest.Test(Player, Services.Get<Levels>());
        Shot("last");
    }
}
