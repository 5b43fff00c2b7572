using Keepshore.Game.Characters;

namespace Keepshore.Content;

/// <summary>The tags by which rules know things.</summary>
public static class Tags
{
    public const string Hero = CharactersHelper.MainPlayerTag;

    /// <summary>Whom the places behind stalls wait for.</summary>
    public const string Seller = "Seller";

    // Where the home island's workers gather.
    public const string WestPines = nameof(WestPines), NorthPines = nameof(NorthPines), Boulders = nameof(Boulders), Grain = nameof(Grain);
}
