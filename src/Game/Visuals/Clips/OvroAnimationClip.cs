using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;

namespace Keepshore.Game.Visuals.Clips;

/// <summary>Some seconds of change to an object and what lies below it, shared by all who play it.</summary>
public sealed class OvroAnimationClip(float duration, params IReadOnlyList<OvroAnimationNode> nodes)
{
    public IReadOnlyList<OvroAnimationNode> Nodes => nodes;

    /// <summary>Seconds in which things change, without the delay.</summary>
    public float Duration => duration;

    /// <summary>Seconds at the start of each pass in which all stays as it is at first.</summary>
    public float Delay { get; init; }

    public bool Loop { get; init; }

    /// <summary>Whoever stops it early gets its end at once.</summary>
    public bool CompleteOnKill { get; init; }

    public Ease Ease { get; init; } = Eases.Linear;
}

/// <summary>Finds what it changes, once, on an object or below it, and returns what brings it in line with a clip's progress, from 0 to 1.</summary>
public delegate Action<float> OvroAnimationNode(SceneObject root);
