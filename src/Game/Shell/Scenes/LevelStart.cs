using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Navigation;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>Starts a level after its buildings have their state: first the ground, then the people, and everything else one step later.</summary>
public sealed class LevelStart(
    SignalBus signals, INavMeshController navigation, ICharactersController characters, ISceneController scenes, PlayerNotices notices, TweenSystem tweens,
    Lifetime lifetime, Log log) : ISetLoadedData
{
    public void SetLoadedData(GameDataVo data, bool useDefaultData) => navigation.BuildNavMesh(Populate, shouldSkipFrame: true);

    private void Populate()
    {
        log.Guard(characters.CreateCharactersFromSceneData);
        // Without a hero the level can't be played. The player is told, and the level still starts, so that the clouds of the loading screen open.
        if (characters.PlayerMain is null)
            notices.Show("notice_failed");
        tweens.RealDelay(0, () => signals.Fire(new SignalLevelStart(scenes.CurrentLevelIndex))).TiedTo(lifetime);
    }
}
