using Keepshore.Engine.Input;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Characters;

/// <summary>The work of a character on trees, rocks, plants and shoals. The hero stops working as soon as the player steers.</summary>
internal sealed class CharacterHarvest(CharacterView character, CharacterStats stats, CharacterWeapon weapon)
{
    /// <summary>Minimum normalised speed at which the hero counts as having left the resource that refused him.</summary>
    private const float MinLeavingSpeed = .5f;

    private IInputProvider _input = null!;
    private IInventoryItemsProvider _inventory = null!;
    private AttributeContext _attributes = null!;
    private Control _control = null!;
    private TweenSystem _tweens = null!;
    private CollectProcess? _process;
    private bool _isSwinging;

    public bool IsRefused { get; private set; }

    /// <summary>Whether the character stays at a resource and works there in repeated turns.</summary>
    public bool IsCollecting => _process is { IsRunning: true };

    /// <summary>Damage of one blow to resource objects. With a tool in his hand, the hero's damage depends on his gear and his lessons for that tool.</summary>
    private float Damage
    {
        get
        {
            if (!character.IsMainPlayer || weapon.Held is not { } tool)
                return character.DamageObjects;
            string family = tool.WeaponSelectorData.GetRootWeaponData().Id;
            float damage = stats.GetToolDamage(_inventory.GetItemSchemeByItemType(family)?.Slot ?? "");
            return _attributes.PlayerEntity is { HasObjectDamage: true, ObjectDamage: { } buffs } ? damage * buffs.Mul + buffs.Add : damage;
        }
    }

    private bool IsSteered => character.IsMainPlayer && _input.InputVector != Vector3.Zero;

    public void Construct(IInputProvider input, IInventoryItemsProvider inventory, AttributeContext attributes, Control control, TweenSystem tweens)
    {
        _input = input;
        _inventory = inventory;
        _attributes = attributes;
        _control = control;
        _tweens = tweens;
    }

    /// <summary>Stops the work when the player steers, when a worker can carry no more or when the resource has disappeared.</summary>
    public void Update()
    {
        IsRefused &= character.CurrentNormalizedSpeed <= MinLeavingSpeed;
        if (!IsSteered && !(character.Entity.HasCharacterResourceHarvest && !character.CanStack()) && _process is not { HasLostResource: true })
            return;
        _process?.End();
        if (!_isSwinging)
            return;
        _isSwinging = false;
        character.ApplyAnimationTrigger(CharacterMotions.StopWork);
        weapon.PutAwayLater();
    }

    /// <summary>
    /// Begins a blow, or the work at a resource that takes repeated turns. Returns whether the character has to swing the tool or weapon in
    /// its hand now. In a fight it always does. At a resource it doesn't if the work takes repeated turns, if the player steers, or if the hero
    /// may not work there yet.
    /// </summary>
    /// <param name="resource">Null in a fight.</param>
    public bool TryBegin(CollectedResource? resource)
    {
        if (resource is not null && (IsSteered || RefuseIfForbidden(resource)))
        {
            weapon.PutAwayLater();
            return false;
        }
        if (resource is { InteractiveObjectExtendProcess: not null })
        {
            Strike(resource);
            return false;
        }
        _isSwinging = resource is not null;
        return true;
    }

    public void Strike(CollectedResource resource)
    {
        if (resource.InteractiveObjectExtendProcess is { } work)
            (_process = new CollectProcess(character, resource, work, Damage, _control, _tweens, weapon.PutAwayLater)).Start();
        else if (weapon.AttackSettings is { } settings)
            settings.Attack(character, resource, Damage, null, weapon.Held);
        else
            resource.ApplyDamage(Damage, character, isBaseTarget: true);
    }

    /// <summary>
    /// Returns whether the hero may not work on this resource yet. The player is shown why once, and again only after the hero has run off.
    /// </summary>
    private bool RefuseIfForbidden(CollectedResource resource)
    {
        if (!character.IsMainPlayer || resource.CheckApplyDamageCondition(character, isBaseTarget: false))
            return false;
        if (IsRefused)
            return true;
        IsRefused = true;
        character.ApplyAnimationTrigger(CharacterMotions.StopWork);
        _tweens.RealDelay(.3f, () =>
        {
            resource.PlayAnimation(CollectedResource.Refuses, skipDistanceCheck: false);
            resource.CheckApplyDamageCondition(character, isBaseTarget: true);
        }).TiedTo(resource);
        return true;
    }
}
