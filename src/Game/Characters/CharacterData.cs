using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Characters;

/// <summary>The definition of one kind of character, shared by all characters of that kind.</summary>
public sealed class CharacterData(string id)
{
    /// <summary>The asset folder of all kinds.</summary>
    public const string Folder = "Game/Characters";

    public CharacterGroupData? Group;

    /// <summary>His portrait in the list of militia.</summary>
    public Picture? Icon;

    /// <summary>Whether it has a large health bar.</summary>
    public bool IsBoss;
    public CurrencyAmount? Price;

    /// <summary>The price at which a militia yard changes to the next better kind; all its soldiers are replaced.</summary>
    public CurrencyAmount? PriceUpgrade;
    public CurrencyAmount? RewardOnDeath;

    /// <summary>Whether the hero carries its reward on his back, instead of adding it to the purse.</summary>
    public bool ShouldUseStack;

    public CharacterUpgradeData? UpgradeData;

    /// <summary>The hero's lessons, each of which raises one of his stats.</summary>
    public List<UpgradeSequence> UpgradeSequenceList = [];
    public float SquadPower;

    /// <summary>How it strikes, unless it holds a weapon that has settings of its own.</summary>
    public IAttackSettings? AttackSettings;

    public float SpeedMove = 10;
    public float NavMeshAngularSpeed = 300;
    public float NavMeshAcceleration = 500;
    public float SpeedRotate = 7;

    public float MaxHealth = 100;

    /// <summary>Seconds that the hero takes to recover from no health to full health.</summary>
    public float HealAmount = 10;

    /// <summary>Seconds without a fight before the hero starts to recover.</summary>
    public float TimeToStartHealing = 3;

    /// <summary>Maximum distance in metres to a resource that it works on, such as a tree.</summary>
    public float CollectDistance = 5;
    public float DamageObjects = 5;
    public int MaxStack = 5;

    public float DamageCharacters = 8;

    /// <summary>Seconds per blow.</summary>
    public float AttackSpeed = 1;
    public float AttackDistance = 2;
    /// <summary>
    /// Distance in metres at which it notices enemies while it has no target. The hero and the guards on towers use <see cref="BattleAgroDistance"/>
    /// instead.
    /// </summary>
    public float IdleAgroDistance = 5;
    /// <summary>Distance in metres at which it notices further enemies during a fight. Soldiers also use it for buildings.</summary>
    public float BattleAgroDistance = 5;
    public EFriendHelpMode FriendHelpMode;

    /// <summary>Maximum distance in metres to a friend that it helps (0 means any distance), and to the attacker.</summary>
    public float FriendHelpDistance;

    /// <summary>Not used so far: the length of the route to a target has no limit.</summary>
    public float MaxRouteToTarget = 5;

    /// <summary>Distance in metres from its post at which an enemy gives up a fight and returns; 0 means no limit.</summary>
    public float MaxDistanceFromBase;
    /// <summary>Factor of the distance at which an idle enemy notices a hero who has no soldiers left.</summary>
    public float KingAgroRadiusMult = 1;
    /// <summary>
    /// Distance in metres that it keeps from the hero when it follows him directly. Not used so far: soldiers follow their place in a formation.
    /// </summary>
    public float LeaderKeepDistance = 2;

    /// <summary>An attacker with several priority targets chooses the one with the highest rating.</summary>
    public int AgroRating;
    public List<CharacterData> PriorityTargets = [];

    /// <summary>Factor for the damage of each blow while a priority target is the target, for everybody whom the blow hits.</summary>
    public float PriorityTargetAttackMultiplier = 1;
    public bool SwitchToAttacker;
    public int FormationSortOrder;
    /// <summary>Seconds that a customer stays at home between two purchases.</summary>
    public float BotDurationSleep = 1;

    public SoundFxData? SoundUnitSpawn;
    public SoundFxData? SoundDamageUnit;
    public Template<SceneObject>? ReSpawnVfx, DeathVfx, ShieldVfx, RestoreHpVfx;

    /// <summary>Shown when the character receives a lent weapon.</summary>
    public Template<SceneObject>? GetWeaponVfx;

    /// <summary>Attached to a character with a lent weapon.</summary>
    public Template<SceneObject>? BuffVfx;

    public string Id => id;
    public string GetCaptionTemplateLocalize => "character_caption_" + id;

    /// <summary>Returns the value from which a lesson starts, and its number format.</summary>
    public float GetValue(EUpgradeSequenceType type, out string format)
    {
        format = type == EUpgradeSequenceType.Speed ? "#.#" : "#";
        return type switch
        {
            EUpgradeSequenceType.Damage => DamageCharacters,
            EUpgradeSequenceType.Health => MaxHealth,
            EUpgradeSequenceType.Speed => SpeedMove,
            EUpgradeSequenceType.MaxStack => MaxStack,
            EUpgradeSequenceType.ObjectsDamage or EUpgradeSequenceType.ObjectsDamageItemTypeAxe or EUpgradeSequenceType.ObjectsDamageItemTypePickaxe
                or EUpgradeSequenceType.ObjectsDamageItemTypeFishingRod or EUpgradeSequenceType.ObjectsDamageItemTypeScissors => DamageObjects,
            _ => 0,
        };
    }

    public string GetValueFormat(EUpgradeSequenceType type) => GetValue(type, out string format).ToString(format);

    public override string ToString() => id;
}

/// <summary>Finds the kinds of characters.</summary>
public static class CharacterDataExtensions
{
    public static CharacterData? GetCharacterDataById(this GameConfig config, string id)
        => config.Once(static config => config.ById<CharacterData>(CharacterData.Folder, static data => data.Id)).GetValueOrDefault(id);
}

/// <summary>What a forge (<see cref="Soldiers.OcForgeZone"/>) does for a kind of soldier. Levels beyond the last one have the values of the last.</summary>
public sealed class CharacterUpgradeData(params IReadOnlyList<CharacterUpgradeParameters> levels)
{
    public CharacterUpgradeParameters? GetForLevels(int level) => levels.Count > 0 ? levels[Math.Min(level, levels.Count - 1)] : null;
}

/// <param name="CurrencyAmount">The part of the forge's filling that one soldier uses up.</param>
/// <param name="DamageModifier">The factor by which his damage is multiplied.</param>
public sealed record CharacterUpgradeParameters(CurrencyAmount CurrencyAmount, float DamageModifier);

/// <summary>A group of kinds that gear strengthens together.</summary>
public sealed record CharacterGroupData(string Id);

/// <summary>Which friends a character helps when they are attacked.</summary>
public enum EFriendHelpMode
{
    Ignore = 0,
    Anyone = 1,
    Squad = 2,
}
