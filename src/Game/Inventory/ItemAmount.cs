using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Game.Inventory;

/// <summary>So many of an item or skin to give.</summary>
public sealed class ItemAmount
{
    public string name = "";
    public int amount = 1;
    public bool autoEquip;
    public bool playEquipAnimation;
}

/// <summary>All that one reward gave.</summary>
public sealed class RewardsListItem
{
    public List<CurrencyAmount> Currencies = [];
    public List<KeyValuePair<string, int>> Skins = [];
    public List<KeyValuePair<string, int>> Items = [];
}
