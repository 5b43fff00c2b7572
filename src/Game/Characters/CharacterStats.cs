/*
 * Computes a character's stats and writes them to its blackboard or, for maximum health, to its
 * CharacterHealth. Construct must run before SetUp, which copies the values of the kind and then
 * applies the hero's lessons and gear. Damage, health and speed pass through Set, which stores the
 * value without gear and lets ApplyGear derive the effective one. Later upgrades and changes of
 * equipment arrive through subscriptions and take the same path. The remaining methods compute
 * values for tools, weapons and blows on request.
 */
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Characters;

/// <summary>
/// The current stats of a character on its blackboard; they start with the values of its kind. Lessons and gear raise those
/// of the hero. Gear is applied last, so that it can be taken off again.
/// </summary>
internal sealed class CharacterStats(CharacterView character, CharacterHealth health, CharacterStack stack)
{
    private static readonly EUpgradeSequenceType[] GearStats = [EUpgradeSequenceType.Damage, EUpgradeSequenceType.Health, EUpgradeSequenceType.Speed];

    /// <summary>
    /// The base from which ApplyGear starts. FillBlackboard gives damage, health and speed an entry
    /// through Set; reading one of them before that throws.
    /// </summary>
    private readonly Dictionary<EUpgradeSequenceType, float> _statsWithoutGear = [];
    /// <summary>
    /// Stays empty for everyone but the hero, so GetLevel returns 0 for them.
    /// </summary>
    private List<UpgradeSequenceDto> _lessonLevels = [];
    private GameConfig _config = null!;
    private ISceneController _scenes = null!;
    private IUpgradeSequenceController _upgrades = null!;
    private IInventoryItemsProvider _inventory = null!;
    /// <summary>
    /// This and the protection below change only in ApplyAllGear, which SetUp reaches for the hero
    /// alone. For others Soften therefore divides by 1.
    /// </summary>
    private float _gearAttackSpeedFactor = 1;
    private float _gearProtection = 1;

    /// <summary>The hero's level in each lesson.</summary>
    public IReadOnlyList<UpgradeSequenceDto> LessonLevels => _lessonLevels;

    private CharacterBlackboard Board => character.Blackboard;
    private CharacterData Kind => character.CharacterData;

    public void Construct(GameConfig config, ISceneController scenes, IUpgradeSequenceController upgrades, IInventoryItemsProvider inventory)
        => (_config, _scenes, _upgrades, _inventory) = (config, scenes, upgrades, inventory);

    /// <summary>
    /// The order matters: FillBlackboard stores the base values that ApplyGear reads, and lessons
    /// then replace those that they raise.
    /// </summary>
    public void SetUp()
    {
        FillBlackboard();
        if (character.IsMainPlayer)
            ApplyLessonsAndGear();
    }

    public int GetLevel(EUpgradeSequenceType type) => _upgrades.GetUpgradeSequenceDtoByType(type, _lessonLevels)?.Level ?? 0;

    /// <summary>Sets a stat to its value without gear. If it is the hero's damage, health or speed, his gear is then applied to it.</summary>
    public void Set(EUpgradeSequenceType type, float value)
    {
        // A type without a case leaves the board unchanged. GetLessonDamage, for one, computes its
        // value from the level of a lesson and doesn't need the board.
        switch (type)
        {
            case EUpgradeSequenceType.Damage or EUpgradeSequenceType.Health or EUpgradeSequenceType.Speed:
                _statsWithoutGear[type] = value;
                ApplyGear(type);
                break;
            case EUpgradeSequenceType.ObjectsDamage:
                Board.DamageObjects.Value = value;
                break;
            case EUpgradeSequenceType.MaxStack:
                // The cast drops the fraction, so 5.9 allows 5 pieces. A new maximum can make the
                // back full or free again, hence the update of the sign.
                Board.MaxStack.Value = (int)value;
                stack.ShowLoad();
                break;
        }
    }

    /// <summary>Multiplies a soldier's damage by the factor for a level in <see cref="CharacterUpgradeData"/>.</summary>
    public void UpgradeDamage(int level)
    {
        // The factor applies to the stored value, so calls build on each other: 10 with factors of
        // 1.2 and then 1.5 becomes 12 and then 18. Without upgrade data for the level nothing
        // changes.
        if (Kind.UpgradeData?.GetForLevels(level) is { } upgrade)
            Set(EUpgradeSequenceType.Damage, _statsWithoutGear[EUpgradeSequenceType.Damage] * upgrade.DamageModifier);
    }

