using System.Numerics;

namespace Keepshore.Engine.Animation;

/// <summary>A movement, shared by all animators that use it.</summary>
public sealed class Clip(string name, float length, params Track[] tracks)
{
    public string Name => name;
    public float Length => length;
    public IReadOnlyList<Track> Tracks => tracks;
    public bool Loops { get; init; }
    public IReadOnlyList<ClipEvent> Events { get; init; } = [];
}

/// <summary>What happens at one time of a clip: a blow lands, a sound starts, an effect appears.</summary>
/// <param name="Text">Additional values for the code that handles the event, such as the part where an effect appears.</param>
/// <param name="Asset">Path of the sound or the effect.</param>
public sealed record ClipEvent(float Time, string Name, string Text = "", string Asset = "");

/// <summary>The poses of one part over the time of a clip. The part is found by name; an empty name is the animator's own object.</summary>
public sealed record Track(string Part, Func<float, Pose> At)
{
    /// <summary>Returns a track with poses at given times and smooth transitions between them.</summary>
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

/// <summary>The difference between a part and its rest pose: offset, rotation in degrees, and scale.</summary>
public readonly record struct Pose(Vector3 Move, Vector3 Turn, Vector3 Scale)
{
    public static readonly Pose Rest = new(Vector3.Zero, Vector3.Zero, Vector3.One);

    public static Pose Moved(float x, float y, float z) => Rest with { Move = new Vector3(x, y, z) };

    public static Pose Turned(float x, float y = 0, float z = 0) => Rest with { Turn = new Vector3(x, y, z) };

    public static Pose Scaled(float all) => Rest with { Scale = new Vector3(all) };

    /// <summary>Returns a pose that is scaled in height by this factor and keeps its volume.</summary>
    public static Pose Stretched(float height)
    {
        float width = height > 0 ? 1 / MathF.Sqrt(height) : 1;
        return Rest with { Scale = new Vector3(width, height, width) };
    }

    public static Pose Mix(in Pose from, in Pose to, float share)
        => new(Vector3.Lerp(from.Move, to.Move, share), Vector3.Lerp(from.Turn, to.Turn, share), Vector3.Lerp(from.Scale, to.Scale, share));
}
