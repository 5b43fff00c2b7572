using Keepshore.Game.Battle.Targets;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Finds;
using Keepshore.Game.Platform;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// Writes the result of a battle on an island into the save, in the same step that decides the battle: the stars, after a victory the next island, and
/// through <see cref="BattleSpoils"/> the reward. <see cref="Leave"/> decides it for a player who doesn't stay until its end.
/// </summary>
public sealed class BattleResult(
    SignalBus signals, ISceneController scenes, IBattleController battle, IProgressBattleController progress, IGameDataController data, BattleSpoils spoils,
    StoryPosition story, ICharactersController characters, ITargetBuildingProvider buildings, LeftFinds finds, IApplicationState application, Lifetime lifetime)
    : IInitializable
{
    public void Initialize()
    {
        if (!scenes.IsTravelLevel)
            return;
        signals.GetStream<SignalBattleComplete>().Where(static signal => signal.IsWin).Subscribe(_ => Win()).TiedTo(lifetime);
        battle.OnTravelLose.Subscribe(_ => Lose()).TiedTo(lifetime);
        application.OnQuit.Subscribe(_ => Leave()).TiedTo(lifetime);
    }

    /// <summary>
    /// Ends the battle for a player who leaves the island or closes the program. Once all raiders have fallen, he has won: only the fall of the keep is
    /// missing, which needs nobody. He then takes the contents of the raiders' chest along. Otherwise he is paid for his stars, as after any defeat;
    /// without a star, the battle stays open.
    /// </summary>
    /// <returns>Whether he has lost, so that the window of the defeat leads home.</returns>
    public bool Leave()
    {
        // Before that, no raider is there yet.
        if (!scenes.IsTravelLevel || !battle.IsLevelPrepareComplete)
            return false;
        if (battle.Outcome == BattleOutcome.Open && characters.Enemies.All(static raider => raider.IsDeath))
        {
            spoils.Plunder(buildings.Keep);
            battle.Win();
        }
        if (battle.Outcome == BattleOutcome.Won)
            finds.TakeAll();
        return progress.GetCurrentStarsCount() > 0 && battle.Lose();
    }

    private void Win()
    {
        var save = data.CurrentGameData;
        story.CountVictory();
        var (levelIndex, stars) = SaveStars();
        spoils.Win(levelIndex, stars);
        // After the last island, the first one is next.
        save.LastLevelIndex = (levelIndex + 1) % Math.Max(1, scenes.GetSceneOrder().Count);
        scenes.SetCurrentLevelIndex(save.LastLevelIndex);
    }

    private void Lose()
    {
        var (levelIndex, stars) = SaveStars();
        spoils.Lose(levelIndex, stars);
    }

    private (int LevelIndex, int Stars) SaveStars()
    {
        var (levelIndex, stars) = (scenes.CurrentLevelIndex, progress.GetCurrentStarsCount());
        (data.CurrentGameData.CompleteLevelStarsCount ??= [])[levelIndex] = stars;
        signals.Fire(new SignalSaveGame());
        return (levelIndex, stars);
    }
}
