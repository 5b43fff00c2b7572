namespace Keepshore.Engine.Animation;

/// <summary>All that a kind of thing can do, shared by its animators.</summary>
public sealed class MotionSet
{
    private readonly List<string> _parameters = [];
    private readonly List<float> _startValues = [];
    private readonly List<string> _parts = [];
    private readonly List<Clip> _clips = [];

    public MotionSet(params MotionLayer[] layers)
    {
        Layers = layers;
        Bound = [.. layers.Select(layer => layer.Motions.Select(Bind).ToArray())];
    }

    public IReadOnlyList<MotionLayer> Layers { get; }

    /// <summary>In the order of layers and motions.</summary>
    public IReadOnlyList<Clip> Clips => _clips;

    internal IReadOnlyList<string> Parts => _parts;

    internal IReadOnlyList<float> StartValues => _startValues;

    /// <summary>The motions of each layer.</summary>
    internal BoundMotion[][] Bound { get; }

    /// <summary>The length of the first clip whose name contains this text in any case, 0 when none does.</summary>
    public float LengthOf(string text)
    {
        foreach (var clip in _clips)
        {
            if (clip.Name.Contains(text, StringComparison.OrdinalIgnoreCase))
                return clip.Length;
        }
        return 0;
    }

    internal int IndexOf(string parameter) => _parameters.IndexOf(parameter);

    private BoundMotion Bind(Motion motion)
    {
        if (motion.Clip is { } clip && !_clips.Contains(clip))
            _clips.Add(clip);
        int[] parts = [.. motion.Clip?.Tracks.Select(track => Place(_parts, track.Part)) ?? []];
        if (_parts.Count > BoundMotion.MostParts)
            throw new ArgumentException($"An animator moves at most {BoundMotion.MostParts} parts");
        return new BoundMotion(motion, Parameter(motion.Trigger, 0), Parameter(motion.While, 0), Parameter(motion.SpeedBy, 1), parts);
    }

    private int Parameter(string? name, float value)
    {
        if (name is null)
            return -1;
        int place = Place(_parameters, name);
        if (place == _startValues.Count)
            _startValues.Add(value);
        return place;
    }

    private static int Place(List<string> names, string name)
    {
        int place = names.IndexOf(name);
        if (place >= 0)
            return place;
        names.Add(name);
        return names.Count - 1;
    }
}

/// <summary>Motions of which one plays at a time. A later layer covers an earlier one on the parts that it moves.</summary>
public sealed class MotionLayer(string name, params Motion[] motions)
{
    public string Name => name;

    public IReadOnlyList<Motion> Motions => motions;
}

/// <summary>
/// A clip on a layer and what chooses it. With a trigger it starts at once and runs to its end; else it plays while its
/// condition holds and none above it on the layer does. Without a clip a trigger ends what another one started.
/// </summary>
public sealed record Motion(Clip? Clip)
{
    public string? Trigger { get; init; }

    /// <summary>A flag or number that must be above <see cref="Above"/>; none holds always.</summary>
    public string? While { get; init; }

    public float Above { get; init; }

    /// <summary>A triggered clip stays in its last pose until the next trigger.</summary>
    public bool Holds { get; init; }

    /// <summary>A number that multiplies the speed; it is 1 until somebody sets it.</summary>
    public string? SpeedBy { get; init; }

    /// <summary>Seconds in which the clip takes over from the one before.</summary>
    public float Blend { get; init; } = .12f;
}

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
