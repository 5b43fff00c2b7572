using Keepshore.Content.Models.Buildings;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Solids;
using Keepshore.Game.Buildings;

namespace Keepshore.Content.Definitions;

/// <summary>The buildings of the home island, in the order in which they come.</summary>
public static class Buildings
{
    private static readonly string[] WithLevels =
    [
        "Castle", "CharacterLevel", "BuildingHouse1", "BuildingTradeTent", "BuildingWoodcutter", "BuildingBlacksmithUnlock", "BuildingSawmill",
        "BuildingSquad1", "BuildingCart", "BuildingQuarry", "BuildingMilitia", "BuildingSquad2", "BuildingSmithy", "BuildingFarm", "BuildingBakery",
        "BuildingHouse2", "BuildingCashier", "BuildingTavern", "BuildingMarket", "BuildingSquad3",
    ];

    private static readonly string[] OfOneLevel =
    [
        "BuildingPier", "BuildingClerk", "BuildingWarehouse", "BuildingGateEast", "BuildingBallista", "BuildingGateNorth", "BuildingCounter",
        "BuildingCarter", "BuildingHirePost", "BuildingGateWest", "BuildingWeaponRack",
    ];

    public static void AddTo(AssetStore assets)
    {
        foreach (string id in (IEnumerable<string>)[.. WithLevels, .. OfOneLevel])
            assets.Add($"{BuildingData.Folder}/{id}", new BuildingData(id) { Icon = new ModelPicture(() => GrownLook(id)) });
        foreach (string id in WithLevels)
        {
            var steps = new UpgradeBuildingData(id);
            assets.Add($"{BuildingData.Folder}/{steps.Id}", steps);
        }
    }

    /// <summary>A building without a look of its own is shown as a marked plot.</summary>
    private static Solid GrownLook(string id)
    {
        var look = BuildingLooks.All.FirstOrDefault(look => look.Id == id) ?? new BuildingLook(id, 4, 4, 0, static (_, _) => { });
        return look.Portrait ?? look[look.Levels];
    }
}
