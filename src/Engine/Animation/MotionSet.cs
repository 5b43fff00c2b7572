namespace Keepshore.Engine.Animation;

/// <summary>The motions of one kind of object, shared by its animators.</summary>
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

    /// <summary>Each clip once, in the order of layers and motions.</summary>
    public IReadOnlyList<Clip> Clips => _clips;

    internal IReadOnlyList<string> Parts => _parts;
    internal IReadOnlyList<float> StartValues => _startValues;
    internal BoundMotion[][] Bound { get; }

    /// <summary>Returns the length in seconds of the first clip whose name contains this text, in upper or lower case; 0 if there is none.</summary>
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
        int[] parts = [.. motion.Clip?.Tracks.Select(track => IndexOrAdd(_parts, track.Part)) ?? []];
        if (_parts.Count > BoundMotion.MaxParts)
            throw new ArgumentException($"An animator moves at most {BoundMotion.MaxParts} parts");
        return new BoundMotion(motion, BindParameter(motion.Trigger, 0), BindParameter(motion.While, 0), BindParameter(motion.SpeedBy, 1), parts);
    }

    private int BindParameter(string? name, float startValue)
    {
        if (name is null)
            return -1;
        int index = IndexOrAdd(_parameters, name);
        if (index == _startValues.Count)
            _startValues.Add(startValue);
        return index;
    }

    /// <summary>Returns the index of a name, which is added if it is new.</summary>
    private static int IndexOrAdd(List<string> names, string name)
    {
        int index = names.IndexOf(name);
        if (index >= 0)
            return index;
        names.Add(name);
        return names.Count - 1;
    }
}

/// <summary>Motions of which one plays at a time. A later layer overrides an earlier one on the parts that it moves.</summary>
public sealed class MotionLayer(string name, params Motion[] motions)
{
    public string Name => name;
    public IReadOnlyList<Motion> Motions => motions;
}

/// <summary>
/// A clip on a layer and what starts it. With a trigger, it starts when the trigger is set, and plays to its end. Without one, it
/// plays while its condition is met, unless the layer plays a triggered clip or the condition of an earlier motion is met too.
/// A motion with a trigger but no clip only ends the layer's triggered clip.
/// </summary>
public sealed record Motion(Clip? Clip)
{
    public string? Trigger { get; init; }

    /// <summary>Name of the flag or number that must be above <see cref="Above"/>; without a name the condition is always met.</summary>
    public string? While { get; init; }

    public float Above { get; init; }

    /// <summary>Whether a triggered clip stays in its last pose until the next trigger.</summary>
    public bool Holds { get; init; }

    /// <summary>Name of the number that multiplies the speed; it is 1 until it is set.</summary>
    public string? SpeedBy { get; init; }

    /// <summary>Duration of the transition from the previous clip, in seconds.</summary>
    public float Blend { get; init; } = .12f;
}

/// <summary>A motion with the indices of its names in the lists of its set.</summary>
internal sealed class BoundMotion(Motion motion, int trigger, int condition, int speedBy, int[] parts)
{
    public const int MaxParts = 64;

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
            // Parts that the next motion moves too don't return to rest in between.
            float share = next is not null && (next._moved & 1ul << parts[i]) == 0 ? weight * (1 - nextShare) : weight;
            pose = Pose.Mix(pose, tracks[i].At(time), share);
        }
    }

    /// <summary>Whether it may play now; always false for a motion with a trigger.</summary>
    public bool IsConditionMet(ReadOnlySpan<float> values) => trigger < 0 && (condition < 0 || values[condition] > motion.Above);

    public float Speed(ReadOnlySpan<float> values) => speedBy < 0 ? 1 : values[speedBy];
}
