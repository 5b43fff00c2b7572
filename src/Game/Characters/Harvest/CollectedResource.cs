using Keepshore.Engine.Solids;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Data;

namespace Keepshore.Game.Characters.Harvest;

/// <summary>An object in the world that yields a currency to those who work on it.</summary>
public abstract class CollectedResource : Component, ITargetDamage
{
    /// <summary>
    /// Triggers of its animator: it was hit, it refuses the hero, it draws the eye of a player who has to clear it, it is used up, and it has grown back.
    /// </summary>
    public const string Hit = "objectHit", Refuses = "objectHitStop", Beckons = "focus", Ends = "hide", Returns = "objectRespawn";

    private static readonly Colour Backlight = 0xFFE14D;

    private readonly Subject<CollectedResource> _onCollectComplete = new();

    /// <summary>Emits when it is used up.</summary>
    public Observable<CollectedResource> OnCollectComplete => _onCollectComplete;

    /// <summary>Whether anything is left to gather.</summary>
    public bool CanCollect { get; protected set; } = true;

    public float CurrentHealth { get; protected set; }

    /// <summary>Total yield, which is paid in parts while the health falls from full to 0.</summary>
    public abstract CurrencyAmount? CollectedCurrency { get; }

    /// <summary>Set where gathering takes longer than a blow.</summary>
    public InteractiveObjectExtendProcess? InteractiveObjectExtendProcess => field ??= Object.Get<InteractiveObjectExtendProcess>();

    /// <summary>Key in the save; empty for objects that the save doesn't remember.</summary>
    public string Guid => Object.Get<MapGuid>()?.Guid ?? "";

    public SceneObject TargetGo => Object;
    public bool IsTowerCharacter => false;
    public float AttackDistanceOffset => .3f;

    public Vector3 GetTargetPoint() => Transform.Position + Vector3.UnitY;

    public void ApplyDamage(DamageData data, bool isBaseTarget) => ApplyDamage(data.Damage, data.Damaging as CharacterView, isBaseTarget);

    public abstract void ApplyDamage(float damage, CharacterView? character, bool isBaseTarget);

    /// <summary>Returns the tool that it requires.</summary>
    public abstract WeaponData? GetWeaponTarget();

    /// <summary>Whether a character may work here.</summary>
    /// <param name="isBaseTarget">Whether the player is told what is missing.</param>
    public abstract bool CheckApplyDamageCondition(CharacterView? character, bool isBaseTarget);

    /// <summary>Outlines the object as one that has to be cleared.</summary>
    /// <param name="delay">Seconds until it draws the eye with a movement.</param>
    public virtual void ShowBacklight(bool value, float delay)
    {
        foreach (var model in Object.FindAll<Model>())
            model.Outline = value ? Backlight : Colour.Clear;
    }

    /// <summary>Plays an animation if the object is in view, or always when the check is skipped.</summary>
    public abstract void PlayAnimation(string trigger, bool skipDistanceCheck);

    protected void CollectComplete() => _onCollectComplete.OnNext(this);
}
