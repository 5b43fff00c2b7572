/*
 * Keeps a character's bare stats apart from the effect of worn gear and writes the combined result
 * to the blackboard. A bare value enters through SetUpgradeSequenceType; damage, health and speed
 * then go through ApplyGear, while object damage and stack size are written directly. For the
 * hero, InitUpgrades applies the learnt levels, then subscribes to upgrades and equipment changes,
 * which recompute along the same path. Damage, health and speed must have bare values before gear
 * is applied to them. The two item bonus methods compute their result on request and store
 * nothing.
 */
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle;
using Keepshore.Game.Inventory;
using R3;

namespace Keepshore.Game.Characters;

/// <remarks>The hero's stats rise by what he learns and by what he wears. His gear is put on top of all the rest, so it can be taken off again.</remarks>
public sealed partial class CharacterView
{
    /// <summary>
    /// Must match the first case of SetUpgradeSequenceType: ApplyGear needs a bare value for each
    /// of these and treats whatever is neither damage nor speed as health.
    /// </summary>
    private static readonly EUpgradeSequenceType[] StatsOfGear = [EUpgradeSequenceType.Damage, EUpgradeSequenceType.Health, EUpgradeSequenceType.Speed];

    /// <summary>His stats without gear.</summary>
    private readonly Dictionary<EUpgradeSequenceType, float> _bareStats = [];
    private List<UpgradeSequenceDto> _upgradeSequenceDtoList = [];

    /// <summary>How much faster he strikes with all that he wears.</summary>
    private float _attackSpeedOfGear = 1;

    /// <summary>What the hero has learnt on each track.</summary>
    public IReadOnlyList<UpgradeSequenceDto> UpgradeSequenceDtoList => _upgradeSequenceDtoList;

    public float DamageCharacters => Blackboard.DamageCharacters.Value;

    public float DamageObjects => Blackboard.DamageObjects.Value;

    /// <summary>
    /// A track on which nothing was learnt counts as level 0.
    /// </summary>
    public int GetUpgradeLevelByType(EUpgradeSequenceType type) => Services.Upgrades.GetUpgradeSequenceDtoByType(type, _upgradeSequenceDtoList)?.Level ?? 0;

    /// <summary>Sets a stat as it is without gear.</summary>
    public void SetUpgradeSequenceType(EUpgradeSequenceType type, float value)
    {
        switch (type)
        {
            case EUpgradeSequenceType.Damage or EUpgradeSequenceType.Health or EUpgradeSequenceType.Speed:
                _bareStats[type] = value;
                ApplyGear(type);
                break;
            case EUpgradeSequenceType.ObjectsDamage:
                SetDamageObjects(value);
                break;
            // The cast drops the fraction, so 7.9 gives a stack of 7. The new limit must be
            // written before the load is shown again.
            case EUpgradeSequenceType.MaxStack:
                Blackboard.MaxStack.Value = (int)value;
                ShowLoad();
                break;
        }
    }

    /// <summary>The forge sharpens its weapon.</summary>
    public void UpgradeDamage(int level)
    {
        // The product becomes the new bare damage, so calls build on each other: 10 with a
        // modifier of 1.5 gives 15, and the same again gives 22.5. Gear isn't multiplied in twice,
        // because it is never part of the bare value.
        if (CharacterData.UpgradeData?.GetForLevels(level) is { } upgrade)
            SetUpgradeSequenceType(EUpgradeSequenceType.Damage, _bareStats[EUpgradeSequenceType.Damage] * upgrade.DamageModifier);
    }

    /// <summary>What a worker does to resource objects.</summary>
    public void SetDamageObjects(float value) => Blackboard.DamageObjects.Value = value;

    /// <summary>What the tools of a slot, and practice with them, do to resource objects.</summary>
    public float GetItemBonusObjectDamageAdd(string slot)
    {
        if (!IsMainPlayer)
            return 0;
        float damage = GetUpgradeSequenceItemsObjectDamageAdd(slot);
        foreach (var item in Services.Inventory.GetEquippedItems())
        {
            if (Services.Inventory.GetItemData(item.Id)!.Slot == slot)
                damage += Services.Inventory.GetItemModificator(nameof(EUpgradeSequenceType.ObjectsDamage), item.Id!, item.Level);
        }
        return damage;
    }

