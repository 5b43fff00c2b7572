using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>The hero's saved level in one lesson, and the timer of its next level.</summary>
public sealed class UpgradeSequenceDto : IToJsonWithOutObject
{
    public EUpgradeSequenceType Type;
    public int Level;
    public DateTime TimerStartDate;
    public bool TimerActive;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        Type.ToJson(nameof(Type), writer);
        Level.ToJson(nameof(Level), writer);
        TimerStartDate.ToJson(nameof(TimerStartDate), writer);
        TimerActive.ToJson(nameof(TimerActive), writer);
    }
}

/// <summary>The stats that lessons and gear raise. Saves contain the numbers, tables the names.</summary>
public enum EUpgradeSequenceType
{
    Damage = 0,

    /// <summary>Damage to trees, rocks and other resources, not to buildings.</summary>
    ObjectsDamage = 1,
    Health = 2,
    Speed = 3,
    MaxStack = 4,
    SpeedWeapon = 5,

    /// <summary>Protection from damage. Only bonuses of gear grant it, and no lesson.</summary>
    DamageDecrease = 6,
    ObjectsDamageItemTypeAxe = 7,
    ObjectsDamageItemTypePickaxe = 8,
    ObjectsDamageItemTypeFishingRod = 9,
    ObjectsDamageItemTypeScissors = 10,
}
