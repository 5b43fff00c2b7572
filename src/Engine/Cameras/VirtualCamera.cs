using System.Numerics;
using Keepshore.Engine.Display;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Cameras;

/// <summary>
/// A camera that follows its targets, or stays at its object's position while it has none.
/// The screen shows the view of the live camera with the highest priority; among equals, of the one that became live last.
/// </summary>
public sealed class VirtualCamera : Component
{
    private readonly List<Link<SceneObject>> _targets = [];
    private bool _jumps = true;

    public int Priority { get; set; }

    /// <summary>Vertical field of view, in degrees.</summary>
    public float FieldOfView { get; set; } = Viewpoint.NormalFieldOfView;

    /// <summary>Offset from the middle of its targets, along the world's axes, in metres.</summary>
    public Vector3 Offset { get; set; } = Viewpoint.NormalOffset;

    /// <summary>Angles while it follows targets, in degrees. Without targets, the rotation of its object counts.</summary>
    public Vector3 Angles { get; set; } = Viewpoint.NormalAngles;

    /// <summary>Seconds in which it covers 99 % of the distance to its targets, for each axis of the world; 0 follows without delay.</summary>
    public Vector3 Damping { get; set; } = new(.5f);

    /// <summary>Seconds of the transition when this camera takes over the screen; 0 switches at once.</summary>
    public float Blend { get; set; } = 1;

    public Layers Layers { get; set; } = Layers.World;

    /// <summary>Follows the middle of these objects. Without any, it stays where it is.</summary>
    public void Follow(params ReadOnlySpan<SceneObject> targets)
    {
        _targets.Clear();
        foreach (var target in targets)
            _targets.Add(target);
    }

    /// <summary>Makes its next move a jump to the targets.</summary>
    public void JumpToTargets() => _jumps = true;

    protected internal override void OnEnabled() => JumpToTargets();

    internal Viewpoint Move(float seconds)
    {
        if (Middle() is { } middle)
        {
            var goal = middle + Offset;
            var at = Transform.Position;
            Transform.Position = _jumps ? goal : at + (goal - at) * new Vector3(Share(Damping.X), Share(Damping.Y), Share(Damping.Z));
            Transform.Rotation = Transform.RotationOf(Angles);
        }
        _jumps = false;
        return new Viewpoint(Transform.Position, Transform.Rotation, FieldOfView);

        // After the damping time, 1 % of the distance is left.
        float Share(float damping) => damping <= 0 ? 1 : 1 - MathF.Exp(-4.605f * seconds / damping);
    }

    private Vector3? Middle()
    {
        var sum = Vector3.Zero;
        int count = 0;
        foreach (var target in _targets)
        {
            if (target.Value is not { } item)
                continue;
            sum += item.Transform.Position;
            count++;
        }
        return count > 0 ? sum / count : null;
    }
}
