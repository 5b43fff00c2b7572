namespace Keepshore.Game.Visuals.Clips;

/// <summary>A change to an object and its children over time. It keeps no state, so that many objects can play the same clip.</summary>
public sealed class OvroAnimationClip(float duration, params IReadOnlyList<OvroAnimationNode> nodes)
{
    public IReadOnlyList<OvroAnimationNode> Nodes => nodes;

    /// <summary>Duration of the change in seconds, without the delay.</summary>
    public float Duration => duration;

    /// <summary>Seconds at the start of each pass in which the first state is kept.</summary>
    public float Delay { get; init; }

    public bool Loop { get; init; }

    /// <summary>Whether the clip jumps to its end when it is stopped early.</summary>
    public bool CompleteOnKill { get; init; }

    public Ease Ease { get; init; } = Eases.Linear;
}

/// <summary>Finds the parts to change on an object, once, and returns the action that applies a clip's progress: 0 at its start, 1 at its end.</summary>
public delegate Action<float> OvroAnimationNode(SceneObject root);
