namespace Keepshore.Game.Characters;

/// <summary>What changed a number of a character.</summary>
public enum ECharacterParamChangeType
{
    DefaultValue = 0,
    Upgrade = 1,
    ForgeZone = 2,
    InventoryItems = 3,
}
