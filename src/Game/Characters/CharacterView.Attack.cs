/*
 * Turns the graph's wish to strike into a blow in two steps: a fitting weapon is drawn and its
 * clip started, then the blow lands at the clip's event, or at once if the attack settings skip
 * that event. SetAnimationTrigger stores the targets from the blackboard, and both the choice of
 * weapon and TryAttack read them, so a blow goes to the targets of the latest accepted wish. With
 * a weapon selector, StrikeWithWeapon runs as its callback and may gather without a clip.
 * InitWeapon must run first, since it provides the settings, selector and default weapon.
 */
using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Battle;
using Keepshore.Game.Economy;
using Keepshore.Game.Visuals;
using R3;

namespace Keepshore.Game.Characters;

/// <remarks>As an attacker it draws what suits its target and strikes at the moment that the clip names.</remarks>
public sealed partial class CharacterView : IAttacking
{
    /// <summary>Of those who hold nothing.</summary>
    private const string BareAttackClip = "Attack Fast";

    /// <summary>
    /// Used only while the held weapon brings no settings, or nothing is held.
    /// </summary>
    private IAttackSettings? _ownAttackSettings;
    private CcWeaponSelector? _weaponSelector;
    private Tween _autoHideWeaponTween;
    /// <summary>
    /// Created once and reused, so that a strike needn't allocate a new delegate.
    /// </summary>
    private Action? _strike;
    /// <summary>
    /// These links read as null once their target is gone. If that happens before the blow lands,
    /// TryAttack moves on to the next kind of target or does nothing.
    /// </summary>
    private Link<OcBuildingTarget> _lastTargetBuilding;
    private Link<CharacterView> _lastTargetEnemy;
    private Link<CollectedResource> _lastCollectedResource;

    public SceneObject? BulletSpawnRoot { get; init; }

    public FeedbackPlayer? FeedbackAttack { get; init; }

    public Transform AttackingTransform => Transform;

    /// <summary>
    /// The weapon's own point comes first, then that of the character; null if neither has one.
    /// </summary>
    public Transform? BulletSpawnPoint => (GetCurrentWeaponModelData()?.WeaponSelectorData.BulletSpawnPoint ?? BulletSpawnRoot)?.Transform;

    public bool ShouldIgnoreRaycastToTarget => GetAttackSetting()?.ShouldIgnoreRaycastToTarget == true;

    /// <summary>Seconds of one blow with what it holds.</summary>
    public float AttackSpeed => GetAttackSpeedWith(GetCurrentWeaponModelData()?.WeaponData);

    /// <summary>A weapon is being drawn.</summary>
    public bool IsBlockAttackTimer => _weaponSelector?.IsChanging == true;

    /// <summary>What it fights with when its target asks for nothing else.</summary>
    public WeaponData? DefaultWeapon { get; private set; }

    /// <summary>How it strikes with what it holds; none when it cannot.</summary>
    public IAttackSettings? GetAttackSetting() => GetCurrentWeaponModelData()?.WeaponData.AttackSettings ?? _ownAttackSettings;

    public WeaponView? GetCurrentWeaponModelData() => _weaponSelector?.CurrentWeapon;

    public float GetDamageCharactersAndBuildingValue()
    {
        float damage = DamageCharacters;
        // Applied per blow, as the damage on the blackboard doesn't contain the multiplier of the
        // level.
        if (IsEnemy)
            damage *= Services.Config.GetIslandsTableData().GetEnemyAttackMultiplier(Services.Scenes.CurrentLevelIndex);
        // The animation modifier also lengthens the blow in GetAttackSpeedWith, so it cancels out
        // in damage per second. For example, 10 with an animation modifier of .8 and an attack
        // modifier of 2 gives 16.
        return GetCurrentWeaponModelData()?.WeaponData is { } weapon ? damage * weapon.SpeedAnimationModifier * weapon.AdditionalAttackModifier : damage;
    }

