using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Services.Analytics;

namespace Keepshore.Game.Characters.Gear;

/// <summary>Manages the hero's level in each lesson, and which soldiers militia yards train. It takes no payment; the caller has taken it before.</summary>
public interface IUpgradeSequenceController
{
    Observable<CharacterUpgradeEventData> OnCharacterUpgrade { get; }

    /// <summary>Emits when a timer has started or was shortened.</summary>
    Observable<TimerStartUpgradeData> OnStartTimer { get; }

    /// <summary>The hero's saved level in each lesson; null until he has paid for one.</summary>
    List<UpgradeSequenceDto>? UpgradesCharacter { get; }

    /// <summary>Adds an entry with level 0 for each lesson.</summary>
    void InitUpgradeSequenceDto(List<UpgradeSequenceDto> upgradeSequenceDtoList, IReadOnlyList<UpgradeSequence> upgradeSequenceList);

    /// <summary>Returns the next level to buy, or the last one when all are bought.</summary>
    /// <param name="level">Number of levels bought so far.</param>
    UpgradeSequenceItem? GetUpgradeSequenceItemByLevel(IReadOnlyList<UpgradeSequence> upgradeSequenceList, EUpgradeSequenceType type, int level);

    /// <summary>Whether there is another level to buy.</summary>
    /// <inheritdoc cref="GetUpgradeSequenceItemByLevel"/>
    bool HasUpgradeSequenceItemByLevel(IReadOnlyList<UpgradeSequence> upgradeSequenceList, EUpgradeSequenceType type, int level);

    /// <summary>Returns the value that the stat will have after the next level, without gear.</summary>
    /// <inheritdoc cref="GetUpgradeSequenceItemByLevel"/>
    float GetApplyValue(EUpgradeSequenceType type, int level, CharacterData characterData);

    /// <summary>Returns the value that the stat has at a saved level, without gear.</summary>
    float GetCurrentApplyValue(UpgradeSequenceDto upgradeSequenceDto, CharacterData characterData);

    void UpgradeCharacter(CharacterView characterView, EUpgradeSequenceType type);

    /// <summary>Lets a militia yard train the next better kind of soldier from now on. The caller requests the save.</summary>
    void UpgradeUnits(OcProductionCharacter ocProductionCharacter);

    UpgradeSequence? GetUpgradeSequence(IReadOnlyList<UpgradeSequence> upgradeSequenceList, EUpgradeSequenceType type);

    /// <summary>Returns the lesson for the tool of a slot.</summary>
    UpgradeSequence? GetUpgradeSequenceByRequiredItem(string requiredItem, IReadOnlyList<UpgradeSequence> upgradeSequences);

    UpgradeSequenceDto? GetUpgradeSequenceDtoByType(EUpgradeSequenceType type, IReadOnlyList<UpgradeSequenceDto> upgradeSequencesDto);

    /// <summary>Whether the required building is missing or its level is too low.</summary>
    bool IsLockedByBuildingLevelRequired(UpgradeSequence upgradeSequence);

    /// <summary>Whether the player's level is too low for the next level of the lesson.</summary>
    bool IsLockedByPlayerLevel(IReadOnlyList<UpgradeSequence> upgradeSequenceList, UpgradeSequenceDto upgradeSequenceDto);

    string GetLocalizeKeyForType(EUpgradeSequenceType type);

    /// <summary>Returns the current value of a stat. Damage, health, speed and the damage of tools include gear.</summary>
    float GetValue(EUpgradeSequenceType type, CharacterView characterView);

    /// <summary>Whether a paid level is being learnt. Returns its remaining and total time in seconds.</summary>
    bool HasActiveTimer(CharacterView characterView, EUpgradeSequenceType type, out double leftTime, out int totalTime, out DateTime completeDateTime);

    /// <summary>Whether the next level takes time to learn. Returns the time in seconds.</summary>
    bool HasTimerData(CharacterView characterView, EUpgradeSequenceType type, out int upgradeTime);

