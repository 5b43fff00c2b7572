using Keepshore.Engine.Composition;
using Keepshore.Game.Debug.Scripts;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Scenarios.Shell;

/// <summary>Loads the game a second time and moves the hero a little in each direction.</summary>
internal sealed class MoveScenario(Options options) : Scenario(options)
{
    public override void Play()
    {
        Arrive(SceneNames.Home);
        MoveTest.Test(Player, Services.Get<Levels>());
        Shot("moved");
    }
}
