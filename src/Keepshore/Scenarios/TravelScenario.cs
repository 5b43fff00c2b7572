/*
 * Sails to an island and home again and takes four pictures of each passage. Play starts the
 * loading and Sail follows it, so each call of Sail has to come right after a load call for its
 * pictures to fall into the change of scenes.
 */
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Scenarios;

/// <summary>To the first island and back behind the clouds.</summary>
internal sealed class TravelScenario(Options options) : Scenario(options)
{
    public override void Play()
    {
        Arrive(SceneNames.Home);
        Player.Wait(1);
        Scenes.LoadTravelLevel(0);
        Sail("island");
        Scenes.LoadGameLevel();
        Sail(SceneNames.Home);
    }

    private void Sail(string goal)
    {
        Player.Wait(.5f);
        Shot($"to-{goal}-closing");
        Player.Wait(.5f);
        Shot($"to-{goal}-closed");
        Player.Until(() => Scenes.GetLastLevelName.Contains(goal), $"a scene of the name {goal}");
        Arrive(Scenes.GetLastLevelName);
        Shot($"to-{goal}-opening");
        Player.Wait(2);
        Shot($"to-{goal}-there");
    }
}
