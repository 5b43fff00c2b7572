using System.Numerics;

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

/// <summary>An arc of one piece and what follows it. Lengths are in metres, times in seconds.</summary>
public sealed class LootDropData
{
    /// <summary>Between two pieces.</summary>
    public float spendDelayInSequence = .1f;
    public float durationDrop = .35f;
    public float durationDropRandom = .06f;
    public float durationFlyToTarget = .2f;

    /// <summary>How high the arc goes.</summary>
    public float curveUpMult = 1.7f;

    /// <summary>How far it leads when nothing says where to.</summary>
    public float curveForwardMult = 1.3f;

    /// <summary>The most that it strays to a side.</summary>
    public float randomWidthMultiplier = .9f;

    /// <summary>Between these a piece tumbles, in degrees a second.</summary>
    public Vector2 rotationRandom = new(360, 720);
}

/// <summary>How a piece falls to the ground and who may take it from there.</summary>
public sealed class LootDropOnGroundData
{
    public LootDropData lootDropData = new() { durationDrop = .5f, curveUpMult = 2, curveForwardMult = 1.5f, randomWidthMultiplier = 1.2f };

    /// <summary>From how far away the hero draws it to himself.</summary>
    public float dropRadius = 3;

    /// <summary>The part of his speed that he must be running at.</summary>
    public float minMoveCharacterNormalizeSpeed = .3f;

    /// <summary>Seconds on the ground until it can be taken.</summary>
    public float lootStartDelay = .4f;
    public float lootStartDelayRandom = .1f;
}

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
