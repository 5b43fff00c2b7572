using System.Numerics;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Animation;

/// <summary>
/// A part that clips move. It writes only the values that a clip changes, so other code may place, turn or scale the same
/// object while no clip does.
/// </summary>
public sealed class Part(Transform transform)
{
    private readonly Vector3 _scale = transform.LocalScale;
    private Pose _pose = Pose.Rest;
    private Vector3 _position;
    private Quaternion _rotation;

    public void Apply(in Pose pose)
    {
        if (pose.Move != _pose.Move)
        {
            if (_pose.Move == Vector3.Zero)
                _position = transform.LocalPosition;
            transform.LocalPosition = _position + pose.Move;
        }
        if (pose.Turn != _pose.Turn)
        {
            if (_pose.Turn == Vector3.Zero)
                _rotation = transform.LocalRotation;
            transform.LocalRotation = _rotation * Transform.RotationOf(pose.Turn);
        }
        if (pose.Scale != _pose.Scale)
            transform.LocalScale = _scale * pose.Scale;
        _pose = pose;
    }
}
