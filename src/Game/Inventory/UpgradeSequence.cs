using Keepshore.Engine.Canvases.Pictures;

namespace Keepshore.Game.Inventory;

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
