/*
 * Fills the upgrade levels of seven lessons from one wide table, where a row holds a separate
 * group of columns for each lesson. ApplyData goes through the lesson list, finds the matching
 * UpgradeSequence in the config and hands it to Fill with the reader for its columns. Fill turns
 * the rows into UpgradeSequenceItem objects and then attaches the building that unlocks the
 * lesson, if a row names one. The results live in the config's own UpgradeSequence objects, so
 * those have to exist before ApplyData runs.
 */
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Characters.Gear;

/// <summary>The table of the lessons' levels, except those of speed and load, which are part of their definitions.</summary>
public sealed class UpgradeSequenceData(GameConfig config, Log log) : DataContainerBase
{
    /// <summary>
    /// Pairs each lesson with a reader that lifts its group of columns out of a row. A new lesson
    /// needs an entry here as well as its columns in UpgradeSequenceScheme; without the entry its
    /// columns are never read. The arguments are matched by position, so each reader has to keep
    /// the order of Level.
    /// </summary>
    private static readonly (EUpgradeSequenceType Type, Func<UpgradeSequenceScheme, Level> Read)[] Lessons =
    [
        (EUpgradeSequenceType.Damage, static r => new(r.DamageUSValue, r.DamageUSCurrency, r.DamageUSPrice,
            r.DamageUSCurrency2, r.DamageUSPrice2, r.DamageRequiredPlayerLevel, r.DamageTime)),
        (EUpgradeSequenceType.Health, static r => new(r.HealthUSValue, r.HealthUSCurrency, r.HealthUSPrice,
            r.HealthUSCurrency2, r.HealthUSPrice2, r.HealthRequiredPlayerLevel, r.HealthTime)),
        (EUpgradeSequenceType.ObjectsDamage, static r => new(r.ObjectsDamageUSValue, r.ObjectsDamageUSCurrency, r.ObjectsDamageUSPrice,
            r.ObjectsDamageUSCurrency2, r.ObjectsDamageUSPrice2, r.ObjectsDamageRequiredPlayerLevel, r.ObjectsDamageTime)),
        (EUpgradeSequenceType.ObjectsDamageItemTypeAxe, static r => new(r.ObjectsDamageAxeUSValue, r.ObjectsDamageAxeUSCurrency, r.ObjectsDamageAxeUSPrice,
            r.ObjectsDamageAxeUSCurrency2, r.ObjectsDamageAxeUSPrice2, r.ObjectsDamageAxeRequiredPlayerLevel, r.ObjectsDamageAxeTime)),
        (EUpgradeSequenceType.ObjectsDamageItemTypePickaxe,
            static r => new(r.ObjectsDamagePickaxeUSValue, r.ObjectsDamagePickaxeUSCurrency, r.ObjectsDamagePickaxeUSPrice,
            r.ObjectsDamagePickaxeUSCurrency2, r.ObjectsDamagePickaxeUSPrice2, r.ObjectsDamagePickaxeRequiredPlayerLevel, r.ObjectsDamagePickaxeTime)),
        (EUpgradeSequenceType.ObjectsDamageItemTypeFishingRod,
            static r => new(r.ObjectsDamageFishingRodUSValue, r.ObjectsDamageFishingRodUSCurrency, r.ObjectsDamageFishingRodUSPrice,
            r.ObjectsDamageFishingRodUSCurrency2, r.ObjectsDamageFishingRodUSPrice2, r.ObjectsDamageFishingRodRequiredPlayerLevel,
            r.ObjectsDamageFishingRodTime)),
        (EUpgradeSequenceType.ObjectsDamageItemTypeScissors,
            static r => new(r.ObjectsDamageScissorsUSValue, r.ObjectsDamageScissorsUSCurrency, r.ObjectsDamageScissorsUSPrice,
            r.ObjectsDamageScissorsUSCurrency2, r.ObjectsDamageScissorsUSPrice2, r.ObjectsDamageScissorsRequiredPlayerLevel, r.ObjectsDamageScissorsTime)),
    ];

    /// <summary>
    /// The order of the rows is the order of the levels in each lesson.
    /// </summary>
    [PageName("UpgradeSequenceData"), RemoteKey("upgradesequence_data", "UpgradeSequenceData")]
    public List<UpgradeSequenceScheme> TableData = [];

    public override void ApplyData()
    {
        var sequences = config.GetUpgradeSequences();
        foreach (var (type, read) in Lessons)
        {
            // Takes the first definition of the type; a second one of the same type would stay
            // unfilled. A missing definition is logged, and the remaining lessons are still
            // filled.
            if (sequences.FirstOrDefault(sequence => sequence.Type == type) is { } lesson)
                Fill(lesson, read);
            else
                log.Error($"[UpgradeSequenceData] ApplyDataByType error UpgradeSequence is NULL sequenceType = {type}; upgradeSequences count = "
                    + $"{sequences.Count}");
        }
    }

    private void Fill(UpgradeSequence lesson, Func<UpgradeSequenceScheme, Level> read)
    {
        // The loop below only appends, so the levels of an earlier run have to go first.
        lesson.Clear();
        foreach (var level in TableData.Select(read))
        {
            // Lessons can have different numbers of levels in the same table: a row whose first
            // price can't be read adds no level to this lesson. Gaps close up. If rows 1, 2 and 4
            // have a price, the sequence gets three items and row 4 supplies the third, so an
            // index in the sequence needn't match the row.
            if (config.DeserializeCurrencyAmount(level.Currency, level.Price) is not { } price)
                continue;
            // The second price is optional and gives a list of two. It never stands alone, since a
            // row without a first price has been skipped above.
            IReadOnlyList<CurrencyAmount> prices = config.DeserializeCurrencyAmount(level.Currency2, level.Price2) is { } second ? [price, second] : [price];
            lesson.Sequence.Add(new UpgradeSequenceItem(level.Value, prices, level.RequiredPlayerLevel, level.Time));
        }
        // Searches the whole table, including rows that gave this lesson no level. The text must
        // equal the enum name exactly, including case: ObjectsDamageItemTypeAxe matches, but the
        // column prefix ObjectsDamageAxe doesn't. If several rows name the lesson, the first
        // counts.
        if (TableData.Find(row => row.UpgradeSequenceUnlock == lesson.Type.ToString()) is { } unlock)
            lesson.AddRequiredBuildingData(unlock.ReqBuilding, unlock.ReqBuildingLv);
    }

