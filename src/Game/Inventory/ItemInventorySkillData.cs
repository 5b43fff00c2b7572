using Keepshore.Game.Characters;

namespace Keepshore.Game.Inventory;

/// <summary>A bonus of gear that strengthens one stat of a group of soldiers. Its id is the name of the bonus in the items' table.</summary>
public sealed record ItemInventorySkillData(string Id, CharacterGroupData CharacterGroup, EUpgradeSequenceType UpgradeSequenceType)
{
    /// <summary>Where the assets keep all of them.</summary>
    public const string Folder = "Game/ItemsInventory";
}
