using Keepshore.Engine.Solids;

namespace Keepshore.Game.Inventory;

/// <summary>A bonus that an item has from itself or from a lower one of its family, in the colour of that rarity.</summary>
public readonly record struct StatsBonusItem(string Stat, float Value, Colour Color);
