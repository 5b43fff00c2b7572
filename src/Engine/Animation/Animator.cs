using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Animation;

/// <summary>
/// Moves the parts below its object by clips, which are chosen by triggers, flags and numbers. Names that its motions don't
/// know are ignored. Switching its object off ends all clips; once it is on again, they start from the beginning.
/// </summary>
public sealed class Animator(MotionSet motions) : Component
{
    private readonly LayerPlayer[] _layers = [.. motions.Bound.Select(static layer => new LayerPlayer(layer))];
    private readonly float[] _values = [.. motions.StartValues];
    private readonly Pose[] _poses = new Pose[motions.Parts.Count];
    private readonly Part?[] _parts = new Part?[motions.Parts.Count];
    private Action<ClipEvent>[] _listeners = [];
    private Log? _log;

    /// <summary>Share of a looping clip at which this animator starts it.</summary>
    private float _phase;

    /// <summary>Raised for each event of a clip at its time, also while the animator is out of sight.</summary>
    public event Action<ClipEvent> Raised
    {
        add => _listeners = [.. _listeners, value];
        remove => _listeners = [.. _listeners.Where(listener => listener != value)];
    }

    /// <summary>Whether the camera sees it. Otherwise its parts stand still while its clips go on.</summary>
    public bool IsSeen { get; internal set; } = true;

    /// <inheritdoc cref="MotionSet.Clips"/>
    public IReadOnlyList<Clip> Clips => motions.Clips;

    public bool Has(string parameter) => motions.IndexOf(parameter) >= 0;

    public void SetTrigger(string name) => SetNumber(name, 1);

    public void SetFlag(string name, bool value) => SetNumber(name, value ? 1 : 0);

    public void SetNumber(string name, float value)
    {
        int index = motions.IndexOf(name);
        if (index >= 0)
            _values[index] = value;
    }

    /// <summary>Returns a flag as 1 or 0, and 0 for an unknown name.</summary>
    public float Number(string name)
    {
        int index = motions.IndexOf(name);
        return index >= 0 ? _values[index] : 0;
    }

    /// <inheritdoc cref="MotionSet.LengthOf"/>
    public float LengthOf(string text) => motions.LengthOf(text);

    /// <summary>Whether a clip whose name contains this text plays on any layer.</summary>
    public bool IsPlaying(string text)
    {
        foreach (var layer in _layers)
        {
            if (layer.Clip is { } clip && clip.Name.Contains(text, StringComparison.OrdinalIgnoreCase))
                return true;
        }
        return false;
    }

    public void SetWeight(string layer, float weight)
    {
        for (int i = 0; i < _layers.Length; i++)
        {
            if (motions.Layers[i].Name == layer)
                _layers[i].Weight = weight;
        }
    }

    /// <summary>Looks up the parts again after the objects below were exchanged.</summary>
    public void FindParts()
    {
        for (int i = 0; i < _parts.Length; i++)
        {
            string name = motions.Parts[i];
            _parts[i] = (name.Length == 0 ? Object : Object.FindNamed(name)) is { } found ? new Part(found.Transform) : null;
        }
    }

    internal void Step(float delta, Log log)
    {
        _log = log;
        foreach (var layer in _layers)
            layer.Choose(_values, _phase);
        foreach (var layer in _layers)
            layer.ClearTriggers(_values);
        foreach (var layer in _layers)
        {
            if (IsLive)
                layer.Advance(delta, _values, this);
        }
        if (IsSeen && IsLive)
            Pose();
    }

    internal void Raise(ClipEvent clipEvent)
    {
        foreach (var listener in _listeners)
        {
            // The listener before may have destroyed the object.
            if (!IsLive)
                return;
            _log!.Guard(listener, clipEvent, this);
        }
    }

    protected internal override void OnCreated() => FindParts();

    protected internal override void OnEnabled()
    {
        // Neighbours with the same clip must not move in unison.
        var place = Transform.Position;
        _phase = MathF.Abs(place.X * .37f + place.Z * .61f) % 1;
    }

    protected internal override void OnDisabled()
    {
        if (Object.IsActiveInScene)
            return;
        foreach (var part in _parts)
            part?.Apply(Animation.Pose.Rest);
        foreach (var layer in _layers)
            layer.Stop();
    }

    private void Pose()
    {
        _poses.AsSpan().Fill(Animation.Pose.Rest);
        foreach (var layer in _layers)
            layer.Mix(_poses);
        for (int i = 0; i < _parts.Length; i++)
            _parts[i]?.Apply(_poses[i]);
    }
}
