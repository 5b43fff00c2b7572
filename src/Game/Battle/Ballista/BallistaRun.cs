using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>
/// Runs the hero's turn at the ballista, from the moment he takes it over until the player controls him again: a moment after the last shot has hit, or as
/// soon as he leaves it.
/// </summary>
public sealed class BallistaRun(
    GameConfig config, IBattleController battle, IBallistaService service, BallistaCooldowns cooldowns, BallistaAim aim, BallistaShots shots,
    TweenSystem tweens, Lifetime lifetime) : ITickable
{
    private OcBallista? _ballista;

    /// <summary>Ends with the run, and then gives the player control of the hero and the camera again.</summary>
    private Lifetime _run = new();
    private bool _isEnding;
    private Tween _end;

    public bool IsInAttackProcess => _ballista is not null;

    /// <summary>Gives the player the ballista, unless the battle is lost by now. The hero may have fallen during the advert that pays for it.</summary>
    public void Begin(OcBallista ballista)
    {
        if (IsInAttackProcess || battle.Outcome == BattleOutcome.Lost || ballista.Weapon is null)
            return;
        _ballista = ballista;
        _isEnding = false;
        _run = new Lifetime().TiedTo(ballista);
        aim.Begin(ballista, _run);
        shots.Begin(ballista, _run);
        shots.OnLeave.Subscribe(_ => AttackSequenceComplete(ballista, deactivateNow: true)).TiedTo(_run);
    }

    public void Tick()
    {
        if (_ballista is not { } ballista || _isEnding)
            return;
        aim.Step();
        shots.ShowButton(aim.IsSteered);
        if (shots.AreOver)
            AttackSequenceComplete(ballista, deactivateNow: false);
    }

    private void AttackSequenceComplete(OcBallista ballista, bool deactivateNow)
    {
        if (!_isEnding)
            Settle(ballista);
        _isEnding = true;
        _end.Kill();
        if (deactivateNow)
            End(ballista);
        else
            _end = tweens.GameDelay(config.ballistaAfterAttackDuration, () => End(ballista)).TiedTo(lifetime);
    }

    /// <summary>Rewards the run. One without a shot brings nothing, and the next one replaces it.</summary>
    private void Settle(OcBallista ballista)
    {
        if (shots.HasFired)
            service.Reward(ballista.LevelView);
        else
            cooldowns.Replace(ballista);
    }

    private void End(OcBallista ballista)
    {
        _ballista = null;
        aim.End();
        ballista.LevelView.AnimationHide();
        shots.End();
        _run.Dispose();
    }
}
