/*
 * One row of a table that lays its upgrade tracks side by side. Each track repeats the same seven
 * fields under its own prefix: a value, two pairs of currency and price, a required player level
 * and a time. The last three fields stand apart from these and tie a track to a building.
 */
namespace Keepshore.Game.Inventory.Tables;

/// <summary>One level of each upgrade track whose currency is filled, and the building that opens a track.</summary>
public sealed class UpgradeSequenceScheme
{
    public float DamageUSValue;
    /// <summary>
    /// Left empty, it means that this row has no level for the track, so tracks can differ in
    /// length: with damage filled in ten rows and health in six, damage has four levels more.
    /// </summary>
    public string DamageUSCurrency = "";
    public int DamageUSPrice;
    public string DamageUSCurrency2 = "";
    /// <summary>
    /// The required level and the time leave out the US that the track's other names carry; the
    /// other tracks do the same.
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

    /// <summary>The track that the building below keeps closed.</summary>
    public string UpgradeSequenceUnlock = "";
    public string ReqBuilding = "";
    /// <summary>
    /// The level that the building named above must have, not a level of the track.
    /// </summary>
    public int ReqBuildingLv;
}
