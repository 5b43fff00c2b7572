namespace Keepshore.Playtest.Records;

/// <summary>The planned time of each stage for a player of the style <see cref="Players.PlayStyle.Eager"/>.</summary>
public static class Schedule
{
    /// <summary>In minutes, with the names that a <see cref="Diary"/> uses.</summary>
    private static readonly IReadOnlyList<(string What, float Minutes)> Plan =
    [
        ("BuildingHouse1 1", 0.4f), ("BuildingTradeTent 1", 1), ("BuildingWoodcutter 1", 2.9f), ("BuildingBlacksmithUnlock 1", 4.2f),
        ("BuildingSawmill 1", 6.4f), ("BuildingSquad1 1", 9.2f), ("BuildingPier 1", 11.4f), ("island 1", 12.9f),
        ("BuildingClerk 1", 16), ("Castle 2", 17), ("BuildingCart 1", 17), ("BuildingGateEast 1", 19), ("BuildingQuarry 1", 21),
        ("BuildingBallista 1", 27), ("BuildingSquad2 1", 30), ("island 2", 31),
        ("Castle 3", 33), ("BuildingGateNorth 1", 36), ("BuildingFarm 1", 38), ("BuildingBakery 1", 41),
        ("BuildingMilitia 1", 45), ("BuildingCounter 1", 51), ("BuildingCashier 1", 52), ("BuildingHouse2 1", 55), ("island 3", 58),
        ("Castle 4", 60), ("BuildingHirePost 1", 76), ("BuildingCarter 1", 84), ("BuildingWeaponRack 1", 89),
        ("Castle 5", 95), ("island 4", 101),
        ("BuildingSmithy 1", 104), ("BuildingGateWest 1", 110), ("BuildingSquad3 1", 115), ("island 5", 121),
        ("Castle 6", 125), ("BuildingWarehouse 1", 147), ("BuildingMarket 1", 155), ("island 6", 165),
        ("BuildingTavern 1", 168), ("island 7", 193),
        ("island 8", 210),
    ];

    /// <summary>Returns the stages reached so far, in the order of the plan.</summary>
    public static IEnumerable<(string What, float Planned, double Minutes)> Compare(Diary diary)
        => Plan.Select(stage => (stage.What, stage.Minutes, diary.News.FirstOrDefault(news => news.What == stage.What).Minute))
            .Where(static stage => stage.Minute > 0);
}
