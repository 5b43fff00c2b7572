using Keepshore.Game.Debug.Playing;

namespace Keepshore.UnderFire;

/// <summary>When everything is to come to somebody who wants to get on.</summary>
public static class Road
{
    /// <summary>In minutes, by the words of a <see cref="Diary"/>.</summary>
    private static readonly IReadOnlyList<(string What, float Minutes)> Plan =
    [
        ("BuildingHouse1 1", .5f), ("BuildingTradeTent 1", 1), ("BuildingWoodcutter 1", 2.9f), ("BuildingBlacksmithUnlock 1", 4.2f), ("BuildingSawmill 1", 6.4f), ("BuildingSquad1 1", 9.2f),
        ("BuildingPier 1", 11.4f), ("island 1", 12.9f), ("Castle 2", 17), ("BuildingCart 1", 17), ("BuildingGateEast 1", 19), ("BuildingQuarry 1", 21), ("BuildingClerk 1", 22), ("BuildingBallista 1", 27),
        ("island 2", 30), ("Castle 3", 33), ("BuildingGateNorth 1", 36), ("BuildingFarm 1", 39), ("BuildingBakery 1", 44), ("BuildingSquad2 1", 51), ("island 3", 57), ("BuildingMilitia 1", 64),
        ("BuildingCounter 1", 67), ("BuildingCashier 1", 69), ("BuildingHouse2 1", 87), ("BuildingCarter 1", 90), ("Castle 4", 100), ("BuildingWeaponRack 1", 105), ("BuildingHirePost 1", 111), ("island 4", 137),
        ("BuildingWarehouse 1", 141), ("Castle 5", 166), ("BuildingTavern 1", 211), ("BuildingSmithy 1", 228), ("island 5", 244), ("BuildingGateWest 1", 249), ("BuildingMarket 1", 255), ("Castle 6", 270),
        ("BuildingSquad3 1", 301), ("island 6", 410), ("island 7", 532), ("island 8", 611),
    ];

    /// <summary>What has come by now, in the order of the plan.</summary>
    public static IEnumerable<(string What, float Planned, double Minutes)> Compare(Diary diary)
        => Plan.Select(step => (step.What, step.Minutes, diary.News.FirstOrDefault(news => news.What == step.What).Minute)).Where(static step => step.Minute > 0);
}
