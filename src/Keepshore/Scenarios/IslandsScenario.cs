/*
 * Visits the travel levels in their order and takes three pictures of each. The keep is pictured
 * between the change of the level's name and the arrival. Indexes begin at 0, the numbers of the
 * pictures at 1.
 */
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Scenarios;

/// <summary>A look at each island: the keep, the landing and the first camp.</summary>
internal sealed class IslandsScenario(Options options) : Scenario(options)
{
    public override void Play()
    {
        Arrive(SceneNames.Home);
        foreach (var (i, island) in Scenes.GetSceneOrder().Index())
        {
            Scenes.LoadTravelLevel(i);
            Player.Until(() => Scenes.GetLastLevelName == island, island);
            Player.Wait(1.4f);
            Shot($"{i + 1}-{island}-keep");
            Arrive(island);
            Player.Wait(.8f);
            Shot($"{i + 1}-{island}-landing");
            Player.WalkTo(0, -17);
            Shot($"{i + 1}-{island}-camp");
        }
    }
}
