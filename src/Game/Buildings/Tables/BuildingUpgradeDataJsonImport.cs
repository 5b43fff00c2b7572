namespace Keepshore.Game.Buildings.Tables;

/// <summary>All steps of one kind of building as text tells them.</summary>
public sealed class BuildingUpgradeDataJsonImport
{
    public string Id = "";
    public Dictionary<int, UpgradeBuildingJson> ResourceLevels = [];
}
