using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// Counts down once in a battle when the hero has no soldiers left on an island; while he mans a ballista, it waits. Then the player can hire recruits, or
/// the battle is lost.
/// </summary>
public sealed class LastStand(
    SignalBus signals, ISceneController scenes, GameConfig config, IBattleController battle, BallistaRun ballista, LastRecruits recruits, TweenSystem tweens,
    Lifetime lifetime) : IInitializable, ITickable
{
    private readonly Subject<float> _onChange = new();
    private Tween _countdown;
    private bool _isDue;

    /// <summary>Emits the remaining seconds when the countdown starts, and 0 when it stops.</summary>
    public Observable<float> OnChange => _onChange;

    public bool IsRunning => _countdown.IsRunning;

    public void Initialize()
    {
        if (!scenes.IsTravelLevel)
            return;
        signals.GetStream<SignalPlayersSoldiersOver>().Take(1).Subscribe(_ => _isDue = true).TiedTo(lifetime);
        signals.GetStream<SignalBattleComplete>().Where(static signal => signal.IsWin).AsUnitObservable().Merge(battle.OnTravelLose).Subscribe(_ => Stop())
            .TiedTo(lifetime);
    }

    public void Tick()
    {
        if (!_isDue || battle.Outcome != BattleOutcome.Open || ballista.IsInAttackProcess)
            return;
        _isDue = false;
        _countdown = tweens.RealDelay(config.defeatTravelDelayTime, End).TiedTo(lifetime);
        _onChange.OnNext(config.defeatTravelDelayTime);
    }

    private void Stop()
    {
        _isDue = false;
        _countdown.Kill();
        _onChange.OnNext(0);
    }

    private void End()
    {
        Stop();
        if (!recruits.AreHired && !recruits.Offer())
            battle.Lose();
    }
}
