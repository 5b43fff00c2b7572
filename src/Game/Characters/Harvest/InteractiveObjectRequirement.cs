using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Levels;

namespace Keepshore.Game.Characters.Harvest;

/// <summary>Progress that the hero needs before he may work on an object. It doesn't apply to other characters.</summary>
public sealed class InteractiveObjectRequirement : Component
{
    private IPlayerService _player = null!;
    private IUpgradeSequenceController _upgrades = null!;
    private SignalBus _signals = null!;

    public int PlayerLevel { get; init; }

    /// <summary>A lesson in which he must have reached a level, counted from 0. It applies only to heroes who have that lesson.</summary>
    public (EUpgradeSequenceType Type, int Level)? Upgrade { get; init; }

    /// <summary>Shown on the object until the hero may work on it.</summary>
    public SceneObject? Seal { get; init; }

    public void Construct(IPlayerService player, IUpgradeSequenceController upgrades, ICharactersController characters, SignalBus signals)
    {
        (_player, _upgrades, _signals) = (player, upgrades, signals);
        if (Seal is null)
            return;
        characters.OnCreateCharacter.Where(static character => character.IsMainPlayer).Subscribe(ShowSeal).TiedTo(this);
        player.Player.Level.Subscribe(_ => ShowSeal(characters.PlayerMain)).TiedTo(this);
        upgrades.OnCharacterUpgrade.Subscribe(_ => ShowSeal(characters.PlayerMain)).TiedTo(this);
    }

    /// <param name="notifies">Whether the player is shown what is missing.</param>
    public bool IsMet(CharacterView hero, bool notifies)
    {
        bool hasLevel = _player.Player.Level.CurrentValue >= PlayerLevel;
        if (!hasLevel && notifies)
            _signals.Fire(new SignalShowRequiredPlayerLevel(PlayerLevel, Transform.Position));
        if (Upgrade is not var (type, level) || _upgrades.GetUpgradeSequenceDtoByType(type, hero.UpgradeSequenceDtoList) is not { } lesson
            || lesson.Level >= level)
            return hasLevel;
        // The player sees levels counted from 1.
        if (notifies)
            _signals.Fire(new SignalShowRequiredUpgradeLevel(level + 1, Transform.Position, type));
        return false;
    }

    private void ShowSeal(CharacterView? hero) => Seal!.IsActive = hero is null || !IsMet(hero, notifies: false);
}

/// <summary>The hero tried to work on an object that requires a higher player level.</summary>
public readonly record struct SignalShowRequiredPlayerLevel(int RequiredLevel, Vector3 WorldPosition);

/// <summary>The hero tried to work on an object that requires a higher level in a lesson. Levels are counted from 1 here.</summary>
public readonly record struct SignalShowRequiredUpgradeLevel(int RequiredLevel, Vector3 WorldPosition, EUpgradeSequenceType UpgradeSequenceType);
