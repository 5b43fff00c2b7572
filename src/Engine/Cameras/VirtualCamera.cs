using System.Numerics;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Cameras;

/// <summary>
/// One way to look at the world. It follows its targets, or stands where its object stands when it has none.
/// Of all live ones the screen shows the one of highest priority, among equals the one switched on last.
/// </summary>
public sealed class VirtualCamera : Component
{
    public static readonly Vector3 NormalOffset = new(0, 17, -22);
    public static readonly Vector3 NormalAngles = new(38.4f, 0, 0);
    public const float NormalFieldOfView = 38;

    private readonly List<Link<SceneObject>> _targets = [];
    private bool _isToCut = true;

    public int Priority { get; set; }

    /// <summary>From the lower to the upper edge, in degrees.</summary>
    public float FieldOfView { get; set; } = NormalFieldOfView;

    /// <summary>From the middle of its targets to the camera, along the world's axes.</summary>
    public Vector3 Offset { get; set; } = NormalOffset;

    /// <summary>How it looks at its targets; a standing camera looks as its object does.</summary>
    public Vector3 Angles { get; set; } = NormalAngles;

    /// <summary>Seconds in which it makes up nearly all of its way to the targets, for each axis of the world; 0 sticks to them.</summary>
    public Vector3 Damping { get; set; } = new(.5f);

    /// <summary>Seconds in which the screen glides to this camera when it takes over; 0 cuts.</summary>
    public float Blend { get; set; } = 1;

    public Layers Layers { get; set; } = Layers.World;

    /// <summary>Follows the middle of these objects, or nothing.</summary>
    public void Follow(params ReadOnlySpan<SceneObject> targets)
    {
        _targets.Clear();
        foreach (var target in targets)
            _targets.Add(target);
    }

    /// <summary>Takes its place at the targets without gliding, in this step.</summary>
    public void Cut() => _isToCut = true;

    protected internal override void OnEnabled() => Cut();

    internal Viewpoint Move(float seconds)
    {
        if (Middle() is { } middle)
        {
            var goal = middle + Offset;
            var at = Transform.Position;
            Transform.Position = _isToCut ? goal : at + (goal - at) * new Vector3(Share(Damping.X), Share(Damping.Y), Share(Damping.Z));
            Transform.Rotation = Transform.Turn(Angles);
        }
        _isToCut = false;
        return new Viewpoint(Transform.Position, Transform.Rotation, FieldOfView);

        // After the damping's time a hundredth of the way is left.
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
