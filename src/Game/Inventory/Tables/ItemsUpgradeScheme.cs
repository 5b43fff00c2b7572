namespace Keepshore.Game.Inventory.Tables;

/// <summary>What it costs to raise any item from this level to the next, in the item's own currencies.</summary>
public sealed class ItemsUpgradeScheme
{
    public int Level;
    public int Currency1_Value;
    public int Currency2_Value;
}
