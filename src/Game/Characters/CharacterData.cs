using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Attacks;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory.Tracks;
using Keepshore.Game.Shell.Sounds;

namespace Keepshore.Game.Characters;

/// <summary>One kind of character, shared by all of its kind.</summary>
public sealed class CharacterData(string id)
{
    /// <summary>Where the assets keep all of them.</summary>
    public const string Folder = "Game/Characters";

    public CharacterGroupData? Group;
    public Picture? Icon;

    /// <summary>Its health bar is a large one.</summary>
    public bool IsBoss;
    public CurrencyAmount? Price;

    /// <summary>Makes the next better kind of all soldiers of a yard.</summary>
    public CurrencyAmount? PriceUpgrade;
    public CurrencyAmount? RewardOnDeath;

    /// <summary>Whether what it drops may be carried on the back.</summary>
    public bool ShouldUseStack;

    public CharacterUpgradeData? UpgradeData;

    /// <summary>The tracks along which the hero's stats rise.</summary>
    public List<UpgradeSequence> UpgradeSequenceList = [];
    public float SquadPower;

    /// <summary>How it strikes without a weapon.</summary>
    public IAttackSettings? AttackSettings;

    public float SpeedMove = 10;
    public float NavMeshAngularSpeed = 300;
    public float NavMeshAcceleration = 500;
    public float SpeedRotate = 7;

    public float MaxHealth = 100;

    /// <summary>Seconds in which he recovers from nothing to his whole health.</summary>
    public float HealAmount = 10;

    /// <summary>Seconds without a fight before that.</summary>
    public float TimeToStartHealing = 3;

    public float CollectDistance = 5;
    public float DamageObjects = 5;
    public int MaxStack = 5;

    public float DamageCharacters = 8;

    /// <summary>Seconds of one blow.</summary>
    public float AttackSpeed = 1;
    public float AttackDistance = 2;
    public float IdleAgroDistance = 5;
    public float BattleAgroDistance = 5;
    public EFriendHelpMode FriendHelpMode;

    /// <summary>0 is any distance.</summary>
    public float FriendHelpDistance;
    public float MaxRouteToTarget = 5;
    public float MaxDistanceFromBase;
    public float KingAgroRadiusMult = 1;
    public float LeaderKeepDistance = 2;

    /// <summary>The higher, the sooner others choose it as a target.</summary>
    public int AgroRating;
    public List<CharacterData> PriorityTargets = [];
    public float PriorityTargetAttackMultiplier = 1;
    public bool SwitchToAttacker;
    public int FormationSortOrder;
    public float BotDurationSleep = 1;

    public SoundFxData? SoundUnitSpawn;
    public SoundFxData? SoundDamageUnit;
    public Template<SceneObject>? ReSpawnVfx, DeathVfx, ShieldVfx, RestoreHpVfx;

    /// <summary>Seen when he takes a weapon that he was lent.</summary>
    public Template<SceneObject>? GetWeaponVfx;

    /// <summary>Hangs on him as long as he has it.</summary>
    public Template<SceneObject>? BuffVfx;

    public string Id => id;

    public string GetCaptionTemplateLocalize => "character_caption_" + id;

    /// <summary>The value from which an upgrade track starts, and how it is written.</summary>
    public float GetValue(EUpgradeSequenceType type, out string format)
    {
        format = type == EUpgradeSequenceType.Speed ? "#.#" : "#";
        return type switch
        {
            EUpgradeSequenceType.Damage => DamageCharacters,
            EUpgradeSequenceType.Health => MaxHealth,
            EUpgradeSequenceType.Speed => SpeedMove,
            EUpgradeSequenceType.MaxStack => MaxStack,
            EUpgradeSequenceType.SpeedWeapon or EUpgradeSequenceType.DamageDecrease => 0,
            _ => DamageObjects,
        };
    }

    public string GetValueFormat(EUpgradeSequenceType type) => GetValue(type, out string format).ToString(format);

    public override string ToString() => id;
}

/// <summary>What the forge does for a kind of soldier. Further levels are as the last one.</summary>
public sealed class CharacterUpgradeData(params IReadOnlyList<CharacterUpgradeParameters> levels)
{
    public CharacterUpgradeParameters? GetForLevels(int level) => levels.Count > 0 ? levels[Math.Min(level, levels.Count - 1)] : null;
}

/// <param name="CurrencyAmount">The price for one soldier.</param>
/// <param name="DamageModifier">The factor of his damage.</param>
public sealed record CharacterUpgradeParameters(CurrencyAmount CurrencyAmount, float DamageModifier);

/// <summary>Kinds of characters that gear strengthens together.</summary>
public sealed record CharacterGroupData(string Id);

/// <summary>Whom a character helps when a friend is attacked.</summary>
public enum EFriendHelpMode
{
    Ignore = 0,
    Anyone = 1,
    Squad = 2,
}