    /// <summary>
    /// Finds the track that requires this slot, then the hero's level on it. If either is missing,
    /// practice adds 0.
    /// </summary>
    private float GetUpgradeSequenceItemsObjectDamageAdd(string slot)
    {
        var upgrades = Services.Upgrades;
        return upgrades.GetUpgradeSequenceByRequiredItem(slot, CharacterData.UpgradeSequenceList) is { } track
            && upgrades.GetUpgradeSequenceDtoByType(track.Type, _upgradeSequenceDtoList) is { } level
                ? upgrades.GetCurrentApplyValue(level, CharacterData)
                : 0;
    }

    /// <summary>
    /// Modifiers of worn items made for this weapon are summed onto 1, then multiplied by the speed
    /// of all gear: 0.2 and 0.1 with a gear speed of 1.1 give 1.3 * 1.1 = 1.43.
    /// </summary>
    private float GetItemBonusSpeedAttackModifier(WeaponData weapon)
    {
        if (!IsMainPlayer)
            return 1;
        float bonus = 1;
        foreach (var item in Services.Inventory.GetEquippedItems())
        {
            if (Services.Inventory.GetItemData(item.Id)!.WeaponVariant == weapon.Id)
                bonus += Services.Inventory.GetItemModificator(nameof(EUpgradeSequenceType.SpeedWeapon), item.Id!, item.Level);
        }
        return bonus * _attackSpeedOfGear;
    }

    private void InitUpgrades()
    {
        // Others keep an empty list, so their level is 0 on every track.
        if (!IsMainPlayer)
            return;
        var upgrades = Services.Upgrades;
        if (upgrades.UpgradesCharacter is { } saved)
            _upgradeSequenceDtoList = saved;
        else
            upgrades.InitUpgradeSequenceDto(_upgradeSequenceDtoList, CharacterData.UpgradeSequenceList);
        foreach (var level in _upgradeSequenceDtoList)
            ApplyUpgradeSequenceDto(level);
        // The stream is shared between characters, hence the filter.
        upgrades.OnCharacterUpgrade.Where(upgrade => upgrade.CharacterView == this).Subscribe(upgrade => ApplyCharacterUpgrade(upgrade.UpgradeSequenceType)).TiedTo(this);
        Services.Inventory.OnEquipChange.Subscribe(_ => ApplyAllGear()).TiedTo(this);
        // Needed even after the loop above: only this call fills the attack speed, and a stat
        // without a learnt track still lacks its gear.
        ApplyAllGear();
    }

    private void ApplyAllGear()
    {
        Array.ForEach(StatsOfGear, ApplyGear);
        _attackSpeedOfGear = Services.Inventory.GetInventoryItemsStatModifier(nameof(EUpgradeSequenceType.SpeedWeapon));
    }

    private void ApplyCharacterUpgrade(EUpgradeSequenceType type)
    {
        if (Services.Upgrades.GetUpgradeSequenceDtoByType(type, _upgradeSequenceDtoList) is { } level)
            ApplyUpgradeSequenceDto(level);
    }

    private void ApplyUpgradeSequenceDto(UpgradeSequenceDto level) => SetUpgradeSequenceType(level.Type, Services.Upgrades.GetCurrentApplyValue(level, CharacterData));

    private void ApplyGear(EUpgradeSequenceType type)
    {
        float value = _bareStats[type];
        // Flat additions come before the multiplier: bare 10, gear adding 5 and a modifier of 1.2
        // give 18. Others keep the bare value.
        if (IsMainPlayer)
            value = (value + GetInventoryItemsStat(type)) * Services.Inventory.GetInventoryItemsStatModifier(type.ToString());
        if (type == EUpgradeSequenceType.Damage)
        {
            Blackboard.DamageCharacters.Value = value;
        }
        else if (type == EUpgradeSequenceType.Speed)
        {
            Blackboard.SpeedMove.Value = value;
        }
        else
        {
            // Current health follows the maximum, so each recomputation of this stat also fills it
            // up.
            Blackboard.MaxHealth.Value = Blackboard.CurrentHealth.Value = value;
            SetHealth(value);
        }
    }

    private float GetInventoryItemsStat(EUpgradeSequenceType type)
    {
        string stat = type.ToString();
        return Services.Inventory.GetEquippedItems().ToArray().Sum(item => Services.Inventory.GetInventoryItemsStatWithModificator(stat, item));
    }
}
