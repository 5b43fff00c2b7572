using Keepshore.Game.Characters;
using R3;

namespace Keepshore.Game.Inventory;

/// <summary>Knows how far the hero has learnt on each track. It takes no payment: whoever asks for a level has paid.</summary>
public interface IUpgradeSequenceController
{
    Observable<CharacterUpgradeEventData> OnCharacterUpgrade { get; }

    Observable<TimerStartUpgradeData> OnStartTimer { get; }

    /// <summary>The hero's saved levels; none before the first was bought.</summary>
    List<UpgradeSequenceDto>? UpgradesCharacter { get; }

    /// <summary>Begins every track of a list at level 0.</summary>
    void InitUpgradeSequenceDto(List<UpgradeSequenceDto> upgradeSequenceDtoList, IReadOnlyList<UpgradeSequence> upgradeSequenceList);

    /// <summary>The next level after so many, or the last one when all are bought.</summary>
    UpgradeSequenceItem? GetUpgradeSequenceItemByLevel(IReadOnlyList<UpgradeSequence> upgradeSequenceList, EUpgradeSequenceType type, int level);

    /// <summary>Whether there is a next level to buy.</summary>
    bool HasUpgradeSequenceItemByLevel(IReadOnlyList<UpgradeSequence> upgradeSequenceList, EUpgradeSequenceType type, int level);

    /// <summary>The stat once the level after this one is bought.</summary>
    float GetApplyValue(EUpgradeSequenceType type, int level, CharacterData characterData);

    float GetCurrentApplyValue(UpgradeSequenceDto upgradeSequenceDto, CharacterData characterData);

    void UpgradeCharacter(CharacterView characterView, EUpgradeSequenceType type);

    /// <summary>Lets a barracks make better soldiers from now on, and remembers it.</summary>
    void UpgradeUnits(OcProductionCharacter ocProductionCharacter);

    UpgradeSequence? GetUpgradeSequence(IReadOnlyList<UpgradeSequence> upgradeSequenceList, EUpgradeSequenceType type);

    /// <summary>The track that sharpens the tool of a slot.</summary>
    UpgradeSequence? GetUpgradeSequenceByRequiredItem(string requiredItem, IReadOnlyList<UpgradeSequence> upgradeSequences);

    UpgradeSequenceDto? GetUpgradeSequenceDtoByType(EUpgradeSequenceType type, IReadOnlyList<UpgradeSequenceDto> upgradeSequencesDto);

    /// <summary>Its building does not stand yet, or is of too low a level.</summary>
    bool IsLockedByBuildingLevelRequired(UpgradeSequence upgradeSequence);

    /// <summary>The player is of too low a level for the next one.</summary>
    bool IsLockedByPlayerLevel(IReadOnlyList<UpgradeSequence> upgradeSequenceList, UpgradeSequenceDto upgradeSequenceDto);

    string GetLocalizeKeyForType(EUpgradeSequenceType type);

    /// <summary>The live stat of a character, with all that it wears.</summary>
    float GetValue(EUpgradeSequenceType type, CharacterView characterView);

    /// <summary>Whether a paid level is being learnt now.</summary>
    bool HasActiveTimer(CharacterView characterView, EUpgradeSequenceType type, out double leftTime, out int totalTime, out DateTime completeDateTime);

    /// <summary>Whether the next level takes time.</summary>
    bool HasTimerData(CharacterView characterView, EUpgradeSequenceType type, out int upgradeTime);

    void StartTimer(CharacterView characterView, EUpgradeSequenceType type);

    /// <summary>Whether no paid level waits to be learnt or claimed.</summary>
    bool HasCompleteTimer(CharacterView characterView, EUpgradeSequenceType type);

    /// <summary>Ends the wait; the level itself is given by <see cref="UpgradeCharacter"/>.</summary>
    void Claim(CharacterView characterView, EUpgradeSequenceType type);

    void SpeedUp(CharacterView characterView, EUpgradeSequenceType type, int skipTime);
}
