using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Characters;

/// <summary>Owns the outcome of the battle in a level. The outcome is decided and reported once; everything else reads it here.</summary>
public interface IBattleController
{
    BattleOutcome Outcome { get; }

    /// <summary>Whether this is a journey and its battle is undecided.</summary>
    bool IsInBattle { get; }

    /// <summary>Whether this is a journey and its battle is won.</summary>
    bool IsBattleWinInTravel { get; }

    /// <summary>Emits once when a battle on a journey is lost. A victory is reported by <see cref="SignalBattleComplete"/>.</summary>
    Observable<Unit> OnTravelLose { get; }

    /// <summary>Decides the battle as won, because no enemy and no enemy building that can be destroyed is left.</summary>
    /// <returns>False if the outcome was already decided.</returns>
    bool Win();

    /// <summary>Decides the battle as lost, because no help can come any more.</summary>
    /// <returns>False if the outcome was already decided, at home, and once the player has set off for home.</returns>
    bool Lose();
}

/// <summary>The outcome of a battle. It stays open if the player leaves.</summary>
public enum BattleOutcome
{
    Open,
    Won,
    Lost,
}

/// <inheritdoc cref="IBattleController"/>
public sealed class BattleController(SignalBus signals, ISceneController scenes, GameConfig config, Clock clock, Lifetime lifetime, Log log)
    : IBattleController, IInitializable
{
    private readonly Subject<Unit> _onTravelLose = new();

    public BattleOutcome Outcome { get; private set; }
    public bool IsInBattle => Outcome == BattleOutcome.Open && scenes.IsTravelLevel;
    public bool IsBattleWinInTravel => Outcome == BattleOutcome.Won && scenes.IsTravelLevel;
    public Observable<Unit> OnTravelLose => _onTravelLose;

    public void Initialize()
    {
        signals.GetStream<SignalLevelStart>()
            .Subscribe(_ => log.Info($"<color=cyan>[LoadingTimeMonitor]</color> {nameof(BattleController)} LevelStart begin {clock.Realtime} : "
                + $"{clock.Frame}")).TiedTo(lifetime);
    }

    public bool Win()
    {
        if (!Decide(BattleOutcome.Won))
            return false;
        signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundLevelComplete));
        signals.Fire(new SignalBattleComplete(IsWin: true));
        return true;
    }

    public bool Lose()
    {
        if (!scenes.IsTravelLevel || scenes.IsLeaving || !Decide(BattleOutcome.Lost))
            return false;
        _onTravelLose.OnNext(Unit.Default);
        return true;
    }

    private bool Decide(BattleOutcome outcome)
    {
        if (Outcome != BattleOutcome.Open)
            return false;
        Outcome = outcome;
        return true;
    }
}
