namespace Keepshore.Game.Economy.Loot;

/// <summary>How pieces of a currency fly. The defaults suit most.</summary>
public sealed class LootData
{
    /// <summary>Out of what was hit or opened.</summary>
    public LootDropData lootDropData = new();

    /// <summary>From a payer to what is paid.</summary>
    public LootDropData lootDropOnSpendData = new() { durationDrop = .45f, durationFlyToTarget = .12f, curveUpMult = 1.8f, randomWidthMultiplier = 1.1f };
    public LootDropOnGroundData lootDropOnGroundData = new();
    public LootFlyToResourceData lootFlyToResourceData = new();

    /// <summary>Height of one piece on somebody's back.</summary>
    public float sizeInStack = .28f;

    /// <summary>Seconds in which a whole payment leaves, however large it is.</summary>
    public float maxSpendDuration = 3;
}
