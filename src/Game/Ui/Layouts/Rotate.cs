namespace Keepshore.Game.Ui.Layouts;

/// <summary>Rotates its object around the vertical axis.</summary>
/// <param name="speed">Degrees per second.</param>
public sealed class Rotate(float speed = 20) : Component
{
    private Clock? _clock;

    public void Construct(Clock clock) => _clock = clock;

    protected override void OnUpdate()
    {
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(speed * (_clock?.Delta ?? 0)));
        // Rounding would distort what turns for hours.
        Transform.LocalRotation = Quaternion.Normalize(Transform.LocalRotation * turn);
    }
}
