namespace Keepshore.Game.Buildings.Zones;

/// <summary>How a next level is paid: in a window or in the zone itself.</summary>
public enum EUpgradeTrigger
{
    Default = 0,
    DropZone = 1,
}