    /// <summary>With a tool in his hand, the hero works as well as the tool.</summary>
    public float GetDamageObjectsValue()
    {
        if (!IsMainPlayer || GetCurrentWeaponModelData() is not { } tool)
            return DamageObjects;
        // The held tool may be a variant, so its root weapon is used to find the item scheme and,
        // through that, the slot whose bonus counts.
        string family = tool.WeaponSelectorData.GetRootWeaponData().Id;
        float damage = GetItemBonusObjectDamageAdd(Services.Inventory.GetItemSchemeByItemType(family)?.Slot ?? "");
        // Buffs multiply first and add afterwards: 6 with a factor of 1.5 and an addition of 2
        // gives 11.
        return Services.Attributes.PlayerEntity is { HasObjectDamage: true, ObjectDamage: { } buffs } ? damage * buffs.Mul + buffs.Add : damage;
    }

    public void SetDefaultWeapon(WeaponData weapon)
    {
        // Set even without a selector, in which case the error is logged and nothing is drawn. The
        // null passed below means that drawing it starts no strike.
        DefaultWeapon = weapon;
        if (_weaponSelector is null)
            Services.Log.Error($"[{nameof(CharacterView)}] Character no component Entity.CharacterWeaponSelect");
        _weaponSelector?.SetWeaponById(weapon.Id, null);
    }

    /// <summary>The graph's wish to strike. What is held names its own trigger.</summary>
    public void SetAnimationTrigger(string trigger)
    {
        // A wish during collecting is dropped, and the stored targets stay as they were.
        if (IsCollecting)
            return;
        // Must precede the choice of weapon, because GetWeaponTargetId reads these links and not
        // the blackboard.
        _lastTargetBuilding = Blackboard.TargetBuilding.Value;
        _lastTargetEnemy = Blackboard.Target.Value;
        _lastCollectedResource = Blackboard.ResourceObject.Value;
        // Without a selector there is nothing to draw, so the graph's own trigger plays at once.
        if (_weaponSelector is null)
        {
            Blackboard.AttackSpeed.Value = AttackSpeed;
            PlayAttack(trigger, BareAttackClip);
            return;
        }
        string weapon = GetWeaponTargetId();
        // It may still have to be drawn, but the time until the next blow is counted from now on.
        Blackboard.AttackSpeed.Value = GetAttackSpeedWith(_weaponSelector.GetWeaponSelectorDataById(weapon)?.GetWeaponData());
        // No weapon was found for the target, so there is no strike, though the attack speed is
        // already written.
        if (weapon.Length == 0)
            return;
        // A pending timer could otherwise put the weapon away in the middle of the new blow.
        _autoHideWeaponTween.Kill();
        _weaponSelector.SetWeaponById(weapon, _strike ??= StrikeWithWeapon);
    }

    public void PlayFeedbackAttack() => Play(FeedbackAttack);

    /// <summary>Tells all its animators, and that of its weapon.</summary>
    public void ApplyAnimationTrigger(string trigger)
    {
        foreach (var animator in Animators)
            animator.SetTrigger(trigger);
        GetCurrentWeaponModelData()?.Animator?.SetTrigger(trigger);
    }

    private void InitWeapon()
    {
        // Services are injected into a copy, so that the settings in the character data stay
        // untouched.
        if (CharacterData.AttackSettings?.Copy() is { } settings)
        {
            Services.Container.Inject(settings);
            _ownAttackSettings = settings;
        }
        _weaponSelector = Object.Get<CcWeaponSelector>();
        if (_weaponSelector is not null)
        {
            // Subscribed before the first weapon is taken, so that its reach gets to the
            // blackboard too.
            _weaponSelector.OnSetCurrentWeapon.Subscribe(OnSetWeapon).TiedTo(this);
            TakeFirstWeapon(_weaponSelector);
            CheckAutoHide(useDuration: false);
        }
        DefaultWeapon = GetCurrentWeaponModelData()?.WeaponData ?? Services.Config.GetDefaultWeaponData();
    }

