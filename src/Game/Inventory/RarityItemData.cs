using Keepshore.Engine.Solids;

namespace Keepshore.Game.Inventory;

/// <summary>How rare an item is, and the colour of its frame.</summary>
public sealed record RarityItemData(string Rarity, Colour Color);
