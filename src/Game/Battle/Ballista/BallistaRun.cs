using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>
/// Runs the hero's turn at the ballista, from the moment he takes it over until the player controls him again. It ends when all shots are fired
/// and no bolt is in the air, and also when the battle ends, the hero dies or the player leaves the ballista.
/// </summary>
public sealed class BallistaRun(
    SignalBus signals, GameConfig config, IBattleController battle, ICharactersController characters, IBallistaService service, BallistaAim aim,
    BallistaShots shots, TweenSystem tweens, Lifetime lifetime) : IInitializable, ITickable
{
    private OcBallista? _ballista;

    /// <summary>Ends with the run, and then gives the player control of the hero and the camera again.</summary>
    private Lifetime _run = new();
    private bool _isEnding;

    public bool IsInAttackProcess => _ballista is not null;

    public void Initialize()
    {
        signals.GetStream<SignalBattleComplete>().Subscribe(signal => End(signal.IsWin ? config.ballistaAfterAttackDuration : 0)).TiedTo(lifetime);
        battle.OnTravelLose.Subscribe(_ => End(0)).TiedTo(lifetime);
    }

    /// <summary>Gives the hero the ballista, unless it can't be manned now.</summary>
    /// <param name="used">Called at the first shot.</param>
    public void Begin(OcBallista ballista, Action used)
    {
        if (IsInAttackProcess || battle.Outcome != BattleOutcome.Open || characters.PlayerMain is null || ballista.Weapon is null)
            return;
        _ballista = ballista;
        _isEnding = false;
        _run = new Lifetime().TiedTo(ballista);
        aim.Begin(ballista, _run);
        shots.Begin(ballista, _run, used, Leave);
    }

    public void Tick()
    {
        if (_ballista is null || _isEnding)
            return;
        if (_ballista.IsGone)
        {
            ReturnControl();
            return;
        }
        aim.Step();
        shots.ShowButton(aim.IsSteered);
        if (shots.AreOver)
            End(config.ballistaAfterAttackDuration);
    }

    private void Leave()
    {
        if (_ballista is null || _isEnding)
            return;
        // After a shot the run ends as usual, once the last bolt has landed.
        if (shots.HasBegun)
            shots.GiveUp();
        else
            ReturnControl();
    }

    /// <param name="delay">Seconds until the player controls the hero again.</param>
    private void End(float delay)
    {
        if (_ballista is not { } ballista || _isEnding)
            return;
        if (!shots.HasBegun)
        {
            ReturnControl();
            return;
        }
        _isEnding = true;
        shots.GiveUp();
        service.Reward(ballista.LevelView);
        if (delay > 0)
            tweens.RealDelay(delay, ReturnControl).TiedTo(lifetime);
        else
            ReturnControl();
    }

    private void ReturnControl()
    {
        var ballista = _ballista!;
        _ballista = null;
        aim.End();
        if (!ballista.IsGone)
            ballista.LevelView.AnimationHide();
        shots.End();
        _run.Dispose();
    }
}
