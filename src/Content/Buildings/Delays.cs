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

    /// <summary>The price of a new building, for which the player has usually come.</summary>
    public const float Building = .6f;

    /// <summary>The price of a building's next level. He may stop there on his way, and has time to see the mark fill, and to leave.</summary>
    public const float Upgrade = 1.5f;

    /// <summary>What he can't get back: all goods that the market buys, and the coins for the field forge.</summary>
    public const float Sale = 1.2f, Forge = 1.2f;

    /// <summary>The capture of an island, which ends the stay. Who stands there when the keep falls has time to leave for the chest.</summary>
    public const float Capture = 2.4f;
}