    /// <summary>At home the hero draws a tool only where he needs it. Others have their own weapon, whatever he wears.</summary>
    private void TakeFirstWeapon(CcWeaponSelector selector)
    {
        // The branches go from special to general. The hero on a level that isn't a journey
        // matches none and takes nothing.
        if (IsMainPlayerFor3dView)
            selector.TrySetDefaultWeapon(useInventory: true);
        else if (!IsMainPlayer)
            selector.SetWeapon(selector.GetDefaultWeapon()?.GetWeaponData().Id ?? "");
        else if (Services.Scenes.IsTravelLevel && Services.Inventory.GetEquippedWeaponId() is { Length: > 0 } worn)
            selector.SetWeapon(worn);
        else if (Services.Scenes.IsTravelLevel)
            selector.TrySetDefaultWeapon(useInventory: false);
    }

    private void OnSetWeapon(WeaponView weapon)
    {
        // An override of 0 or less means that the weapon has none, and the distance of the kind
        // counts. The same reach serves for fighting and gathering.
        float reach = weapon.WeaponData.OverrideAttackDistance > 0 ? weapon.WeaponData.OverrideAttackDistance : CharacterData.AttackDistance;
        Blackboard.AttackDistance.Value = Blackboard.CollectDistance.Value = reach;
    }

    private void CheckAutoHide(bool useDuration)
    {
        // The weapon stays in view in the 3D view, on a journey and when the selector doesn't hide
        // it by itself.
        if (IsMainPlayerFor3dView || _weaponSelector is not { AutohideAfterAttack: true } selector || Services.Scenes.IsTravelLevel)
            return;
        // Only one timer runs at a time, so each blow starts the wait anew.
        _autoHideWeaponTween.Kill();
        if (useDuration)
            _autoHideWeaponTween = Services.Tweens.GameDelay(selector.DurationAutohideAfterAttack, () => selector.HideActiveWeapon(null)).TiedTo(this);
        else
            selector.HideActiveWeapon(null);
    }

    /// <summary>
    /// The result is in seconds: 1.2 with an item modifier of 1.5 and an animation modifier of .5
    /// gives 1.2 / 1.5 * .5 = .4.
    /// </summary>
    private float GetAttackSpeedWith(WeaponData? weapon)
        => weapon is null ? CharacterData.AttackSpeed : CharacterData.AttackSpeed / GetItemBonusSpeedAttackModifier(weapon) * weapon.SpeedAnimationModifier;

    private void StrikeWithWeapon()
    {
        if (GetCurrentWeaponModelData() is not { } weapon)
            return;
        var resource = GetResourceToStrike();
        // While the character is steered, the call on the right isn't made. Either way no clip
        // starts here; only the wait before hiding is renewed.
        if (resource is not null && (IsSteered || GetAndBlockCollectResources(resource)))
        {
            CheckAutoHide(useDuration: true);
        }
        else if (resource?.InteractiveObjectExtendProcess is not null)
        {
            // Such a resource is collected directly, without waiting for a clip.
            TryCollectResources(resource);
        }
        else
        {
            // True for a resource, false for a building or an enemy; set before the clip starts.
            _isAtWork = resource is not null;
            PlayAttack(weapon.WeaponData.AnimationTrigger, weapon.WeaponData.AnimationClipName);
        }
    }

    /// <summary>A clip that is longer than the blow may take is played faster.</summary>
    private void PlayAttack(string trigger, string clip)
    {
        // AttackEventFromAnimation tests the same setting the other way round, so one clip event
        // doesn't land the blow a second time.
        if (GetAttackSetting() is { ShouldSkipAnimationAttackEvent: true })
            TryAttack();
        foreach (var helper in _animationHelpers)
            helper.RecalculateAttackTime(AttackSpeed, clip);
        ApplyAnimationTrigger(trigger);
    }

