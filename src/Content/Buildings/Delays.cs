namespace Keepshore.Content.Buildings;

/// <summary>
/// For how long the hero has to stand on a mark before it serves him, in seconds: the longer, the more a stop by mistake would cost. Piles serve him at once.
/// </summary>
internal static class Delays
{
    /// <summary>Goods that he brings to a stall or a machine.</summary>
    public const float Stall = .3f, Machine = .3f;

    /// <summary>Something that opens, usually a window.</summary>
    public const float Window = .5f;

    /// <summary>The price of a building or of its next level.</summary>
    public const float Price = .9f;

    /// <summary>What he can't get back: all goods that the market buys, and the coins for the field forge.</summary>
    public const float Sale = 1.2f, Forge = 1.2f;

    /// <summary>The capture of an island, where nothing else is left to do.</summary>
    public const float Capture = .6f;
}
