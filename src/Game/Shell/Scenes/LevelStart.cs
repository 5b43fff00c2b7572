using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Shell.Navigation;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>Starts a level once its buildings have their state: first the ground, then the people, and a step later everybody else.</summary>
public sealed class LevelStart(
    SignalBus signals, INavMeshController navigation, ICharactersController characters, ISceneController scenes, PlayerNotices notices, TweenSystem tweens, Lifetime lifetime, Log log) : ISetLoadedData
{
    public void SetLoadedData(GameDataVo data, bool useDefaultData) => navigation.BuildNavMesh(Populate, shouldSkipFrame: true);

    private void Populate()
    {
        log.Guard(characters.CreateCharactersFromSceneData);
        // Whoever cannot play hears of it, and not from behind the clouds.
        if (characters.PlayerMain is null)
            notices.Tell("notice_failed");
        tweens.RealDelay(0, () => signals.Fire(new SignalLevelStart(scenes.CurrentLevelIndex))).TiedTo(lifetime);
    }
}
