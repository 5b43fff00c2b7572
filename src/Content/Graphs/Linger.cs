using System.Numerics;
using Keepshore.Engine.Animation;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;

namespace Keepshore.Content.Graphs;

/// <summary>Stands a while and does something there; to the hero, when he comes by, he waves.</summary>
internal sealed class Linger(Stop stop) : Node
{
    private const float Greeting = 4;
    private const string Waving = "waving";

    private Animator? _animator;
    private Link<SceneObject> _hero;
    private float _left;

    protected override void OnSetUp() => _animator = Object.Find<Animator>();

    protected override void OnEnter()
    {
        _left = stop.Seconds;
        _hero = Object.Scene?.FindTagged(Tags.Hero);
    }

    protected override Progress OnStep()
    {
        var place = Object.Transform.Position;
        var way = (_hero.Value?.Transform.Position ?? new Vector3(float.MaxValue)) - place;
        bool isGreeting = way.LengthSquared() < Greeting * Greeting;
        float yaw = isGreeting ? float.RadiansToDegrees(MathF.Atan2(way.X, way.Z)) : stop.Yaw;
        Object.Transform.Rotation = Quaternion.Slerp(Object.Transform.Rotation, Transform.Turn(new Vector3(0, yaw, 0)), MathF.Min(1, 8 * Owner.Delta));
        _animator?.SetFlag(Waving, isGreeting);
        _animator?.SetFlag(stop.Doing, !isGreeting);
        _left -= Owner.Delta;
        return _left > 0 ? Progress.Running : Progress.Done;
    }

    protected override void OnStop()
    {
        _animator?.SetFlag(Waving, false);
        _animator?.SetFlag(stop.Doing, false);
    }
}
