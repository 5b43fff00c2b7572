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