    void StartTimer(CharacterView characterView, EUpgradeSequenceType type);

    /// <summary>Whether there is neither a paid level being learnt nor one waiting to be claimed.</summary>
    bool HasCompleteTimer(CharacterView characterView, EUpgradeSequenceType type);

    /// <summary>Ends the timer of a paid level. The caller then adds the level with <see cref="UpgradeCharacter"/>.</summary>
    void Claim(CharacterView characterView, EUpgradeSequenceType type);

    /// <param name="skipTime">In seconds.</param>
    void SpeedUp(CharacterView characterView, EUpgradeSequenceType type, int skipTime);
}

/// <inheritdoc cref="IUpgradeSequenceController"/>
public sealed class UpgradeSequenceController(
    SignalBus signals, GameConfig config, IGameDataController save, IBuildingsProvider buildings, IPlayerService player, Clock clock)
    : IUpgradeSequenceController, ISetLoadedData
{
    private readonly Subject<CharacterUpgradeEventData> _onCharacterUpgrade = new();
    private readonly Subject<TimerStartUpgradeData> _onStartTimer = new();

    public Observable<CharacterUpgradeEventData> OnCharacterUpgrade => _onCharacterUpgrade;
    public Observable<TimerStartUpgradeData> OnStartTimer => _onStartTimer;
    public List<UpgradeSequenceDto>? UpgradesCharacter => save.CurrentGameData.MainPlayerUpgrades;
    private Dictionary<string, int> UnitsUpgrades => save.CurrentGameData.UnitsUpgrades;

    public void SetLoadedData(GameDataVo data, bool useDefaultData)
    {
        foreach (var yard in buildings.GetProductionsCharacter())
            yard.ProductionCharacter.Data.SetUpgradeUnitsLevel(UnitsUpgrades.GetValueOrDefault(yard.Building.Guid));
        if (UpgradesCharacter is not { } levels || config.playerMainCharacterViewDefault is not { } hero)
            return;
        var lessons = hero.Prototype.CharacterData.UpgradeSequenceList;
        // The levels of a lesson that is gone stay until a migration has paid them back.
        levels.RemoveAll(level => level is { Level: 0, TimerActive: false } && GetUpgradeSequence(lessons, level.Type) is null);
        InitUpgradeSequenceDto(levels, lessons.FindAll(lesson => GetUpgradeSequenceDtoByType(lesson.Type, levels) is null));
    }

    public void InitUpgradeSequenceDto(List<UpgradeSequenceDto> upgradeSequenceDtoList, IReadOnlyList<UpgradeSequence> upgradeSequenceList)
        => upgradeSequenceDtoList.AddRange(upgradeSequenceList.Select(static lesson => new UpgradeSequenceDto { Type = lesson.Type }));

    public UpgradeSequenceItem? GetUpgradeSequenceItemByLevel(IReadOnlyList<UpgradeSequence> upgradeSequenceList, EUpgradeSequenceType type, int level)
        => GetUpgradeSequence(upgradeSequenceList, type) is { Sequence: { Count: > 0 } levels } ? levels[Math.Min(level, levels.Count - 1)] : null;

    public bool HasUpgradeSequenceItemByLevel(IReadOnlyList<UpgradeSequence> upgradeSequenceList, EUpgradeSequenceType type, int level)
        => GetUpgradeSequence(upgradeSequenceList, type) is { } lesson && level < lesson.Sequence.Count;

    public float GetApplyValue(EUpgradeSequenceType type, int level, CharacterData characterData)
    {
        float start = characterData.GetValue(type, out _);
        if (GetUpgradeSequenceItemByLevel(characterData.UpgradeSequenceList, type, level) is not { } item)
            return start;
        var applyType = GetUpgradeSequence(characterData.UpgradeSequenceList, type)!.ApplyType;
        return applyType switch
        {
            EUpgradeSequenceApplyType.Add => start + item.Value,
            EUpgradeSequenceApplyType.Multiply => start * item.Value,
            EUpgradeSequenceApplyType.Replace => item.Value,
            _ => throw new InvalidOperationException($"Unknown way to apply a lesson: {applyType}"),
        };
    }

    public float GetCurrentApplyValue(UpgradeSequenceDto upgradeSequenceDto, CharacterData characterData)
        => upgradeSequenceDto.Level == 0
            ? characterData.GetValue(upgradeSequenceDto.Type, out _)
            : GetApplyValue(upgradeSequenceDto.Type, upgradeSequenceDto.Level - 1, characterData);

    public void UpgradeCharacter(CharacterView characterView, EUpgradeSequenceType type)
    {
        var level = LevelOf(characterView, type);
        level.Level++;
        SaveUpgradesCharacter(characterView);
        signals.SendAnalytics("upgrade_purchased", ("sequence_id", $"{type}"), ("level", $"{level.Level}"));
        _onCharacterUpgrade.OnNext(new CharacterUpgradeEventData(characterView, type));
    }

    public void UpgradeUnits(OcProductionCharacter ocProductionCharacter)
    {
        ocProductionCharacter.UpgradeUnits();
        UnitsUpgrades[ocProductionCharacter.Entity.Building.Guid] = ocProductionCharacter.UpgradeUnitsLevel;
    }

    public UpgradeSequence? GetUpgradeSequence(IReadOnlyList<UpgradeSequence> upgradeSequenceList, EUpgradeSequenceType type)
    {
        for (int i = 0; i < upgradeSequenceList.Count; i++)
        {
            if (upgradeSequenceList[i].Type == type)
                return upgradeSequenceList[i];
        }
        return null;
    }

    public UpgradeSequence? GetUpgradeSequenceByRequiredItem(string requiredItem, IReadOnlyList<UpgradeSequence> upgradeSequences)
    {
        for (int i = 0; i < upgradeSequences.Count; i++)
        {
            if (requiredItem.Length > 0 && upgradeSequences[i].RequiredItemType == requiredItem)
                return upgradeSequences[i];
        }
        return null;
    }

    public UpgradeSequenceDto? GetUpgradeSequenceDtoByType(EUpgradeSequenceType type, IReadOnlyList<UpgradeSequenceDto> upgradeSequencesDto)
    {
        for (int i = 0; i < upgradeSequencesDto.Count; i++)
        {
            if (upgradeSequencesDto[i].Type == type)
                return upgradeSequencesDto[i];
        }
        return null;
    }

    public bool IsLockedByBuildingLevelRequired(UpgradeSequence upgradeSequence)
        => upgradeSequence.RequiredBuilding.Length > 0
            && !(buildings.GetBuildingViewById(upgradeSequence.RequiredBuilding)?.Level >= upgradeSequence.RequiredBuildingLevel);

    public bool IsLockedByPlayerLevel(IReadOnlyList<UpgradeSequence> upgradeSequenceList, UpgradeSequenceDto upgradeSequenceDto)
        => player.Player.Level.CurrentValue < GetUpgradeSequenceItemByLevel(upgradeSequenceList, upgradeSequenceDto.Type,
            upgradeSequenceDto.Level)?.RequiredPlayerLevel;

    public string GetLocalizeKeyForType(EUpgradeSequenceType type) => GetUpgradeSequence(config.GetUpgradeSequences(), type)?.GetCaptionTemplateLocalize ?? "";

    public float GetValue(EUpgradeSequenceType type, CharacterView characterView) => type switch
    {
        EUpgradeSequenceType.Damage => characterView.DamageCharacters,
        EUpgradeSequenceType.ObjectsDamage => characterView.DamageObjects,
        EUpgradeSequenceType.Health => characterView.MaxHealth,
        EUpgradeSequenceType.Speed => characterView.SpeedMove,
        EUpgradeSequenceType.MaxStack => characterView.MaxStack,
        EUpgradeSequenceType.ObjectsDamageItemTypeAxe or EUpgradeSequenceType.ObjectsDamageItemTypePickaxe
            or EUpgradeSequenceType.ObjectsDamageItemTypeFishingRod or EUpgradeSequenceType.ObjectsDamageItemTypeScissors
            => characterView.GetItemBonusObjectDamageAdd(GetUpgradeSequence(characterView.CharacterData.UpgradeSequenceList, type)?.RequiredItemType ?? ""),
        _ => 0,
    };

    public bool HasActiveTimer(CharacterView characterView, EUpgradeSequenceType type, out double leftTime, out int totalTime, out DateTime completeDateTime)
    {
        var (now, level) = (clock.UtcNow, LevelOf(characterView, type));
        leftTime = 0;
        totalTime = 0;
        completeDateTime = now;
        // After the clock was set back, a lesson that began later counts as finished.
        if (!HasTimerData(characterView, type, out int time) || !level.TimerActive || level.TimerStartDate > now)
            return false;
        totalTime = time;
        completeDateTime = level.TimerStartDate.AddSeconds(time);
        leftTime = (completeDateTime - now).TotalSeconds;
        return leftTime > 0;
    }

    public bool HasTimerData(CharacterView characterView, EUpgradeSequenceType type, out int upgradeTime)
    {
        var next = GetUpgradeSequenceItemByLevel(characterView.CharacterData.UpgradeSequenceList, type, LevelOf(characterView, type).Level);
        upgradeTime = next?.UpgradeTime ?? 0;
        return upgradeTime > 0;
    }

    public void StartTimer(CharacterView characterView, EUpgradeSequenceType type)
    {
        var level = LevelOf(characterView, type);
        level.TimerStartDate = clock.UtcNow;
        level.TimerActive = true;
        SaveAndReportTimer(characterView, level);
    }

    public bool HasCompleteTimer(CharacterView characterView, EUpgradeSequenceType type) => !LevelOf(characterView, type).TimerActive;

    public void Claim(CharacterView characterView, EUpgradeSequenceType type)
    {
        LevelOf(characterView, type).TimerActive = false;
        SaveUpgradesCharacter(characterView);
    }

    public void SpeedUp(CharacterView characterView, EUpgradeSequenceType type, int skipTime)
    {
        var level = LevelOf(characterView, type);
        level.TimerStartDate = level.TimerStartDate.AddSeconds(-skipTime);
        SaveAndReportTimer(characterView, level);
    }

    private UpgradeSequenceDto LevelOf(CharacterView character, EUpgradeSequenceType type)
        => GetUpgradeSequenceDtoByType(type, character.UpgradeSequenceDtoList)
            ?? throw new InvalidOperationException($"{character.Object.Name} has no lesson of type {type}");

    private void SaveAndReportTimer(CharacterView character, UpgradeSequenceDto level)
    {
        SaveUpgradesCharacter(character);
        HasTimerData(character, level.Type, out int time);
        _onStartTimer.OnNext(new TimerStartUpgradeData(level.TimerStartDate.AddSeconds(time), time, level.Type));
    }

    private void SaveUpgradesCharacter(CharacterView character)
    {
        save.CurrentGameData.MainPlayerUpgrades = [.. character.UpgradeSequenceDtoList];
        signals.Fire(new SignalSaveGame());
    }
}

/// <summary>A character gained a level in a lesson.</summary>
public readonly record struct CharacterUpgradeEventData(CharacterView CharacterView, EUpgradeSequenceType UpgradeSequenceType);

/// <param name="TotalTime">Seconds from start to end.</param>
public readonly record struct TimerStartUpgradeData(DateTime CompleteDateTime, int TotalTime, EUpgradeSequenceType UpgradeSequenceType);
