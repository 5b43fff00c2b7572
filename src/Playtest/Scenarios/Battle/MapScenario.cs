/*
 * Opens the map window once for each entry of the scene order and closes it again before the next
 * pass.
 */
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Data;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Playtest.Scenarios.Battle;

/// <summary>Shows the map before each island.</summary>
internal sealed class MapScenario : Scenario
{
    protected override void Play()
    {
        Arrive(SceneNames.Home);
        var window = Services.Get<UiBattleActivateMapView>();
        for (int i = 0; i < Scenes.GetSceneOrder().Count; i++)
        {
            Scenes.SetCurrentLevelIndex(i);
            Services.Get<UiBattleActivateMapViewPresenter>().Open();
            Player.Wait(.8f);
            Shot($"before-{i + 1}");
            Player.Press(window.buttonClose.Object);
            // Recorded after the shot, so the third pass shows the map with three stars for
            // entries 0 and 1, but not yet for its own.
            Services.Get<IGameDataController>().CurrentGameData.CompleteLevelStarsCount[i] = 3;
        }
    }
}
