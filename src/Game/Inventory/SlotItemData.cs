namespace Keepshore.Game.Inventory;

/// <summary>A place for one item of the hero's gear.</summary>
public sealed record SlotItemData(string Type)
{
    /// <summary>Where the assets keep all of them.</summary>
    public const string Folder = "Game/Slots";
}
