using System.Globalization;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Characters.Gear;

/// <summary>A lesson of the hero, which raises one stat level by level.</summary>
public sealed class UpgradeSequence(string id, EUpgradeSequenceType type)
{
    /// <summary>The asset folder of all lessons.</summary>
    public const string Folder = "Game/UpgradeSequence";

    public EUpgradeSequenceType Type => type;
    public string GetCaptionTemplateLocalize => "upgrade_caption_" + id;
    public EUpgradeSequenceApplyType ApplyType { get; init; }

    /// <summary>The slot whose tool gains damage by the lesson; empty for other lessons.</summary>
    public string RequiredItemType { get; init; } = "";

    public Picture? Icon { get; init; }

    /// <summary>The building that unlocks the lesson; empty when none is needed.</summary>
    public string RequiredBuilding { get; private set; } = "";

    public int RequiredBuildingLevel { get; private set; }

    /// <summary>The levels in the order in which they are bought.</summary>
    public List<UpgradeSequenceItem> Sequence { get; } = [];

    public void Clear()
    {
        Sequence.Clear();
        AddRequiredBuildingData("", 0);
    }

    public void AddRequiredBuildingData(string buildingId, int buildingLevel) => (RequiredBuilding, RequiredBuildingLevel) = (buildingId, buildingLevel);
}

/// <summary>Finds the lessons.</summary>
public static class UpgradeSequenceExtensions
{
    public static IReadOnlyList<UpgradeSequence> GetUpgradeSequences(this GameConfig config)
        => config.Once(static config => config.Assets.LoadAll<UpgradeSequence>(UpgradeSequence.Folder));
}

/// <summary>One level of a lesson.</summary>
/// <param name="upgradeTime">Seconds until it is learnt; 0 for at once.</param>
public sealed class UpgradeSequenceItem(float value, IReadOnlyList<CurrencyAmount> price, int requiredPlayerLevel = 0, int upgradeTime = 0)
{
    public float Value => value;
    public IReadOnlyList<CurrencyAmount> Price => price;
    public int RequiredPlayerLevel => requiredPlayerLevel;
    public int UpgradeTime => upgradeTime;
}

/// <summary>Formats stats for the player.</summary>
public static class StatTexts
{
    /// <summary>Maximum rounding error of a sum that still counts as the next whole number.</summary>
    private const float Tolerance = .001f;

    /// <summary>Formats a stat as a whole number, rounded down. Speed gets one decimal, because its levels differ by less than 1.</summary>
    public static string Format(this EUpgradeSequenceType stat, float value)
    {
        if (stat == EUpgradeSequenceType.Speed)
            return value.ToString("0.#", CultureInfo.CurrentUICulture);
        string whole = MathF.Floor(value + Tolerance).ToString("N0", CultureInfo.CurrentUICulture);
        return stat is EUpgradeSequenceType.SpeedWeapon or EUpgradeSequenceType.DamageDecrease ? whole + "%" : whole;
    }
}

/// <summary>How the value of a lesson's level is applied to the character's own value.</summary>
public enum EUpgradeSequenceApplyType
{
    Add = 0,
    Multiply = 1,
    Replace = 2,
}
