namespace Keepshore.Playtest.Players;

/// <summary>A style of play.</summary>
/// <param name="Hesitation">Pause after each activity, as a share of its duration.</param>
/// <param name="FollowsGoals">Whether the player follows the goals in the panel, and takes their rewards and the gifts of the day.</param>
/// <param name="BuysCheapest">Whether the player always chooses the cheapest purchase.</param>
/// <param name="TakesShortcuts">Whether the player uses every gift, ticket, gem, advert, free skip of an order and run of the ballista as soon as it
/// helps, buys the packs of the store, sails for crates while they pay more than his work, and sails with a weaker army than required.</param>
public sealed record PlayStyle(
    string Name, float Hesitation = .25f, bool FollowsGoals = true, bool BuysCheapest = false, bool TakesShortcuts = false)
{
    public static readonly PlayStyle Eager = new("eager");

    public static readonly IReadOnlyList<PlayStyle> All = [Eager, new("slow", Hesitation: .67f), new("thrifty", BuysCheapest: true),
        new("stubborn", FollowsGoals: false), new("greedy", TakesShortcuts: true)];
}
