using Keepshore.Engine.Composition;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Playtest.Players;

namespace Keepshore;

/// <summary>
/// Begins the game in the level that its author has named. On an island, a player who has never sailed gets the army that the goals before it ask for.
/// </summary>
internal sealed class ChosenLevel(string name) : IInstaller
{
    public void Install(Bindings bind) => bind.Single<IFirstLevel>(services => new Opening(name, services));

    private sealed class Opening(string name, IServices services) : IFirstLevel
    {
        public void Open()
        {
            var (scenes, save) = (services.Get<ISceneController>(), services.Get<IGameDataLoadController>().CurrentGameData!.Value.GameDataVo);
            int island = scenes.GetSceneOrder().Select(SceneNames.NameOf).ToList().IndexOf(name) + 1;
            if (island > 0 && save.ArmyTransfer.Count == 0)
                save.ArmyTransfer = GoalArmy.Before(island, services.Get<GameConfig>()).Embark();
            scenes.Visit(name);
        }
    }
}
