using System.Numerics;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Animation;

/// <summary>
/// A part that clips move. It writes only the values that a clip changes, so other code may place, turn or scale the same
/// object while no clip does. A clip scales the part relative to its original scale.
/// </summary>
public sealed class Part(Transform transform)
{
    private readonly Vector3 _originalScale = transform.LocalScale;
    private Pose _pose = Pose.Rest;
    private Vector3 _restPosition;
    private Quaternion _restRotation;

    public void Apply(in Pose pose)
    {
        if (pose.Move != _pose.Move)
        {
            if (_pose.Move == Vector3.Zero)
                _restPosition = transform.LocalPosition;
            transform.LocalPosition = _restPosition + pose.Move;
        }
        if (pose.Turn != _pose.Turn)
        {
            if (_pose.Turn == Vector3.Zero)
                _restRotation = transform.LocalRotation;
            transform.LocalRotation = _restRotation * Transform.RotationOf(pose.Turn);
        }
        if (pose.Scale != _pose.Scale)
            transform.LocalScale = _originalScale * pose.Scale;
        _pose = pose;
    }
}
