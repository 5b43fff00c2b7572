using System.Numerics;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Ui.Layouts;

/// <summary>Turns its object about the upright axis.</summary>
/// <param name="speed">In degrees a second.</param>
public sealed class Rotate(float speed = 20) : Component
{
    private Clock? _clock;

    public void Construct(Clock clock) => _clock = clock;

    protected override void OnUpdate()
        => Transform.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(speed * (_clock?.Delta ?? 0)));
}
