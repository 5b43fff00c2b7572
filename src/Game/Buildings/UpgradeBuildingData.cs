using System.Diagnostics.CodeAnalysis;

namespace Keepshore.Game.Buildings;

/// <summary>The steps of one kind of building, each under the level it starts from.</summary>
public sealed class UpgradeBuildingData(string buildingId)
{
    public string Id { get; } = buildingId + "UpgradeData";

    public Dictionary<int, UpgradeBuilding> ResourceLevels { get; } = [];

    public bool HasDataForLevel(int level, [NotNullWhen(true)] out UpgradeBuilding? data) => ResourceLevels.TryGetValue(level, out data);

    public UpgradeBuilding GetDataForLevel(int level) => ResourceLevels[level];
}
