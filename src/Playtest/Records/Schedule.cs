namespace Keepshore.Playtest.Records;

/// <summary>The planned time of each stage for a player of the style <see cref="Players.PlayStyle.Eager"/>.</summary>
public static class Schedule
{
    /// <summary>In minutes, with the names that a <see cref="Diary"/> uses.</summary>
    private static readonly IReadOnlyList<(string What, float Minutes)> Plan =
    [
        ("BuildingHouse1 1", 0.2f), ("BuildingTradeTent 1", 0.8f), ("BuildingWoodcutter 1", 1.9f), ("BuildingBlacksmithUnlock 1", 3.2f),
        ("BuildingSawmill 1", 3.8f), ("BuildingSquad1 1", 4.9f), ("BuildingPier 1", 6.6f), ("island 1", 8.1f),
        ("BuildingClerk 1", 9.6f), ("BuildingCart 1", 10), ("Castle 2", 12), ("BuildingGateEast 1", 14), ("BuildingQuarry 1", 16),
        ("BuildingBallista 1", 19), ("BuildingSquad2 1", 22), ("island 2", 24),
        ("Castle 3", 25), ("BuildingGateNorth 1", 27), ("BuildingFarm 1", 28), ("BuildingBakery 1", 30), ("BuildingMilitia 1", 31), ("island 3", 33),
        ("BuildingCounter 1", 34), ("BuildingCashier 1", 35), ("BuildingHouse2 1", 37), ("Castle 4", 42), ("BuildingHirePost 1", 45),
        ("island 4", 58),
        ("Castle 5", 63), ("BuildingSmithy 1", 76), ("BuildingGateWest 1", 84), ("BuildingCarter 1", 89), ("BuildingSquad3 1", 96), ("island 5", 98),
        ("Castle 6", 101), ("BuildingWeaponRack 1", 110), ("island 6", 114),
        ("BuildingMarket 1", 120), ("BuildingTavern 1", 123), ("island 7", 137),
        ("island 8", 147),
    ];

    /// <summary>Returns the stages reached so far, in the order of the plan.</summary>
    public static IEnumerable<(string What, float Planned, double Minutes)> Compare(Diary diary)
        => Plan.Select(stage => (stage.What, stage.Minutes, diary.News.FirstOrDefault(news => news.What == stage.What).Minute))
            .Where(static stage => stage.Minute > 0);
}
