using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Animation;

/// <summary>
/// Moves its object and the parts below it by clips, which are chosen by triggers, flags and numbers. Names that its motions
/// don't know are ignored. Switching its object off ends all clips; once it is on again, the flags and numbers choose new ones.
/// </summary>
public sealed class Animator(MotionSet motions) : Component
{
    private readonly LayerPlayer[] _layers = [.. motions.Bound.Select(static layer => new LayerPlayer(layer))];
    private readonly float[] _values = [.. motions.StartValues];
    private readonly Pose[] _poses = new Pose[motions.Parts.Count];
    private readonly Part?[] _parts = new Part?[motions.Parts.Count];
    private Action<ClipEvent>[] _listeners = [];
    private Log? _log;

    /// <summary>Whether a layer may have to choose another motion: a value has changed, a clip has ended, or the object was off.</summary>
    private bool _mayChoose = true;

    /// <summary>Point at which looping clips start without a trigger, as a share of their length.</summary>
    private float _phase;

    /// <summary>Raised at the time of a clip's event, even while the animator is out of sight. A layer without weight raises none.</summary>
    public event Action<ClipEvent> Raised
    {
        add => _listeners = [.. _listeners, value];
        remove => _listeners = [.. _listeners.Where(listener => listener != value)];
    }

    /// <summary>Whether any camera may see it. Otherwise its parts stand still while its clips go on.</summary>
    public bool IsSeen { get; internal set; }

    /// <summary>Whether it also moves while game time stands still, as things in front of the game do.</summary>
    public bool IsInRealTime { get; set; }

    /// <inheritdoc cref="MotionSet.Clips"/>
    public IReadOnlyList<Clip> Clips => motions.Clips;

    public bool Has(string parameter) => motions.IndexOf(parameter) >= 0;

    public void SetTrigger(string name) => SetNumber(name, 1);

    public void SetFlag(string name, bool value) => SetNumber(name, value ? 1 : 0);

    public void SetNumber(string name, float value)
    {
        int index = motions.IndexOf(name);
        if (index < 0 || _values[index] == value)
            return;
        _values[index] = value;
        _mayChoose = true;
    }

    /// <summary>Returns a flag as 1 or 0, and 0 for an unknown name.</summary>
    public float Number(string name)
    {
        int index = motions.IndexOf(name);
        return index >= 0 ? _values[index] : 0;
    }

    /// <inheritdoc cref="MotionSet.LengthOf"/>
    public float LengthOf(string text) => motions.LengthOf(text);

    /// <summary>Whether any layer plays a clip whose name contains this text, or holds its last pose.</summary>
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

    internal void Step(float delta, Log log)
    {
        _log = log;
        if (_mayChoose)
        {
            _mayChoose = false;
            foreach (var layer in _layers)
                layer.Choose(_values, _phase);
            foreach (var layer in _layers)
                layer.ClearTriggers(_values);
        }
        foreach (var layer in _layers)
        {
            if (IsLive && layer.Advance(delta, _values, this))
                _mayChoose = true;
        }
        if (IsSeen && IsLive)
            ApplyPoses();
    }

    internal void Raise(ClipEvent clipEvent)
    {
        foreach (var listener in _listeners)
        {
            // An earlier listener may have destroyed the object.
            if (!IsLive)
                return;
            _log!.Guard(listener, clipEvent, this);
        }
    }

    protected internal override void OnCreated()
    {
        for (int i = 0; i < _parts.Length; i++)
        {
            string name = motions.Parts[i];
            _parts[i] = (name.Length == 0 ? Object : Object.FindNamed(name)) is { } found ? new Part(found.Transform) : null;
        }
    }

    protected internal override void OnEnabled()
    {
        // Until the next check, so that it doesn't appear in the rest pose.
        IsSeen = true;
        // Neighbours with the same clip must not move in unison.
        var place = Transform.Position;
        _phase = MathF.Abs(place.X * .37f + place.Z * .61f) % 1;
    }

    protected internal override void OnDisabled()
    {
        // If only the animator is switched off and not its object, it pauses and keeps its pose.
        if (Object.IsActiveInScene)
            return;
        foreach (var part in _parts)
            part?.Apply(Pose.Rest);
        foreach (var layer in _layers)
            layer.Stop();
        _mayChoose = true;
    }

    private void ApplyPoses()
    {
        _poses.AsSpan().Fill(Pose.Rest);
        foreach (var layer in _layers)
            layer.Mix(_poses);
        for (int i = 0; i < _parts.Length; i++)
            _parts[i]?.Apply(_poses[i]);
    }
}
