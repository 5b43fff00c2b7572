namespace Keepshore.Game.Inventory;

/// <summary>So many of an item or skin to give.</summary>
public sealed class ItemAmount
{
    public string name = "";
    public int amount = 1;
    public bool autoEquip;
    public bool playEquipAnimation;
}
