using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Shell.Scenes;
using R3;

namespace Keepshore.Game.Battle.Islands;

/// <summary>Owns the outcome of the battle in a level. It is decided once and told once, and everybody else asks here.</summary>
public interface IBattleController
{
    BattleOutcome Outcome { get; }

    /// <summary>The player may act.</summary>
    bool IsLevelPrepareComplete { get; }

    /// <summary>An island is won. Nobody can lose it any more.</summary>
    bool IsBattleWinInTravel { get; }

    /// <summary>An island is lost, once. Of a victory <see cref="SignalBattleComplete"/> tells.</summary>
    Observable<Unit> OnTravelLose { get; }

    /// <summary>No enemy is left.</summary>
    /// <returns>False when the outcome was known already.</returns>
    bool Win();

    /// <summary>Nobody comes to help any more.</summary>
    /// <inheritdoc cref="Win"/>
    bool Lose();
}

/// <summary>Whoever leaves before it is decided has neither won nor lost.</summary>
public enum BattleOutcome
{
    Open,
    Won,
    Lost,
}

/// <inheritdoc cref="IBattleController"/>
public sealed class BattleController(SignalBus signals, ISceneController scenes, Lifetime lifetime) : IBattleController, IInitializable
{
    private readonly Subject<Unit> _onTravelLose = new();

    public BattleOutcome Outcome { get; private set; }

    public bool IsLevelPrepareComplete { get; private set; }

    public bool IsBattleWinInTravel => Outcome == BattleOutcome.Won && scenes.IsTravelLevel;

    public Observable<Unit> OnTravelLose => _onTravelLose;

    public void Initialize() => signals.GetStream<SignalLevelPrepareComplete>().Subscribe(_ => IsLevelPrepareComplete = true).TiedTo(lifetime);

    public bool Win()
    {
        if (!Decide(BattleOutcome.Won))
            return false;
        signals.Fire(new SignalBattleComplete(IsWin: true));
        return true;
    }

    public bool Lose()
    {
        if (!scenes.IsTravelLevel || !Decide(BattleOutcome.Lost))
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
