using Keepshore.Game.Characters;

namespace Keepshore.Content;

/// <summary>Tags by which the game recognizes objects in a level.</summary>
public static class Tags
{
    public const string Hero = CharactersHelper.MainPlayerTag;

    /// <summary>Tag of the clerk. Only he activates the zone for sellers at a tent.</summary>
    public const string Seller = "Seller";

    // Tags of the trees, rocks, grain and fish that workers gather at home, one for each area.
    public const string WestPines = nameof(WestPines), NorthPines = nameof(NorthPines), Boulders = nameof(Boulders), Grain = nameof(Grain),
        Shoals = nameof(Shoals);
}
