using Keepshore.Game.Characters;

namespace Keepshore.Content;

/// <summary>Tags by which rules find objects.</summary>
public static class Tags
{
    public const string Hero = CharactersHelper.MainPlayerTag;

    /// <summary>Tag of sellers. Only they activate the zone behind a stall.</summary>
    public const string Seller = "Seller";

    // Groves and fields in which the home island's workers gather.
    public const string WestPines = nameof(WestPines), NorthPines = nameof(NorthPines), Boulders = nameof(Boulders), Grain = nameof(Grain);
}
