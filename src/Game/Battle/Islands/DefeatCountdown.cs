using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// Counts down in a battle on an island, after the last soldier has fallen and the hero has left the ballista. Then the player can hire recruits, or the
/// battle is lost. It stops as soon as he hires them, and counts down again once they have fallen too.
/// </summary>
public sealed class DefeatCountdown(
    SignalBus signals, ISceneController scenes, GameConfig config, IBattleController battle, BallistaRun ballista, RecruitsOffer recruits, TweenSystem tweens,
    Lifetime lifetime) : IInitializable, ITickable
{
    private readonly Subject<float> _onChange = new();
    private Tween _countdown;
    private bool _isDue;

    /// <summary>Emits its duration in seconds when it starts, and 0 when it stops.</summary>
    public Observable<float> OnChange => _onChange;

    public bool IsRunning => _countdown.IsRunning;

    public void Initialize()
    {
        if (!scenes.IsTravelLevel)
            return;
        // It counts once for the army and once for the recruits, since the death of a hero without soldiers reports it again.
        var soldiersOver = signals.GetStream<SignalPlayersSoldiersOver>();
        soldiersOver.Take(1).Merge(soldiersOver.Where(_ => recruits.HaveFallen).Take(1)).Subscribe(_ => _isDue = true).TiedTo(lifetime);
        signals.GetSureVictories().Subscribe(_ => Stop()).TiedTo(lifetime);
    }

    public void Tick()
    {
        if (IsRunning && recruits.AreHired)
            Stop();
        if (!_isDue || IsRunning || recruits.AreHired || battle.Outcome != BattleOutcome.Open || ballista.IsInAttackProcess)
            return;
        _isDue = false;
        _countdown = tweens.GameDelay(config.defeatTravelDelayTime, End).TiedTo(lifetime);
        _onChange.OnNext(config.defeatTravelDelayTime);
    }

    private void Stop()
    {
        _countdown.Kill();
        _onChange.OnNext(0);
    }

    private void End()
    {
        // A hero who has manned the ballista in the meantime fires his bolts first: he may have paid for them.
        if (ballista.IsInAttackProcess)
        {
            _countdown = tweens.GameDelay(0, End).TiedTo(lifetime);
            return;
        }
        Stop();
        if (!recruits.Show())
            battle.Lose();
    }
}
