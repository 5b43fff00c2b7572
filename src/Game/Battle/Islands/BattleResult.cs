using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// Writes the result of a battle on an island into the save, in the same step that decides the battle: the stars, after a victory the next island, and
/// through <see cref="BattleSpoils"/> the reward.
/// </summary>
public sealed class BattleResult(
    SignalBus signals, ISceneController scenes, IBattleController battle, IProgressBattleController progress, IGameDataController data, BattleSpoils spoils,
    StoryPosition story, Lifetime lifetime) : IInitializable
{
    public void Initialize()
    {
        if (!scenes.IsTravelLevel)
            return;
        signals.GetVictories().Subscribe(_ => Win()).TiedTo(lifetime);
        battle.OnTravelLose.Subscribe(_ => Lose()).TiedTo(lifetime);
    }

    private void Win()
    {
        story.CountVictory();
        var (levelIndex, stars) = SaveStars();
        spoils.Win(levelIndex, stars);
        scenes.SetCurrentLevelIndex(levelIndex + 1);
    }

    private void Lose()
    {
        var (levelIndex, stars) = SaveStars();
        spoils.Settle(levelIndex, stars);
    }

    private (int LevelIndex, int Stars) SaveStars()
    {
        var (levelIndex, stars) = (scenes.CurrentLevelIndex, progress.GetCurrentStarsCount());
        data.CurrentGameData.CompleteLevelStarsCount[levelIndex] = stars;
        signals.Fire(new SignalSaveGame());
        return (levelIndex, stars);
    }
}
