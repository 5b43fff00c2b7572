using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Shell.Pools;
using Keepshore.Game.Visuals;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>
/// Loads and fires the shots of one run, each of one or more bolts, and shows in the panel how many are left. The first one is loaded when the player
/// begins to aim.
/// </summary>
public sealed class BallistaShots(
    SignalBus signals, GameConfig config, PoolController pool, TweenSystem tweens, Clock clock, Scene scene, IUiBallistaViewPresenter? panel = null,
    IUiJoystickTutorialViewPresenter? help = null)
{
    /// <summary>Seconds from a shot until its bolts are certainly in the air.</summary>
    private const float LaunchTime = 1;

    private readonly LiveSet<BulletBallista> _bolts = scene.Live<BulletBallista>();
    private OcBallista _ballista = null!;
    private Lifetime _run = new();
    private Action _onFirstShot = null!;

    /// <summary>Marks the aimed point of the latest shot; null once its bolts have left.</summary>
    private BallistaTargetIndicator? _marker;
    private int _left;

    /// <summary>Game time of the last shot; null before the first one.</summary>
    private double? _lastShot;
    private bool _isLoaded;

    public bool HasBegun => _lastShot is not null;

    /// <summary>Whether no shot is left and no bolt is in the air.</summary>
    public bool AreOver => _left == 0 && _bolts.Count == 0 && clock.Time > _lastShot + LaunchTime;

    /// <param name="firstShot">Called when the first shot is fired.</param>
    /// <param name="leave">Called when the player wants to leave the ballista.</param>
    public void Begin(OcBallista ballista, Lifetime run, Action firstShot, Action leave)
    {
        _ballista = ballista;
        _run = run;
        _onFirstShot = firstShot;
        _marker = null;
        _left = ballista.BulletCount;
        _lastShot = null;
        _isLoaded = false;
        ballista.OnRelease.Subscribe(_ => Release()).TiedTo(run);
        panel?.OnAttack.Subscribe(_ => Shoot()).TiedTo(run);
        panel?.OnLeave.Subscribe(_ => leave()).TiedTo(run);
        panel?.ShowPanel(_left);
        help?.ActivateScreenHelp(Load, "hint_aim");
    }

    /// <summary>Hides the button to shoot while the player steers. While the ballista is being loaded, the button stays as it is.</summary>
    public void ShowButton(bool isSteered)
    {
        if (_isLoaded)
            panel?.ShowAttackButton(!isSteered);
    }

    /// <summary>Gives up the shots that are left. Bolts in the air still hit.</summary>
    public void GiveUp()
    {
        (_left, _isLoaded) = (0, false);
        panel?.ShowAttackButton(false);
    }

    public void End()
    {
        GiveUp();
        panel?.HidePanel();
        help?.EndScreenHelp();
    }

    private void Load()
    {
        // The player may have left in the meantime, or the battle may have ended.
        if (_left == 0)
            return;
        _isLoaded = true;
        panel?.ActivateAttackButton(true);
    }

    private void Shoot()
    {
        if (!_isLoaded)
            return;
        if (!HasBegun)
            _onFirstShot();
        signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundBallistaAttack));
        signals.Fire(new SignalPlayFeedback(_ballista.FeedbackShot));
        _ballista.Building.LevelView!.SetAnimationTrigger("attack");
        _marker = pool.Spawn(_ballista.ShotMarker, null, LaunchTime + _ballista.Weapon!.Data.MaxLifeTime);
        _marker.Transform.Position = _ballista.TargetIndicator.Transform.Position;
        _marker.Transform.LocalScale = _ballista.TargetIndicator.Transform.LocalScale;
        panel?.RemoveFromBulletStorage(_left);
        panel?.ActivateAttackButton(false);
        _left = _left - 1;
        _isLoaded = false;
        _lastShot = clock.Time;
        if (_left > 0)
            tweens.RealDelay(_ballista.AttackButtonReActivateDuration, Load).TiedTo(_run);
        else
            panel?.ShowAttackButton(false);
    }

    private void Release()
    {
        if (_marker is not { IsGone: false } marker)
            return;
        _marker = null;
        var ballista = _ballista;
        ballista.Weapon!.Attack(ballista.Building, marker, ballista.Damage, hit =>
        {
            signals.Fire(new SignalPlayFeedback(ballista.FeedbackBulletHit));
            signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundBallistaHit));
            signals.Fire(new SignalShowMultiplyDamageIndicator(hit, marker.Transform.Position));
            // The other bolts of this shot still fly to the marker, so it is hidden instead of destroyed.
            marker.Object.IsActive = false;
        }, null);
    }
}
