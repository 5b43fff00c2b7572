using Keepshore.Game.Battle.Indicators;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// Leads the soldiers after a victory. They cheer where they stand. When the hero captures the island, they line up behind him and cheer again.
/// </summary>
public sealed class VictoryParade(
    SignalBus signals, GameConfig config, ISceneController scenes, ICharactersController characters, HealthBars bars, TweenSystem tweens, Lifetime lifetime)
    : IInitializable
{
    /// <summary>Number of soldiers in a full rank, and of ranks that the court holds.</summary>
    private const int MaxWidth = 8, MaxRanks = 3;

    /// <summary>Distance between two soldiers side by side and between two ranks, in metres.</summary>
    private const float Spacing = .85f, Depth = .9f;

    /// <summary>Half the width of the aisle in the middle of the ranks, in metres. The hero stands before it and hides nobody.</summary>
    private const float Aisle = .95f;

    /// <summary>Distance in metres by which every second rank stands farther outside, so that each soldier can be seen.</summary>
    private const float Shift = .35f;

    /// <summary>Time in which even those who stand far away reach their places, in seconds. They need another moment to set off.</summary>
    private const float MarchTime = 1.5f;

    /// <summary>Time in which everybody turns to the front, in seconds.</summary>
    private const float TurnTime = .25f;

    public void Initialize() => signals.GetStream<SignalBattleComplete>().Where(signal => signal.IsWin && scenes.IsTravelLevel)
        .Subscribe(_ => Begin()).TiedTo(lifetime);

    /// <summary>Sends the soldiers into ranks. Those for whom there is no room stay where they are.</summary>
    /// <param name="front">Middle of the foremost rank. The ranks face its direction.</param>
    public void LineUp(SceneObject front)
    {
        Free();
        bars.Show(false);
        // From left to right, so that nobody has to cross the way of another.
        var soldiers = characters.Players.Where(static soldier => soldier is { IsMainPlayer: false, IsDeath: false })
            .OrderBy(soldier => Vector3.Distance(soldier.Transform.Position, front.Transform.Position)).Take(MaxWidth * MaxRanks)
            .OrderBy(soldier => Vector3.Dot(soldier.Transform.Position, front.Transform.Right)).ToList();
        int ranks = Math.Max(1, (soldiers.Count + MaxWidth - 1) / MaxWidth), leftFiles = (soldiers.Count + ranks - 1) / ranks / 2;
        foreach (var (i, soldier) in soldiers.Index())
        {
            var (file, rank) = Math.DivRem(i, ranks);
            bool isLeft = file < leftFiles;
            float aside = Aisle + (isLeft ? leftFiles - 1 - file : file - leftFiles) * Spacing + rank % 2 * Shift;
            // In dense ranks, those who arrive first would stop the others.
            soldier.Agent?.Avoids = false;
            var place = front.Add(new SceneObject("Place").At(isLeft ? -aside : aside, 0, -rank * Depth));
            var pace = soldier.Blackboard.SpeedMove;
            pace.Value = MathF.Max(pace.Value, CharactersHelper.FlatDistance(soldier.Transform.Position, place.Transform.Position) / MarchTime);
            soldier.SetSquadPlace(place);
        }
    }

    /// <summary>Turns the hero and all soldiers to the front, and lets them cheer until the level ends.</summary>
    public void Cheer(SceneObject front)
    {
        characters.StartPlayVictoryAnimationLoopPlayers();
        characters.PlayerMain?.PlayVictoryAnimationLoop();
        foreach (var character in characters.Players)
            tweens.Rotate(character, new Vector3(0, front.Transform.Yaw, 0), TurnTime);
    }

    private void Begin()
    {
        signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundLevelComplete));
        characters.StartPlayVictoryAnimationLoopPlayers();
    }

    /// <summary>Ends the cheering.</summary>
    private void Free()
    {
        foreach (var soldier in characters.Players.Where(static soldier => !soldier.IsMainPlayer))
        {
            soldier.StopVictoryAnimationLoop();
            soldier.Agent?.IsStopped = false;
            soldier.EnableAi(true);
        }
    }
}
