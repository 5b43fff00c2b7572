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
    SignalBus signals, GameConfig config, PoolController pool, TweenSystem tweens, IUiBallistaViewPresenter? panel = null,
    IUiJoystickTutorialViewPresenter? help = null)
{
    /// <summary>Seconds after a shot in which its bolts certainly leave the ballista.</summary>
    private const float LaunchTime = 1;

    private OcBallista _ballista = null!;
    private Lifetime _run = new();

    /// <summary>Marks the aimed point of the latest shot; null once its bolts have left.</summary>
    private BallistaTargetIndicator? _marker;

    /// <summary>Number of shots that have not been fired, and of those that have not hit.</summary>
    private int _left, _missing;
    private bool _isLoaded;

    public bool AreOver => _missing == 0;

    public void Begin(OcBallista ballista, Lifetime run)
    {
        (_ballista, _run, _marker, _isLoaded) = (ballista, run, null, false);
        _left = _missing = ballista.BulletCount;
        ballista.OnRelease.Subscribe(_ => Release()).TiedTo(run);
        panel?.OnAttack.Subscribe(_ => Shoot()).TiedTo(run);
        panel?.ShowPanel(_left);
        help?.ActivateScreenHelp(Load, "hint_aim");
    }

    /// <summary>Hides the button to shoot while the player steers. While the ballista is being loaded, the button stays as it is.</summary>
    public void ShowButton(bool isSteered)
    {
        if (_isLoaded)
            panel?.ShowAttackButton(!isSteered);
    }

    public void End() => panel?.HidePanel();

    private void Load()
    {
        _isLoaded = true;
        panel?.ActivateAttackButton(true);
    }

    private void Shoot()
    {
        if (!_isLoaded)
            return;
        signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundBallistaAttack));
        signals.Fire(new SignalPlayFeedback(_ballista.FeedbackShot));
        _ballista.Building.LevelView!.SetAnimationTrigger("attack");
        _marker = pool.Spawn(_ballista.ShotMarker, null, LaunchTime + _ballista.Weapon!.Data.MaxLifeTime);
        _marker.Transform.Position = _ballista.TargetIndicator.Transform.Position;
        _marker.Transform.LocalScale = _ballista.TargetIndicator.Transform.LocalScale;
        panel?.RemoveFromBulletStorage(_left);
        panel?.ActivateAttackButton(false);
        _left--;
        _isLoaded = false;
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
        _ballista.Weapon!.Attack(_ballista.Building, marker, _ballista.Damage, hit =>
        {
            _missing--;
            signals.Fire(new SignalPlayFeedback(_ballista.FeedbackBulletHit));
            signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundBallistaHit));
            signals.Fire(new SignalShowMultiplyDamageIndicator(hit, marker.Transform.Position));
            // The other bolts of this shot still fly to the marker, so it is hidden instead of destroyed.
            marker.Object.IsActive = false;
        }, null);
    }
}
