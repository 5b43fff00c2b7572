using Keepshore.Game.Shell;

namespace Keepshore.Game.Buildings.Unlocks;

/// <summary>Other buildings must have reached a level. One that does not stand in the level keeps the building locked for good.</summary>
public sealed class UnlockBuildingByRequiredBuildingRule : IUnlockBuildingRule, ISceneDataLoad
{
    private List<BuildingView> _buildings = [];

    public void SetSceneData(SceneLoadedDto sceneData) => _buildings = sceneData.buildings;

    public bool Match(BuildingView building)
        => building.BuildingData.RequiredBuildings.All(required => Find(required) is { } other && other.Level >= required.Level);

    /// <summary>The first requirement that is not met, for those who want to help; buildings that are not in the level are passed over.</summary>
    /// <param name="level">0 when the required building does not stand yet.</param>
    public bool HasRequiredBuildingId(BuildingData building, out string id, out int level)
    {
        foreach (var required in building.RequiredBuildings)
        {
            if (Find(required) is not { } other || other.Level >= required.Level)
                continue;
            (id, level) = (required.BuildingId, other.Level == 0 ? 0 : required.Level);
            return true;
        }
        (id, level) = ("", 0);
        return false;
    }

    private BuildingView? Find(RequiredBuildingData required) => _buildings.Find(building => building.BuildingData.Id == required.BuildingId);
}
