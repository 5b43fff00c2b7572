/*
 * Gathers looks that other classes define into one list; its entries are the same objects as the
 * fields named here, so a solid made through the list is also the one the field returns.
 */
namespace Keepshore.Content.Models.Buildings;

/// <summary>The looks of all buildings, each with its id.</summary>
public static class BuildingLooks
{
    public static readonly IReadOnlyList<BuildingLook> All =
    [
        Castles.Castle, Homes.Banner, Homes.House, Trade.Tent, Works.Woodcutter, Works.Blacksmith, Works.Sawmill, Army.Spears, Army.Pier,
        Homes.Clerk, Trade.Cart, Trade.Warehouse, Works.HirePost, Army.WeaponRack, Gates.East, Gates.North, Gates.West,
        Stoneworks.Quarry, Army.Ballista, Army.Militia, Army.Archers, Stoneworks.Smithy, Foods.Farm, Foods.Bakery, Homes.BlueHouse, Foods.Counter, Foods.Cashier,
        Foods.Carter, Foods.Tavern, Trade.Market, Army.Heavies,
    ];
}
