/*
 * Keeps a character's health both in a reactive property and in the graph's blackboard, and leads
 * it from a blow to its death. Hits and restoring go through Set, which a running shield blocks,
 * while SetMax writes both values directly. A hit that empties the health schedules Die, which
 * stops the AI and, after the death animation, leads to Announce and its signals. Construct has to
 * come first, because it supplies the services for these steps.
 */
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Pools;

namespace Keepshore.Game.Characters;

/// <summary>
/// The health of a character. A hit takes health at once, but the death follows in a later step, so that no character vanishes while lists are being
/// read.
/// </summary>
internal sealed class CharacterHealth(CharacterView character)
{
    private readonly Subject<DamageData> _onDamage = new();
    private SignalBus _signals = null!;
    private PoolController _pool = null!;
    private TweenSystem _tweens = null!;
    private GameConfig _config = null!;
    private Tween _death;
    private Tween _shield;
    private Link<SceneObject> _shieldVfx;
    private bool _isDeathSelf;

    public ReactiveProperty<float> Health { get; } = new();
    public Observable<DamageData> OnDamage => _onDamage;
    public IAttacking? DamagingLast { get; private set; }

    public void Construct(SignalBus signals, PoolController pool, TweenSystem tweens, GameConfig config)
        => (_signals, _pool, _tweens, _config) = (signals, pool, tweens, config);

    public void Hit(DamageData data)
    {
        if (character.IsDeath)
            return;
        DamagingLast = data.Damaging;
        // A blow from anything but a character leaves the graph's last attacker as it was.
        if (data.Damaging is CharacterView attacker)
            character.Blackboard.Damaging.Value = attacker;
        Set(Health.Value - data.Damage);
        // Several hits can land before Die runs; the check on the running tween keeps them from
        // scheduling a second death.
        if (Health.Value <= 0 && !_death.IsRunning)
            _death = _tweens.GameDelay(0, Die).TiedTo(character);
        character.Animator?.SetTrigger(CharacterMotions.Hurt);
        _onDamage.OnNext(data);
        _signals.Fire(new SignalPlaySoundFx(character.CharacterData.SoundDamageUnit, character.Transform.Position));
        character.Play(character.FeedbackDamage);
    }

    /// <summary>Changes nothing while the character is shielded.</summary>
    public void Set(float value)
    {
        var current = character.Blackboard.CurrentHealth;
        if (_shield.IsRunning)
        {
            // Takes back what healing code has already added to the graph's value.
            current.Value = Health.Value;
            return;
        }
        // The graph's own value is only lowered here: code that heals raises it first.
        current.Value = MathF.Min(value, current.Value);
        Health.Value = value;
    }

    /// <summary>Sets the maximum health and fills it up, even while the character is shielded.</summary>
    public void SetMax(float value)
    {
        // The health bar compares the new health with it.
        character.Blackboard.MaxHealth.Value = value;
        // Set would only lower the graph's value: on a rise from 100 to 150 it would stay at 100.
        character.Blackboard.CurrentHealth.Value = Health.Value = value;
    }

    public void Restore()
    {
        // Raised first, because Set keeps the smaller value: at 30 of 100, the graph would
        // otherwise stay at 30.
        character.Blackboard.CurrentHealth.Value = character.MaxHealth;
        Set(character.MaxHealth);
        _pool.SpawnSceneObject(character.CharacterData.RestoreHpVfx, character.Object, AnimationHelper.VfxLifeTime);
    }

    public void Shield()
    {
        if (_shieldVfx.Value is null && character.CharacterData.ShieldVfx is { } shield && character.MainAnimationHelper is { } helper)
            _shieldVfx = _pool.Spawn(shield, helper.GetTransformByName("ShieldSpawnRoot"));
        // A repeated call keeps the effect that is still there and restarts the full time.
        _shield.Kill();
        _shield = _tweens.GameDelay(_config.invulnerabilityDamageTime, () => _shieldVfx.Value?.Destroy()).TiedTo(character);
    }

    public void Kill()
    {
        Hit(new DamageData(character.MaxHealth, null));
        // True only if a death is under way; a shielded character keeps its health, so the hit
        // schedules none.
        _isDeathSelf = _death.IsRunning;
    }

    private void Die()
    {
        // From here on Hit returns at once, so blows during the death animation have no effect.
        character.Blackboard.IsDeath.Value = true;
        character.EnableAi(false);
        character.Animator?.SetTrigger(CharacterMotions.Death);
        _death = _tweens.GameDelay(character.DurationDeathAnimation, Announce).TiedTo(character);
    }

    private void Announce()
    {
        character.Play(character.FeedbackDeath);
        if (character.CharacterData.DeathVfx is { } effect)
            character.MainAnimationHelper?.VfxCreate(effect, $"{AnimationHelper.VfxPointDeath}, true");
        bool isDeathSelf = _isDeathSelf;
        // Cleared before the signal, so that the mark doesn't carry over to a later death.
        _isDeathSelf = false;
        _signals.Fire(new SignalCharacterDeath(character, isDeathSelf));
        _signals.Fire(new SignalSaveGame());
    }
}
