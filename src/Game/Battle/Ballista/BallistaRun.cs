using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Shell.Pools;
using Keepshore.Game.Shell.Sounds;
using Keepshore.Game.Visuals;
using R3;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>
/// Runs the hero's turn at the ballista, from the moment he takes it over until the player controls him again. It ends when all shots are fired
/// and no bolt is in the air, whether they hit or not, and also when the battle ends, the hero dies or the player leaves the ballista.
/// </summary>
public sealed class BallistaRun(
    SignalBus signals, GameConfig config, IBattleController battle, ICharactersController characters, IBallistaService service, BallistaAim aim, PoolController pool, TweenSystem tweens,
    Control control, Clock clock, Scene scene, Lifetime lifetime, IUiBallistaViewPresenter? window = null, IUiJoystickTutorialViewPresenter? help = null) : IInitializable, ITickable
{
    /// <summary>Seconds from a shot until its bolt is certainly in the air.</summary>
    private const float LaunchTime = 1;

    private readonly Subject<Vector3> _onHit = new();
    private readonly LiveSet<BulletBallista> _bolts = scene.Live<BulletBallista>();
    private OcBallista? _ballista;
    private BallistaTargetIndicator? _goal;

    /// <summary>Holds everything that the run has taken from the player, and returns it at the end.</summary>
    private Lifetime _run = new();
    private Action? _onUnused;
    private int _shotsLeft;

    /// <summary>Game time of the last shot; null before the first one.</summary>
    private double? _lastShot;
    private bool _isLoaded;
    private bool _isEnding;

    public bool IsInAttackProcess => _ballista is not null;

    /// <summary>Emits the place of each hit.</summary>
    public Observable<Vector3> OnHit => _onHit;

    public void Initialize()
    {
        window?.OnAttack.Subscribe(_ => Shoot()).TiedTo(lifetime);
        window?.OnLeave.Subscribe(_ => Leave()).TiedTo(lifetime);
        signals.GetStream<SignalBattleComplete>().Subscribe(signal => End(signal.IsWin ? config.ballistaAfterAttackDuration : 0)).TiedTo(lifetime);
        battle.OnTravelLose.Subscribe(_ => End(0)).TiedTo(lifetime);
    }

    /// <param name="unused">Called if the player leaves without a shot.</param>
    /// <returns>False if the ballista cannot be manned now.</returns>
    public bool Begin(OcBallista ballista, Action unused)
    {
        if (IsInAttackProcess || battle.Outcome != BattleOutcome.Open || characters.PlayerMain is null || ballista.Weapon is null)
            return false;
        (_ballista, _goal, _shotsLeft, _isLoaded, _isEnding) = (ballista, null, ballista.BulletCount, false, false);
        (_onUnused, _lastShot) = (unused, null);
        _run = new Lifetime().TiedTo(ballista);
        control.Take(Controls.Movement | Controls.Camera).TiedTo(_run);
        ballista.OnRelease.Subscribe(_ => Release(ballista)).TiedTo(_run);
        ballista.SetManned(true);
        aim.Begin(ballista);
        window?.ShowPanel(_shotsLeft);
        if (help is not null)
            help.ActivateScreenHelp(Load, "hint_aim");
        else
            Load();
        return true;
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
        if (_isLoaded)
            window?.ShowAttackButton(!aim.IsSteered);
        else if (_shotsLeft == 0 && _bolts.Count == 0 && clock.Time > _lastShot + LaunchTime)
            End(config.ballistaAfterAttackDuration);
    }

    private void Load()
    {
        // The aiming help may close only after the run has ended.
        if (_ballista is null || _isEnding || _shotsLeft == 0)
            return;
        _isLoaded = true;
        window?.ActivateAttackButton(true);
    }

    private void Shoot()
    {
        if (_ballista is not { } ballista || _isEnding || !_isLoaded)
            return;
        signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundBallistaAttack));
        signals.Fire(new SignalPlayFeedback(ballista.FeedbackShot));
        ballista.Building.LevelView!.SetAnimationTrigger("attack");
        _goal = pool.Spawn(ballista.Goal, null, LaunchTime + ballista.Weapon!.Data.MaxLifeTime);
        (_goal.Transform.Position, _goal.Transform.LocalScale) = (ballista.TargetIndicator.Transform.Position, ballista.TargetIndicator.Transform.LocalScale);
        window?.RemoveFromBulletStorage(_shotsLeft);
        window?.ActivateAttackButton(false);
        (_shotsLeft, _isLoaded, _lastShot) = (_shotsLeft - 1, false, clock.Time);
        if (_shotsLeft > 0)
            tweens.RealDelay(ballista.AttackButtonReActivateDuration, Load).TiedTo(_run);
        else
            window?.ShowAttackButton(false);
    }

    private void Release(OcBallista ballista)
    {
        if (_goal is not { IsGone: false } goal)
            return;
        _goal = null;
        ballista.Weapon!.Attack(ballista.Building, goal, ballista.Damage, hit =>
        {
            signals.Fire(new SignalPlayFeedback(ballista.FeedbackBulletHit));
            signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundBallistaHit));
            signals.Fire(new SignalShowMultiplyDamageIndicator(hit, goal.Transform.Position));
            _onHit.OnNext(goal.Transform.Position);
            // The other bolts of this shot still fly to the ring, so it is only hidden.
            goal.Object.IsActive = false;
        }, null);
    }

    private void Leave()
    {
        if (_ballista is null || _isEnding)
            return;
        if (_lastShot is null)
        {
            ReturnControl();
            _onUnused!();
            return;
        }
        // The run ends as usual, once the last bolt has landed.
        (_shotsLeft, _isLoaded) = (0, false);
        window?.ShowAttackButton(false);
    }

    private void End(float seconds)
    {
        if (_ballista is not { } ballista || _isEnding)
            return;
        _isEnding = true;
        window?.ShowAttackButton(false);
        service.Reward(ballista.LevelView);
        if (seconds > 0)
            tweens.RealDelay(seconds, ReturnControl).TiedTo(lifetime);
        else
            ReturnControl();
    }

    private void ReturnControl()
    {
        var ballista = _ballista!;
        _ballista = null;
        aim.End();
        if (!ballista.IsGone)
        {
            ballista.SetManned(false);
            ballista.LevelView.AnimationHide();
        }
        window?.HidePanel();
        help?.EndScreenHelp();
        _run.Dispose();
    }
}
