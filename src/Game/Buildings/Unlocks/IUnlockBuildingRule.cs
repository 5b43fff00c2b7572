namespace Keepshore.Game.Buildings.Unlocks;

/// <summary>One condition for a building to be had. All rules must agree.</summary>
public interface IUnlockBuildingRule
{
    bool Match(BuildingView building);
}
