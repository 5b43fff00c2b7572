/*
 * Takes hits, keeps health and leads the character through its death. ApplyDamage lowers health
 * through SetHealth and, once it is zero or less, schedules Die with a delay of zero. Die marks
 * the character dead, turns off its AI and starts the animation; after the animation's duration,
 * Death plays the effects and fires the signals. Both waits share the _death handle, which also
 * tells ApplyDamage that a death is already under way.
 */
using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Battle;
using Keepshore.Game.Shell.Signals;
using Keepshore.Game.Visuals;
using R3;

namespace Keepshore.Game.Characters;

/// <remarks>As a target it loses health at once, but dies in a later step, so that nobody vanishes while others still count.</remarks>
public sealed partial class CharacterView : ITargetDamage
{
    private const string DeathTrigger = "death";
    public const float VfxLifeTime = 3;

    private readonly Subject<DamageData> _onDamage = new();
    private Tween _death;
    private Tween _invulnerabilityDamageTween;
    private Link<SceneObject> _shieldVfx;
    /// <summary>
    /// Set by DeathSelf and read once by Death, which passes it on in SignalCharacterDeath.
    /// </summary>
    private bool _isDeathSelf;

    public float AttackDistanceOffset { get; init; } = .25f;

    public FeedbackPlayer? FeedbackDamage { get; init; }

    public FeedbackPlayer? FeedbackDeath { get; init; }

    public ReactiveProperty<float> Health { get; } = new();

    /// <summary>Every hit.</summary>
    public Observable<DamageData> OnDamage => _onDamage;

    public SceneObject TargetGo => Object;

    public float MaxHealth => Blackboard.MaxHealth.Value;

    public bool IsDeath => Blackboard.IsDeath.Value;

    /// <summary>Hits are felt but take no health.</summary>
    public bool IsInInvulnerabilityDamageState => _invulnerabilityDamageTween.IsRunning;

    /// <summary>Who struck last: a character, a tower, or nobody.</summary>
    public IAttacking? DamagingLast { get; private set; }

    public Vector3 GetTargetPoint() => Transform.Position + new Vector3(0, IsMainPlayer ? 1.5f : 1, 0);

    public void ApplyDamage(DamageData data, bool isBaseTarget)
    {
        if (IsDeath)
            return;
        DamagingLast = data.Damaging;
        // A blow from a tower or from nobody leaves the last character on the blackboard, while
        // DamagingLast is overwritten by every hit.
        if (data.Damaging is CharacterView character)
            Blackboard.Damaging.Value = character;
        SetHealth(Health.Value - data.Damage);
        // Health isn't clamped, so 10 minus 25 gives -15. Until Die runs, further hits still
        // count, but they don't schedule a second death.
        if (Health.Value <= 0 && !_death.IsRunning)
            _death = Services.Tweens.GameDelay(0, Die).TiedTo(this);
        _onDamage.OnNext(data);
        Services.Signals.Fire(new SignalPlaySoundFx(CharacterData.SoundDamageUnit));
        Play(FeedbackDamage);
    }

    /// <summary>Nothing changes it while the character is invulnerable.</summary>
    public void SetHealth(float value)
    {
        if (IsInInvulnerabilityDamageState)
        {
            // Undoes any change made to CurrentHealth alone, such as the one RestoreHp makes just
            // before its call.
            Blackboard.CurrentHealth.Value = Health.Value;
            return;
        }
        Blackboard.CurrentHealth.Value = MathF.Min(value, Blackboard.CurrentHealth.Value);
        Health.Value = value;
    }

    public void RestoreHp()
    {
        // Must come before SetHealth, which keeps the lower value: at 30 of 100, CurrentHealth
        // would otherwise stay at 30.
        Blackboard.CurrentHealth.Value = MaxHealth;
        SetHealth(MaxHealth);
        Services.Pool.SpawnSceneObject(CharacterData.RestoreHpVfx, Object, VfxLifeTime);
    }

    /// <summary>Holds for some seconds from now on, also when it was so already.</summary>
    public void SetInvulnerabilityDamage()
    {
        if (_shieldVfx.Value is null && CharacterData.ShieldVfx is { } shield && _animationHelpers.Count > 0)
            _shieldVfx = Services.Pool.Spawn(shield, _animationHelpers[0].GetTransformByName("ShieldSpawnRoot"));
        // Otherwise the earlier timer would destroy the shield before the renewed time is over.
        _invulnerabilityDamageTween.Kill();
        _invulnerabilityDamageTween = Services.Tweens.RealDelay(Services.Config.invulnerabilityDamageTime, () => _shieldVfx.Value?.Destroy()).TiedTo(this);
    }

    public void DeathSelf()
    {
        ApplyDamage(new DamageData(MaxHealth, null), isBaseTarget: true);
        // An invulnerable character loses no health, so the hit starts no death and the flag
        // follows suit.
        _isDeathSelf = _death.IsRunning;
    }

    private void Die()
    {
        Blackboard.IsDeath.Value = true;
        EnableAi(false);
        Animator?.SetTrigger(DeathTrigger);
        _death = Services.Tweens.GameDelay(DurationDeathAnimation, Death).TiedTo(this);
    }

    private void Death()
    {
        Play(FeedbackDeath);
        if (CharacterData.DeathVfx is { } effect && _animationHelpers.Count > 0)
            _animationHelpers[0].VfxCreate(effect, $"{AnimationHelper.VfxPointDeath}, true");
        // Copied and cleared before the signal goes out, so that the mark doesn't carry over to a
        // later death.
        bool isDeathSelf = _isDeathSelf;
        _isDeathSelf = false;
        Services.Signals.Fire(new SignalCharacterDeath(this, isDeathSelf));
        Services.Signals.Fire(new SignalSaveGame());
    }

    private void Play(FeedbackPlayer? feedback)
    {
        if (IsMainPlayer && feedback is not null)
            Services.Signals.Fire(new SignalPlayFeedback(feedback));
    }

    /// <summary>
    /// Only enemies scale with the level: a base of 100 and a multiplier of 1.5 give 150, others
    /// keep 100.
    /// </summary>
    private float GetMaxHealthCharactersValue()
        => CharacterData.MaxHealth * (IsEnemy ? Services.Config.GetIslandsTableData().GetEnemyHpMultiplier(Services.Scenes.CurrentLevelIndex) : 1);
}
