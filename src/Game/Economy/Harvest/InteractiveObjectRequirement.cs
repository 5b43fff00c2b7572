using System.Numerics;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Inventory.Tracks;

namespace Keepshore.Game.Economy.Harvest;

/// <summary>How far the hero must have come before he may work on a thing. Nobody else is asked.</summary>
public sealed class InteractiveObjectRequirement : Component
{
    private IPlayerService _player = null!;
    private IUpgradeSequenceController _upgrades = null!;
    private SignalBus _signals = null!;

    public int PlayerLevel { get; init; }

    /// <summary>A track on which he must have reached a level; it counts only for heroes who have that track.</summary>
    public (EUpgradeSequenceType Type, int Level)? Upgrade { get; init; }

    public void Construct(IPlayerService player, IUpgradeSequenceController upgrades, SignalBus signals)
        => (_player, _upgrades, _signals) = (player, upgrades, signals);

    /// <param name="tells">The player is shown what is missing.</param>
    public bool IsMet(CharacterView hero, bool tells)
    {
        bool hasLevel = _player.Player.Level.CurrentValue >= PlayerLevel;
        if (!hasLevel && tells)
            _signals.Fire(new SignalShowRequiredPlayerLevel(PlayerLevel, Transform.Position));
        if (Upgrade is not var (type, level) || _upgrades.GetUpgradeSequenceDtoByType(type, hero.UpgradeSequenceDtoList) is not { } track || track.Level >= level)
            return hasLevel;
        if (tells)
            _signals.Fire(new SignalShowRequiredUpgradeLevel(level + 1, Transform.Position, type));
        return false;
    }
}

/// <summary>The hero wants to work on a thing that asks for a higher level of the player.</summary>
public readonly record struct SignalShowRequiredPlayerLevel(int RequiredLevel, Vector3 WorldPosition);

/// <summary>He wants to work on a thing that asks for a lesson.</summary>
public readonly record struct SignalShowRequiredUpgradeLevel(int RequiredLevel, Vector3 WorldPosition, EUpgradeSequenceType UpgradeSequenceType);
