namespace Keepshore.Game.Buildings.Upgrades;

/// <summary>How a new level is shown.</summary>
public enum EBuildingUpgradeAction
{
    None = 0,

    /// <summary>The camera flies there first.</summary>
    CastleExpand = 1,
}