    /// <summary>Returns what the hero's gear leaves of a blow. Damage without an attacker is meant to have its full effect.</summary>
    public DamageData Soften(DamageData data) => data.Damaging is null ? data : data with { Damage = data.Damage / _gearProtection };

    /// <summary>Returns the factor by which the hero's gear raises what a lesson adds to a stat.</summary>
    public float GetGearFactor(EUpgradeSequenceType type) => GearStats.Contains(type) ? _inventory.GetInventoryItemsStatModifier(type.ToString()) : 1;

    /// <summary>Returns the hero's damage to resource objects from the tools of a slot and from his lessons for them.</summary>
    public float GetToolDamage(string slot)
    {
        if (!character.IsMainPlayer)
            return 0;
        // The lesson for all resource objects counts for every tool.
        float damage = GetLessonDamage(slot) + Board.DamageObjects.Value - Kind.DamageObjects;
        // Up to here the damage is what lessons add. With 4 from the lesson of the slot, 7 on the
        // board and 5 from the kind, it is 4 + 7 - 5 = 6. Equipped items of the same slot come on
        // top.
        foreach (var item in _inventory.GetEquippedItems())
        {
            if (_inventory.GetItemData(item.Id)!.Slot == slot)
                damage += _inventory.GetItemModificator(nameof(EUpgradeSequenceType.ObjectsDamage), item.Id!, item.Level);
        }
        return damage;
    }

    /// <summary>Returns the seconds per blow with a weapon, or without one if it is null.</summary>
    public float GetAttackSpeed(WeaponData? weapon)
        => weapon is null ? Kind.AttackSpeed : Kind.AttackSpeed / GetAttackSpeedFactor(weapon) * weapon.SpeedAnimationModifier;

    private void FillBlackboard()
    {
        var (board, kind) = (Board, Kind);
        board.Character.Value = character;
        board.NavMeshAgent.Value = character.Agent;
        board.Animator.Value = character.Animator;
        board.IsEnemy.Value = character.IsEnemy;
        board.IsStationary.Value = character.IsStationary;
        board.IsTowerCharacter.Value = character.IsTowerCharacter;
        board.AttackSpeed.Value = kind.AttackSpeed;
        // Speed, health and damage go through Set and not straight to the board, because ApplyGear
        // needs their stored base. For the hero this already queries the inventory.
        Set(EUpgradeSequenceType.Speed, kind.SpeedMove);
        board.SpeedRotate.Value = kind.SpeedRotate;
        // An enemy's health grows with the level: 100 with a multiplier of 1.5 becomes 150.
        Set(EUpgradeSequenceType.Health,
            kind.MaxHealth * (character.IsEnemy ? _config.GetIslandsTableData().GetEnemyHpMultiplier(_scenes.CurrentLevelIndex) : 1));
        board.HealAmount.Value = kind.HealAmount;
        board.TimeToStartHealing.Value = kind.TimeToStartHealing;
        // The multiplier of the level for an enemy's damage isn't included here;
        // GetDamageCharactersAndBuildingValue applies it to each blow.
        Set(EUpgradeSequenceType.Damage, kind.DamageCharacters);
        board.AttackDistance.Value = kind.AttackDistance;
        board.IdleAgroDistance.Value = kind.IdleAgroDistance;
        board.BattleAgroDistance.Value = kind.BattleAgroDistance;
        board.FriendHelpMode.Value = kind.FriendHelpMode;
        board.FriendHelpDistance.Value = kind.FriendHelpDistance;
        board.MaxDistanceFromBase.Value = kind.MaxDistanceFromBase;
        board.MaxRouteToTarget.Value = kind.MaxRouteToTarget;
        board.KingAgroRadiusMult.Value = kind.KingAgroRadiusMult;
        board.LeaderKeepDistance.Value = kind.LeaderKeepDistance;
        board.CollectDistance.Value = kind.CollectDistance;
        board.DamageObjects.Value = kind.DamageObjects;
        board.MaxStack.Value = kind.MaxStack;
        board.SwitchToAttacker.Value = kind.SwitchToAttacker;
        // The spawn point is wherever the character stands now, so it must be in position before
        // SetUp.
        board.SpawnPointPosition.Value = character.Transform.Position;
        board.SpawnPointDirection.Value = character.Transform.Forward;
        board.PriorityTargetAttackMultiplier.Value = kind.PriorityTargetAttackMultiplier;
        board.BotDurationSleep.Value = kind.BotDurationSleep;
        // A character without an agent skips this. The agent gets the speed of the kind; ApplyGear
        // writes the effective speed to the board.
        if (character.Agent is { } agent)
        {
            agent.Speed = kind.SpeedMove;
            agent.TurnSpeed = kind.NavMeshAngularSpeed;
            agent.Acceleration = kind.NavMeshAcceleration;
        }
    }