    private void AttackEventFromAnimation()
    {
        if (GetAttackSetting() is not { ShouldSkipAnimationAttackEvent: true })
            TryAttack();
    }

    /// <summary>The blow lands: on a building first, then on what the hero or a worker gathers, then on an enemy.</summary>
    private void TryAttack()
    {
        // The character may have died between the start of the clip and its event.
        if (IsDeath)
            return;
        CheckAutoHide(useDuration: true);
        if (_lastTargetBuilding.Value is { } building)
            AttackBuilding(building);
        else if (GetResourceToStrike() is { } resource)
            TryCollectResources(resource);
        else if (_lastTargetEnemy.Value is { OcBuildingTarget: { IsNonDestructable: false } defended })
            AttackBuilding(defended);
        else if (_lastTargetEnemy.Value is { } enemy)
            AttackCharacter(enemy);
    }

    private void AttackBuilding(OcBuildingTarget building)
    {
        // The distance is checked again because things can move during the clip. The offset allows
        // for the building's size: at distance 6 with an offset of 2.5, a reach of 4 is enough, as
        // 3.5 <= 4. Out of reach, the blow has no effect.
        if (Vector3.Distance(Transform.Position, building.Transform.Position) - building.AttackDistanceOffset <= Blackboard.AttackDistance.Value)
            GetAttackSetting()?.Attack(this, building, GetDamageCharactersAndBuildingValue(), null, GetCurrentWeaponModelData());
    }

    private void AttackCharacter(CharacterView enemy)
    {
        if (Vector3.Distance(Transform.Position, enemy.Transform.Position) > Blackboard.AttackDistance.Value)
            return;
        float damage = GetDamageCharactersAndBuildingValue();
        // The multiplier counts only while a priority target is present.
        if (Blackboard.PriorityTarget.Present is not null)
            damage *= Blackboard.PriorityTargetAttackMultiplier.Value;
        GetAttackSetting()?.Attack(this, enemy, damage, null, GetCurrentWeaponModelData());
    }

    /// <summary>Only the hero and harvesters gather, and nobody does while he has a building to strike.</summary>
    private CollectedResource? GetResourceToStrike()
        => _lastTargetBuilding.Value is null && (IsMainPlayer || Entity.HasCharacterResourceHarvest) ? _lastCollectedResource.Value : null;

    private string GetWeaponTargetId()
    {
        // Same order as in TryAttack, so that the weapon drawn suits the target that will be
        // struck.
        if (_lastTargetBuilding.Value is { } building)
            return GetWeaponIdFor(building.Entity);
        if (GetResourceToStrike() is { } resource)
            return GetCollectedResourceWeaponId(resource);
        if (_lastTargetEnemy.Value is not { } enemy)
            return DefaultWeapon?.Id ?? "";
        // An enemy tied to a building that can be destroyed counts as that building, as it does
        // when the blow lands.
        return GetWeaponIdFor(enemy.OcBuildingTarget is { IsNonDestructable: false } defended ? defended.Entity : enemy.Entity);
    }

    /// <summary>
    /// The default weapon steps in only when the target names no weapon component at all; a
    /// component without weapon data gives an empty id.
    /// </summary>
    private string GetWeaponIdFor(Ecs.GameEntity target) => (target.HasWeaponTarget ? target.WeaponTarget.Data.WeaponData : DefaultWeapon)?.Id ?? "";

    /// <summary>The hero takes the tool that he wears, a harvester the one that he has.</summary>
    private string GetCollectedResourceWeaponId(CollectedResource resource)
    {
        // The selector can't be null here, since SetAnimationTrigger returns earlier without one.
        // What the resource asks for is the harvester's fallback if he has no default weapon.
        string needed = resource.GetWeaponTarget()?.Id ?? "";
        if (IsMainPlayer)
            return _weaponSelector!.GetActualWeaponId(needed, useInventory: true);
        return _weaponSelector!.GetDefaultWeapon()?.GetWeaponData().Id ?? needed;
    }
}
