using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Input;

namespace Keepshore.Game.Characters;

/// <inheritdoc cref="IInputProvider"/>
public sealed class InputProvider(InputSystem input, CameraSystem cameras, Control control) : IInputProvider
{
    private bool _isBlocked;

    public float Horizontal => input.Stick.X;

    public float Vertical => input.Stick.Y;

    public Vector3 InputVector => new(Horizontal, 0, Vertical);

    public Vector3 InputCameraVector
        => cameras.Active is { } camera ? Vector3.Transform(InputVector, camera.Transform.Rotation) with { Y = 0 } : InputVector;

    public bool IsMoveBlocked => _isBlocked || !control.IsFree(Controls.Movement);

    public void ShowInput(bool value) => input.HasStick = value;

    public void SetMoveBlocked(bool value) => _isBlocked = value;
}
