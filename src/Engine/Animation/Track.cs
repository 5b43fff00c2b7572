namespace Keepshore.Engine.Animation;

/// <summary>The poses of one part over a clip's seconds. The part is found by name; an empty name is the animator's own object.</summary>
public sealed record Track(string Part, Func<float, Pose> At)
{
    /// <summary>Poses at given seconds, with soft ways between them.</summary>
    public static Track Keyed(string part, params (float Time, Pose Pose)[] keys)
    {
        return new Track(part, Sample);

        Pose Sample(float time)
        {
            int next = 0;
            while (next < keys.Length && keys[next].Time <= time)
                next++;
            if (next == 0)
                return keys[0].Pose;
            if (next == keys.Length)
                return keys[^1].Pose;
            ref readonly var from = ref keys[next - 1];
            ref readonly var to = ref keys[next];
            float share = (time - from.Time) / (to.Time - from.Time);
            return Pose.Mix(from.Pose, to.Pose, share * share * (3 - 2 * share));
        }
    }
}
