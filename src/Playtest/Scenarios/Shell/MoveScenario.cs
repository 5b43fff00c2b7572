using Keepshore.Engine.Loop;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Playtest.Scenarios.Shell;

/// <summary>Loads the save a second time and moves the hero a little in each direction.</summary>
internal sealed class MoveScenario : Scenario
{
    protected override void Play()
    {
        Arrive(SceneNames.Home);
        MoveTest.Test(Player, Services.Get<LevelSwitch>());
        Shot("moved");
    }
}