    private void ApplyLessonsAndGear()
    {
        // Saved levels take precedence; only without them is the list filled from the lessons of
        // the kind.
        if (_upgrades.UpgradesCharacter is { } saved)
            _lessonLevels = saved;
        else
            _upgrades.InitUpgradeSequenceDto(_lessonLevels, Kind.UpgradeSequenceList);
        foreach (var level in _lessonLevels)
            Apply(level);
        // Upgrades of other characters are filtered out. The event carries only the type, so Apply
        // looks up the level in the list.
        _upgrades.OnCharacterUpgrade.Where(upgrade => upgrade.CharacterView == character).Subscribe(upgrade => Apply(upgrade.UpgradeSequenceType))
            .TiedTo(character);
        _inventory.OnEquipChange.Subscribe(_ => ApplyAllGear()).TiedTo(character);
        // Set has already applied gear to the stats that lessons changed, but the factors for
        // attack speed and protection are set only here.
        ApplyAllGear();
    }

    private void Apply(EUpgradeSequenceType type)
    {
        if (_upgrades.GetUpgradeSequenceDtoByType(type, _lessonLevels) is { } level)
            Apply(level);
    }

    /// <summary>
    /// The computed value replaces the stored one and isn't added to it, so applying the same level
    /// twice does no harm.
    /// </summary>
    private void Apply(UpgradeSequenceDto level) => Set(level.Type, _upgrades.GetCurrentApplyValue(level, Kind));

    /// <summary>
    /// Starts from the stored values each time, so putting gear on and off repeatedly doesn't add
    /// up.
    /// </summary>
    private void ApplyAllGear()
    {
        Array.ForEach(GearStats, ApplyGear);
        _gearAttackSpeedFactor = _inventory.GetInventoryItemsStatModifier(nameof(EUpgradeSequenceType.SpeedWeapon));
        _gearProtection = _inventory.GetInventoryItemsStatModifier(nameof(EUpgradeSequenceType.DamageDecrease));
    }

    private void ApplyGear(EUpgradeSequenceType type)
    {
        // Bonuses are added before the factor multiplies: a base of 10, a bonus of 5 and a factor
        // of 1.2 give (10 + 5) * 1.2 = 18. The last branch below means health, since callers pass
        // only the three types in GearStats.
        float value = _statsWithoutGear[type];
        if (character.IsMainPlayer)
            value = (value + GetGearBonus(type)) * GetGearFactor(type);
        if (type == EUpgradeSequenceType.Damage)
            Board.DamageCharacters.Value = value;
        else if (type == EUpgradeSequenceType.Speed)
            Board.SpeedMove.Value = value;
        else
            health.SetMax(value);
    }

    private float GetGearBonus(EUpgradeSequenceType type)
    {
        string stat = type.ToString();
        return _inventory.GetEquippedItems().Sum(item => _inventory.GetInventoryItemsStatWithModificator(stat, item));
    }

    /// <summary>
    /// Finds the lesson that requires the slot's item, then the hero's level in it. It is 0 if
    /// either is missing.
    /// </summary>
    private float GetLessonDamage(string slot)
        => _upgrades.GetUpgradeSequenceByRequiredItem(slot, Kind.UpgradeSequenceList) is { } lesson
            && _upgrades.GetUpgradeSequenceDtoByType(lesson.Type, _lessonLevels) is { } level
                ? _upgrades.GetCurrentApplyValue(level, Kind)
                : 0;

    /// <summary>
    /// Items for this very weapon add to 1, and the factor of all gear multiplies the sum: bonuses
    /// of .2 and .1 with a factor of 1.5 give 1.3 * 1.5 = 1.95. GetAttackSpeed divides by it, so a
    /// higher factor shortens the blow.
    /// </summary>
    private float GetAttackSpeedFactor(WeaponData weapon)
    {
        if (!character.IsMainPlayer)
            return 1;
        float bonus = 1;
        foreach (var item in _inventory.GetEquippedItems())
        {
            if (_inventory.GetItemData(item.Id)!.WeaponVariant == weapon.Id)
                bonus += _inventory.GetItemModificator(nameof(EUpgradeSequenceType.SpeedWeapon), item.Id!, item.Level);
        }
        return bonus * _gearAttackSpeedFactor;
    }
}
