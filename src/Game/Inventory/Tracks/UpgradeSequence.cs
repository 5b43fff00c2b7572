using System.Globalization;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Game.Inventory.Tracks;

/// <summary>A track along which one stat rises, level by level.</summary>
public sealed class UpgradeSequence(string id, EUpgradeSequenceType type)
{
    /// <summary>Where the assets keep all of them.</summary>
    public const string Folder = "Game/UpgradeSequence";

    public string Id => id;

    public EUpgradeSequenceType Type => type;

    public string GetCaptionTemplateLocalize => "upgrade_caption_" + id;

    public EUpgradeSequenceApplyType ApplyType { get; init; }

    /// <summary>The slot whose tool the track sharpens; empty for other tracks.</summary>
    public string RequiredItemType { get; init; } = "";

    public Picture? Icon { get; init; }

    /// <summary>The building that opens the track, if any.</summary>
    public string RequiredBuilding { get; private set; } = "";

    public int RequiredBuildingLevel { get; private set; }

    /// <summary>In the order in which they are bought.</summary>
    public List<UpgradeSequenceItem> Sequence { get; } = [];

    public void Clear()
    {
        Sequence.Clear();
        AddRequiredBuildingData("", 0);
    }

    public void AddRequiredBuildingData(string buildingId, int buildingLevel) => (RequiredBuilding, RequiredBuildingLevel) = (buildingId, buildingLevel);
}

/// <summary>One level of an upgrade track.</summary>
/// <param name="upgradeTime">In seconds; 0 is at once.</param>
public sealed class UpgradeSequenceItem(float value, IReadOnlyList<CurrencyAmount> price, int requiredPlayerLevel = 0, int upgradeTime = 0)
{
    public float Value => value;

    public IReadOnlyList<CurrencyAmount> Price => price;

    public int RequiredPlayerLevel => requiredPlayerLevel;

    public int UpgradeTime => upgradeTime;
}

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

/// <summary>Writes stats as the player reads them.</summary>
public static class StatTexts
{
    /// <summary>So little that only inexact sums lack it to a whole number.</summary>
    private const float Tolerance = .001f;

    /// <summary>In whole numbers, never rounded up. The levels of speed are smaller than that.</summary>
    public static string Write(this EUpgradeSequenceType stat, float value)
        => stat == EUpgradeSequenceType.Speed ? value.ToString("0.#", CultureInfo.CurrentCulture) : MathF.Floor(value + Tolerance).ToString("N0", CultureInfo.CurrentCulture);
}

/// <summary>How the value of a track's level meets the character's own.</summary>
public enum EUpgradeSequenceApplyType
{
    Add = 0,
    Multiply = 1,
    Replace = 2,
}
