namespace Keepshore.Game.Characters.Indicators;

/// <summary>Kinds of products. The custom one removes adverts, and a loot collection is the contents of a chest from the shop.</summary>
public enum EItemCategoryType : byte
{
    Custom = 0,
    Currency = 1,
    Item = 2,
    Skin = 3,
    LootCollection = 4,
}
