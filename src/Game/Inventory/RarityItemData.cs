using Keepshore.Engine.Solids;

namespace Keepshore.Game.Inventory;

/// <summary>How rare an item is, and the colour of its frame.</summary>
public sealed record RarityItemData(string Rarity, Colour Color)
{
    /// <summary>Where the assets keep all of them.</summary>
    public const string Folder = "Game/Rarities";
}
