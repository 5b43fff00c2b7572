namespace Keepshore.Game.Buildings.Unlocks;

/// <summary>Says whether a building can be had.</summary>
public interface IUnlockBuildingRuleMatcher
{
    bool IsUnlocked(BuildingView building);
}