    /// <summary>
    /// Common shape of the column groups, which lets one Fill serve all lessons. The last three
    /// values are all int, so swapping them in a reader would still compile.
    /// </summary>
    private readonly record struct Level(float Value, string Currency, int Price, string Currency2, int Price2, int RequiredPlayerLevel, int Time);
}

/// <summary>Finds the table.</summary>
public static class UpgradeSequenceDataExtensions
{
    public static UpgradeSequenceData GetUpgradeSequenceTableData(this GameConfig config) => config.Table<UpgradeSequenceData>();
}

/// <summary>
/// A row with one level of each lesson whose currency is filled in. It can also name the building that unlocks a lesson. In the names, US stands for
/// upgrade sequence.
/// </summary>
[Columns(Optional = [nameof(DamageUSCurrency2), nameof(DamageUSPrice2), nameof(HealthUSCurrency2), nameof(HealthUSPrice2),
    nameof(ObjectsDamageUSCurrency2), nameof(ObjectsDamageUSPrice2), nameof(ObjectsDamageRequiredPlayerLevel), nameof(ObjectsDamageTime),
    nameof(ObjectsDamageAxeUSCurrency2), nameof(ObjectsDamageAxeUSPrice2), nameof(ObjectsDamageAxeRequiredPlayerLevel),
    nameof(ObjectsDamageFishingRodUSCurrency2), nameof(ObjectsDamageFishingRodUSPrice2), nameof(ObjectsDamageFishingRodRequiredPlayerLevel),
    nameof(ObjectsDamageFishingRodTime), nameof(ObjectsDamagePickaxeUSCurrency2), nameof(ObjectsDamagePickaxeUSPrice2),
    nameof(ObjectsDamagePickaxeRequiredPlayerLevel), nameof(ObjectsDamageScissorsUSCurrency2), nameof(ObjectsDamageScissorsUSPrice2),
    nameof(ObjectsDamageScissorsRequiredPlayerLevel), nameof(ObjectsDamageScissorsTime)])]
public sealed class UpgradeSequenceScheme
{
    public float DamageUSValue;
    public string DamageUSCurrency = "";
    public int DamageUSPrice;
    public string DamageUSCurrency2 = "";
    /// <summary>
    /// Here the level and time, unlike the second currency and price, aren't listed as optional
    /// columns.
    /// </summary>
    public int DamageUSPrice2, DamageRequiredPlayerLevel, DamageTime;

    public float HealthUSValue;
    public string HealthUSCurrency = "";
    public int HealthUSPrice;
    public string HealthUSCurrency2 = "";
    public int HealthUSPrice2, HealthRequiredPlayerLevel, HealthTime;

    public float ObjectsDamageUSValue;
    public string ObjectsDamageUSCurrency = "";
    public int ObjectsDamageUSPrice;
    public string ObjectsDamageUSCurrency2 = "";
    public int ObjectsDamageUSPrice2, ObjectsDamageRequiredPlayerLevel, ObjectsDamageTime;

    public float ObjectsDamageAxeUSValue;
    public string ObjectsDamageAxeUSCurrency = "";
    public int ObjectsDamageAxeUSPrice;
    public string ObjectsDamageAxeUSCurrency2 = "";
    /// <summary>
    /// In this group the time is the only one of these three that isn't listed as optional.
    /// </summary>
    public int ObjectsDamageAxeUSPrice2, ObjectsDamageAxeRequiredPlayerLevel, ObjectsDamageAxeTime;

    public float ObjectsDamageFishingRodUSValue;
    public string ObjectsDamageFishingRodUSCurrency = "";
    public int ObjectsDamageFishingRodUSPrice;
    public string ObjectsDamageFishingRodUSCurrency2 = "";
    public int ObjectsDamageFishingRodUSPrice2, ObjectsDamageFishingRodRequiredPlayerLevel, ObjectsDamageFishingRodTime;

    public float ObjectsDamagePickaxeUSValue;
    public string ObjectsDamagePickaxeUSCurrency = "";
    public int ObjectsDamagePickaxeUSPrice;
    public string ObjectsDamagePickaxeUSCurrency2 = "";
    public int ObjectsDamagePickaxeUSPrice2, ObjectsDamagePickaxeRequiredPlayerLevel, ObjectsDamagePickaxeTime;

    public float ObjectsDamageScissorsUSValue;
    public string ObjectsDamageScissorsUSCurrency = "";
    public int ObjectsDamageScissorsUSPrice;
    public string ObjectsDamageScissorsUSCurrency2 = "";
    public int ObjectsDamageScissorsUSPrice2, ObjectsDamageScissorsRequiredPlayerLevel, ObjectsDamageScissorsTime;

    /// <summary>The lesson that <see cref="ReqBuilding"/> unlocks; empty in rows without one.</summary>
    public string UpgradeSequenceUnlock = "";
    /// <summary>
    /// Belongs to the lesson named in UpgradeSequenceUnlock, not to the levels in the same row. A
    /// row can hold the third level of Damage and still name the building for Health.
    /// </summary>
    public string ReqBuilding = "";
    public int ReqBuildingLv;
}
