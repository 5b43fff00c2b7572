namespace Keepshore.Engine.Animation;

/// <summary>A motion whose names have become places in its set's lists.</summary>
internal sealed class BoundMotion(Motion motion, int trigger, int condition, int speedBy, int[] parts)
{
    public const int MostParts = 64;

    private readonly ulong _moved = parts.Aggregate(0ul, (all, part) => all | 1ul << part);

    public Motion Motion => motion;

    public Clip? Clip => motion.Clip;

    public int Trigger => trigger;

    public void Mix(Span<Pose> poses, float time, float weight, BoundMotion? next = null, float nextShare = 0)
    {
        var tracks = motion.Clip!.Tracks;
        for (int i = 0; i < parts.Length; i++)
        {
            ref var pose = ref poses[parts[i]];
            // What the next motion takes over is not let down to rest in between.
            float share = next is not null && (next._moved & 1ul << parts[i]) == 0 ? weight * (1 - nextShare) : weight;
            pose = Pose.Mix(pose, tracks[i].At(time), share);
        }
    }

    public bool Holds(ReadOnlySpan<float> values) => trigger < 0 && (condition < 0 || values[condition] > motion.Above);

    public float Speed(ReadOnlySpan<float> values) => speedBy < 0 ? 1 : values[speedBy];
}
