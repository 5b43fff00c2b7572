namespace Keepshore.Game.Inventory;

/// <summary>A place for one item of the hero's gear.</summary>
public sealed record SlotItemData(string Type);
