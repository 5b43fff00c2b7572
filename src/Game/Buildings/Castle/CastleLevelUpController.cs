using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Shell.Scenes;
using R3;

namespace Keepshore.Game.Buildings.Castle;

/// <summary>Presents the levels that the player has gained.</summary>
public interface ICastleLevelUpController
{
    /// <summary>Some were gained on an island and are still to be shown at home.</summary>
    bool HasLevelUp();
}

/// <summary>Has each new level of the player shown at home. Until he has seen it, it waits in the save.</summary>
public sealed class CastleLevelUpController(SignalBus signals, IPlayerService player, ISceneController scenes, TweenSystem tweens, Lifetime lifetime)
    : ICastleLevelUpController, ISetLoadedData, IInitializable
{
    /// <summary>Seconds for the player to see that he is home.</summary>
    private const float Delay = 2;

    private GameDataVo? _gameData;

    private List<int> Waiting => _gameData!.LevelUpRaw ??= [];

    public void Initialize() => player.OnLevelUp.Subscribe(CastleLevelUp).TiedTo(lifetime);

    public void SetLoadedData(GameDataVo data, bool useDefaultData)
    {
        _gameData = data;
        if (!scenes.IsTravelLevel && HasLevelUp())
            tweens.RealDelay(Delay, ShowWaiting).TiedTo(lifetime);
    }

    public bool HasLevelUp() => _gameData?.LevelUpRaw is { Count: > 0 };

    /// <summary>Whoever has gained another level meanwhile may have seen them all by now.</summary>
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

/// <summary>The castle levels reached, for the window that shows them.</summary>
public readonly record struct SignalUpgradeCastleLevelUpRaw(IReadOnlyList<int> Level);

public readonly record struct SignalUpgradeCastleLevelUpRawComplete;
