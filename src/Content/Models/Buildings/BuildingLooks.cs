namespace Keepshore.Content.Models.Buildings;

/// <summary>The looks of all buildings, found by their ids.</summary>
public static class BuildingLooks
{
    public static readonly IReadOnlyList<BuildingLook> All =
    [
        Castles.Castle, Homes.Banner, Homes.House, Trade.Tent, Works.Woodcutter, Works.Blacksmith, Works.Sawmill, Army.Spears, Army.Pier,
        Homes.Clerk, Trade.Cart, Trade.Warehouse, Works.HirePost, Army.WeaponRack, Gates.East, Gates.North, Gates.West,
    ];

    private static readonly Dictionary<string, BuildingLook> ById = All.ToDictionary(look => look.Id);

    public static BuildingLook Of(string id) => ById[id];
}
