using System.Numerics;

namespace Keepshore.Game.Economy.Loot;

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
