namespace Keepshore.Game.Economy.Loot;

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
