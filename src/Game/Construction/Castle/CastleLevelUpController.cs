using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Construction.Castle;

/// <summary>Keeps the new levels of the player until he has taken their rewards.</summary>
public interface ICastleLevelUpController
{
    /// <summary>Returns whether the player has new levels whose rewards he has not taken yet.</summary>
    bool HasLevelUp();
}

/// <summary>Writes each new level into the save, and requests its presentation at home.</summary>
public sealed class CastleLevelUpController(
    SignalBus signals, IPlayerService player, IGameDataController save, ISceneController scenes, TweenSystem tweens, Lifetime lifetime)
    : ICastleLevelUpController, ISetLoadedData, IInitializable
{
    /// <summary>Seconds between the start of the home level and the presentation.</summary>
    private const float Delay = 2;

    private List<int> Waiting => save.CurrentGameData.LevelUpRaw;

    public void Initialize() => player.OnLevelUp.Subscribe(CastleLevelUp).TiedTo(lifetime);

    public void SetLoadedData(GameDataVo data, bool useDefaultData)
    {
        if (!scenes.IsTravelLevel && HasLevelUp())
            tweens.RealDelay(Delay, ShowWaiting).TiedTo(lifetime);
    }

    public bool HasLevelUp() => Waiting.Count > 0;

    /// <summary>Does nothing if the player has taken all rewards in the meantime.</summary>
    private void ShowWaiting()
    {
        if (HasLevelUp())
            signals.Fire(new SignalUpgradeCastleLevelUpRaw([.. Waiting]));
    }

    private void CastleLevelUp(int level)
    {
        Waiting.Add(level);
        signals.Fire(new SignalSaveGame());
        if (!scenes.IsTravelLevel)
            signals.Fire(new SignalUpgradeCastleLevelUpRaw([level]));
    }
}

/// <summary>The player has new levels, which a window presents.</summary>
public readonly record struct SignalUpgradeCastleLevelUpRaw(IReadOnlyList<int> Level);

/// <summary>The player has seen all his new levels and taken their rewards.</summary>
public readonly record struct SignalUpgradeCastleLevelUpRawComplete;
