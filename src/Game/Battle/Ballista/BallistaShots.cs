using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Hints;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Keepshore.Game.Visuals;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>
/// Loads and fires the shots of one run, each of one or more bolts, and shows in the panel how many are left. The first one is loaded when the player
/// begins to aim, or presses anything else.
/// </summary>
public sealed class BallistaShots(
    SignalBus signals, GameConfig config, TweenSystem tweens, IUiBallistaViewPresenter panel, IUiJoystickTutorialViewPresenter help)
{
    private OcBallista _ballista = null!;
    private Lifetime _run = new();

    /// <summary>Number of shots that have not been fired, and of those that have not hit.</summary>
    private int _left, _missing;
    private bool _isLoaded;

    /// <summary>Whether a bolt has left the ballista.</summary>
    public bool HasFired { get; private set; }

    public bool AreOver => _missing == 0;

    /// <summary>Emits when the player leaves the ballista before that.</summary>
    public Observable<Unit> OnLeave => panel.OnLeave;

    public void Begin(OcBallista ballista, Lifetime run)
    {
        (_ballista, _run, _isLoaded, HasFired) = (ballista, run, false, false);
        _left = _missing = ballista.BulletCount;
        ballista.OnRelease.Subscribe(_ => Release()).TiedTo(run);
        panel.OnAttack.Subscribe(_ => Shoot()).TiedTo(run);
        panel.ShowPanel(_left);
        help.ActivateScreenHelp(Load, "hint_aim", endsWithAnyPress: true);
    }

    /// <summary>Hides the button to shoot while the player steers. While the ballista is being loaded, the button stays as it is.</summary>
    public void ShowButton(bool isSteered)
    {
        if (_isLoaded)
            panel.ShowAttackButton(!isSteered);
    }

    public void End()
    {
        help.EndScreenHelp();
        panel.HidePanel();
    }

    private void Load()
    {
        _isLoaded = true;
        panel.ActivateAttackButton(true);
    }

    private void Shoot()
    {
        if (!_isLoaded)
            return;
        signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundBallistaAttack));
        signals.Fire(new SignalPlayFeedback(_ballista.FeedbackShot));
        _ballista.Building.LevelView!.SetAnimationTrigger(OcBallista.Shoots);
        panel.RemoveFromBulletStorage(_left);
        panel.ActivateAttackButton(false);
        _left--;
        _isLoaded = false;
        if (_left > 0)
            tweens.GameDelay(_ballista.AttackButtonReActivateDuration, Load).TiedTo(_run);
        else
            panel.ShowAttackButton(false);
    }

    /// <summary>Shoots at the ring, which the player can still move while the bolts fly.</summary>
    private void Release()
    {
        var run = _run;
        HasFired = true;
        _ballista.Weapon!.Attack(_ballista.Building, _ballista.TargetIndicator, _ballista.Damage, hit => Hit(hit, run), weaponView: null);
    }

    private void Hit(HitData hit, Lifetime run)
    {
        // If the player has left the ballista meanwhile, the next run doesn't count the bolt.
        if (!run.IsOver)
            _missing--;
        signals.Fire(new SignalPlayFeedback(_ballista.FeedbackBulletHit));
        signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundBallistaHit));
        signals.Fire(new SignalShowMultiplyDamageIndicator(hit, _ballista.TargetIndicator.Transform.Position));
    }
}
