namespace Keepshore.Game.Data;

/// <summary>How the pieces of a currency fly.</summary>
public sealed class LootData
{
    /// <summary>For gains that burst out of their source and fly to the purse. They grow while they leave it.</summary>
    public LootDropData lootDropData = new() { scaleCurve = static share => float.Lerp(.4f, 1, MathF.Min(share * 2, 1)) };

    /// <summary>For payments, and for pieces that fly to a pile or a character.</summary>
    public LootDropData lootDropOnSpendData = new() { durationDrop = .45f, durationFlyToTarget = .12f, curveUpMult = 1.8f, randomWidthMultiplier = 1.1f };
    public LootDropOnGroundData lootDropOnGroundData = new();
    public LootFlyToResourceData lootFlyToResourceData = new();

    /// <summary>Effect at the place where a piece takes off for the purse, if any.</summary>
    public ITemplate? vfxDestroyFromStack;

    /// <summary>Maximum time in which all pieces of a payment take off, in seconds.</summary>
    public float maxSpendDuration = 3;
}

/// <summary>The arc of a piece and the flight after it. Lengths are in metres, times in seconds.</summary>
public sealed class LootDropData
{
    /// <summary>Time between two pieces of a payment. For gains, <see cref="LootFlyToResourceData.spendDelayInSequence"/> applies.</summary>
    public float spendDelayInSequence = .1f;

    /// <summary>Duration of the arc.</summary>
    public float durationDrop = .35f;

    /// <summary>Returns how much of the arc the piece has flown after a part of this time.</summary>
    public Ease dropCurveEase = Eases.Linear;

    /// <summary>Returns the size of the piece after a part of the arc. It keeps the last one on the flight to a target in the world.</summary>
    public Func<float, float> scaleCurve = static _ => 1;

    /// <summary>Maximum random deviation of the time in the air, which includes the flight after the arc.</summary>
    public float durationDropRandom = .06f;

    /// <summary>
    /// Duration of the flight after the arc. On the way to the purse on the screen, <see cref="LootFlyToResourceData.durationDrop"/> applies.
    /// </summary>
    public float durationFlyToTarget = .2f;

    /// <summary>Height at which the arc ends, above its start.</summary>
    public float curveUpMult = 1.7f;

    /// <summary>Mean length of an arc in a random direction.</summary>
    public float curveForwardMult = 1.3f;

    /// <summary>Maximum random deviation from that length, and of a payment from its target.</summary>
    public float randomWidthMultiplier = .9f;

    /// <summary>Range of the angle by which a piece tumbles during its flight, in degrees.</summary>
    public Vector2 rotationRandom = new(360, 720);
}

/// <summary>How a piece falls to the ground, and when the hero can pick it up.</summary>
public sealed class LootDropOnGroundData
{
    public LootDropData lootDropData = new() { durationDrop = .5f, curveUpMult = 2, curveForwardMult = 1.5f, randomWidthMultiplier = 1.2f };

    /// <summary>Distance within which the hero picks it up, in metres.</summary>
    public float dropRadius = 3;

    /// <summary>Speed above which the hero picks it up, as a part of his full speed. If it is negative, he also does while he stands.</summary>
    public float minMoveCharacterNormalizeSpeed = .3f;

    /// <summary>Time on the ground until it can be picked up, in seconds.</summary>
    public float lootStartDelay = .4f;
    public float lootStartDelayRandom = .1f;
}

/// <summary>The flight of a piece to the purse on the screen.</summary>
public sealed class LootFlyToResourceData
{
    /// <summary>Duration of the flight after the arc, in seconds.</summary>
    public float durationDrop = .5f;

    /// <summary>Returns how much of the way the piece has flown after a part of this time.</summary>
    public Ease dropCurveEase = Eases.InQuad;

    /// <summary>Returns the size of the piece after a part of the way. It shrinks, so that it doesn't cover the number beside its target.</summary>
    public Func<float, float> scaleCurve = static share => float.Lerp(1, .6f, share);

    /// <summary>Time between two pieces, in seconds.</summary>
    public float spendDelayInSequence = .07f;

    /// <summary>Maximum time in which all pieces of a gain take off, in seconds.</summary>
    public float maxSpendDuration = 2;

    /// <summary>Maximum distance of the curved path from a straight line, in metres.</summary>
    public float randomCurveModificator = 2.5f;
}
