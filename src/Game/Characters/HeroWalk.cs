/*
 * Turns the camera-relative input into a step of the agent and a gradual turn of the hero, and
 * does nothing until Construct has supplied the input.
 */
using System.Numerics;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Characters;

/// <summary>Walks and turns the hero where the player steers.</summary>
public sealed class HeroWalk : Component
{
    private const float LeastInput = .1f;

    /// <summary>The part of a turn that is made in a second.</summary>
    private const float TurnSpeed = 12;

    private IInputProvider? _input;
    private Clock _clock = null!;

    public void Construct(IInputProvider input, Clock clock) => (_input, _clock) = (input, clock);

    protected override void OnUpdate()
    {
        if (_input is null || _input.IsMoveBlocked || Object.Get<Agent>() is not { } agent)
            return;
        var way = _input.InputCameraVector;
        // Also keeps a zero vector from Normalize, which would give NaN.
        if (way.Length() < LeastInput)
            return;
        // Normalized, so a slight push walks at full speed too.
        agent.Walk(Vector3.Normalize(way) * agent.Speed * _clock.Delta);
        // Yaw counts from +Z: (0, 0, 1) gives 0, (1, 0, 0) a quarter turn.
        var ahead = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(way.X, way.Z));
        // A frame of 0.02 s makes 24 % of the remaining turn; the cap stops long frames from
        // overshooting.
        Transform.Rotation = Quaternion.Slerp(Transform.Rotation, ahead, MathF.Min(1, TurnSpeed * _clock.Delta));
    }
}
