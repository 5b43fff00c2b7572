namespace Keepshore.Game.Inventory;

/// <summary>How the value of a track's level meets the character's own.</summary>
public enum EUpgradeSequenceApplyType
{
    Add = 0,
    Multiply = 1,
    Replace = 2,
}
