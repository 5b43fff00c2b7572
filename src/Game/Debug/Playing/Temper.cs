namespace Keepshore.Game.Debug.Playing;

/// <summary>How somebody plays.</summary>
/// <param name="Hesitation">What he thinks about, by how long he was busy.</param>
/// <param name="FollowsGoals">He does what the panel asks for, and takes its rewards.</param>
/// <param name="BuysCheapest">Whatever it is good for.</param>
/// <param name="TakesShortcuts">He uses every gift, ticket, gem, advert, free decline and run of the ballista as soon as it pays, and sails before his men are a match.</param>
public sealed record Temper(string Name, float Hesitation = .25f, bool FollowsGoals = true, bool BuysCheapest = false, bool TakesShortcuts = false)
{
    public static readonly Temper Eager = new("eager");

    public static readonly IReadOnlyList<Temper> All = [Eager, new("slow", Hesitation: .67f), new("thrifty", BuysCheapest: true), new("stubborn", FollowsGoals: false), new("greedy", TakesShortcuts: true)];
}
