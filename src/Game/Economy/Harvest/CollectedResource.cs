using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Attacks;
using Keepshore.Game.Battle.Weapons;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using R3;

namespace Keepshore.Game.Economy.Harvest;

/// <summary>Something in the world that is worked for a currency.</summary>
public abstract class CollectedResource : Component, ITargetDamage
{
    private readonly Subject<CollectedResource> _onCollectComplete = new();
    private Link<CharacterView> _worker;

    /// <summary>Tells that nothing is left to take for now.</summary>
    public Observable<CollectedResource> OnCollectComplete => _onCollectComplete;

    /// <summary>It can be hit, and yields.</summary>
    public bool CanCollect { get; protected set; } = true;

    public float CurrentHealth { get; protected set; }

    /// <summary>The worker who has come to gather this, as long as he is there. It is nobody else's then but the hero's.</summary>
    public CharacterView? Worker
    {
        get => _worker.Value;
        set => _worker = value;
    }

    /// <summary>What it yields over its full health.</summary>
    public abstract CurrencyAmount? CollectedCurrency { get; }

    /// <summary>Set where it takes more than a blow.</summary>
    public InteractiveObjectExtendProcess? InteractiveObjectExtendProcess => field ??= Object.Get<InteractiveObjectExtendProcess>();

    /// <summary>The name under which the save remembers it; empty when it does not.</summary>
    public string Guid => Object.Get<MapGuid>()?.Guid ?? "";

    public SceneObject TargetGo => Object;

    public bool IsTowerCharacter => false;

    public float AttackDistanceOffset => .3f;

    public Vector3 GetTargetPoint() => Transform.Position + Vector3.UnitY;

    public void ApplyDamage(DamageData data, bool isBaseTarget) => ApplyDamage(data.Damage, data.Damaging as CharacterView, isBaseTarget);

    public abstract void ApplyDamage(float damage, CharacterView? character, bool isBaseTarget);

    /// <summary>The tool that it is worked with.</summary>
    public abstract WeaponData? GetWeaponTarget();

    /// <summary>Whether this character may work here.</summary>
    /// <param name="isBaseTarget">The player is told what is missing.</param>
    public abstract bool CheckApplyDamageCondition(CharacterView? character, bool isBaseTarget);

    /// <summary>Where the hero may see it, or in any case if asked.</summary>
    public abstract void PlayAnimation(string trigger, bool skipDistanceCheck);

    protected void CollectComplete() => _onCollectComplete.OnNext(this);
}
