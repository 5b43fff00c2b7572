/*
 * Works out what gear adds to the hero's stats, in two ways. An item's own value grows by a fixed
 * step per level, and ItemPercents bonuses add to that value. Multipliers bonuses of the worn
 * items form one factor for the hero's whole stat instead. Both ways take their bonuses from
 * BonusesFor, and no result is stored, so a new level or table counts at the next call.
 */
using Keepshore.Engine.Solids;
using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Characters.Gear;

/// <remarks>An item has stats that grow with its level. It also has the bonuses of its own and all lower rarities of its family.</remarks>
public sealed partial class InventoryItemsProvider
{
    /// <summary>Bonuses that raise the item's own value.</summary>
    private static readonly (string Bonus, EUpgradeSequenceType Stat)[] ItemPercents =
    [
        ("AttackItemMultPercent", EUpgradeSequenceType.Damage), ("AttackItemMultPercent", EUpgradeSequenceType.ObjectsDamage),
        ("HealthItemMultPercent", EUpgradeSequenceType.Health),
    ];

    /// <summary>Bonuses that raise the hero's whole stat.</summary>
    private static readonly (string Bonus, EUpgradeSequenceType Stat)[] Multipliers =
    [
        ("AttackMultPercent", EUpgradeSequenceType.Damage), ("AttackMultPercent", EUpgradeSequenceType.ObjectsDamage),
        ("HealthMultPercent", EUpgradeSequenceType.Health), ("MoveSpeedMultPercent", EUpgradeSequenceType.Speed),
        ("AttackSpeedMultPercent", EUpgradeSequenceType.SpeedWeapon), ("IncDamageDecreasePercent", EUpgradeSequenceType.DamageDecrease),
    ];

    public IReadOnlyDictionary<string, StatValue> GetStatsDataById(string id) => Catalogue.Stats(id);

    public IReadOnlyList<StatsBonusItem> GetStatsBonusDataById(string id, bool lockedRarity)
    {
        if (GetItemData(id) is not { } item)
            return [];
        int rank = config.GetRarityIndex(item.Rarity);
        // The > is evaluated before the ==. With rank 2, false selects the family's rows of rarity
        // index 0 to 2, and true those from 3 up.
        return
        [
            .. from relative in GetItemsId()
               let row = GetItemData(relative)
               where row.ItemType == item.ItemType && config.GetRarityIndex(row.Rarity) > rank == lockedRarity
               from bonus in Catalogue.Bonuses(relative)
               select new StatsBonusItem(bonus.Key, bonus.Value, config.GetRarityData(row.Rarity)?.Color ?? Colour.White),
        ];
    }

    /// <summary>
    /// Returns only the addition, not the raised value: 5 percent of 30 is 1.5 and gives 2.
    /// </summary>
    public float GetItemMultPercentValue(float itemValue, float bonusStat) => MathF.Max(1, MathF.Ceiling(itemValue * bonusStat * .01f));

    /// <summary>
    /// Level 1 has the plain value: 10 with a step of 2 gives 16 at level 4. A stat that the item
    /// lacks gives 0.
    /// </summary>
    public float GetItemModificator(string statType, string equipItemId, int equipItemLevel)
        => GetStatsDataById(equipItemId).TryGetValue(statType, out var value) ? value.StatsValue + value.UpgradeValue * (equipItemLevel - 1) : 0;

    public float GetInventoryItemsStatWithModificator(string statType, InventoryItemDto inventoryItemDto)
    {
        float value = GetItemModificator(statType, inventoryItemDto.Id!, inventoryItemDto.Level);
        // Each bonus is taken from the unraised value and rounded by itself: 30 with 5 and 10
        // percent gives 30 + 2 + 3 = 35.
        return value + BonusesFor(statType, inventoryItemDto.Id!, ItemPercents).Sum(bonus => GetItemMultPercentValue(value, bonus.Value));
    }

    /// <summary>
    /// Percentages are added up, not compounded: 10 and 5 give 1.15.
    /// </summary>
    public float GetInventoryItemsStatModifier(string statType)
        => 1 + GetEquippedItems().Sum(item => BonusesFor(statType, item.Id!, Multipliers).Sum(static bonus => bonus.Value * .01f));

    /// <summary>
    /// The stat is matched by the enum member's name, so renaming a member breaks the match with
    /// the texts passed in.
    /// </summary>
    private IEnumerable<StatsBonusItem> BonusesFor(string statType, string id, (string Bonus, EUpgradeSequenceType Stat)[] kinds)
        => GetStatsBonusDataById(id, lockedRarity: false).Where(bonus => kinds.Any(kind => kind.Bonus == bonus.Stat && kind.Stat.ToString() == statType));
}
