namespace Keepshore.Game.Inventory;

/// <summary>The stats that rise along upgrade tracks. Saves hold the numbers, tables the names.</summary>
public enum EUpgradeSequenceType
{
    Damage = 0,
    ObjectsDamage = 1,
    Health = 2,
    Speed = 3,
    MaxStack = 4,
    SpeedWeapon = 5,
    DamageDecrease = 6,
    ObjectsDamageItemTypeAxe = 7,
    ObjectsDamageItemTypePickaxe = 8,
    ObjectsDamageItemTypeFishingRod = 9,
    ObjectsDamageItemTypeScissors = 10,
}
