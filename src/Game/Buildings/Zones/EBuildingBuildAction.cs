namespace Keepshore.Game.Buildings.Zones;

/// <summary>What is shown between the last coin and the building.</summary>
public enum EBuildingBuildAction
{
    None = 0,
    CameraTargetOutIn = 1,
    CastleExpand = 2,
    FlyToTarget = 3,
}
