namespace Keepshore.Game.Buildings.Unlocks;

/// <summary>Some plots have to be cleared first.</summary>
public sealed class UnlockBuildingByResourceRule : IUnlockBuildingRule
{
    public bool Match(BuildingView building)
        => !building.Entity.HasUnlockBuildingByDestroyResources || building.Entity.UnlockBuildingByDestroyResources.Value.IsAllResourcesCollected;
}
