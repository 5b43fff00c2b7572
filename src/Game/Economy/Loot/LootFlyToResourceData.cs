namespace Keepshore.Game.Economy.Loot;

/// <summary>The flight of a piece to the purse on the screen.</summary>
public sealed class LootFlyToResourceData
{
    public float durationDrop = .5f;

    /// <summary>Between two pieces.</summary>
    public float spendDelayInSequence = .07f;

    /// <summary>Seconds in which a whole reward leaves.</summary>
    public float maxSpendDuration = 2;

    /// <summary>The most that the way bends to a side.</summary>
    public float randomCurveModificator = 2.5f;
}
