using Keepshore.Engine.Animation;
using Keepshore.Engine.Behaviour;
using Keepshore.Game.Characters;

namespace Keepshore.Content.Graphs;

/// <summary>Stands at a stop for a while and does something there, or waves to the hero while he is near.</summary>
internal sealed class Linger(Stop stop) : Node
{
    /// <summary>Maximum distance at which the hero is greeted, in metres.</summary>
    private const float GreetingDistance = 4;

    private Animator? _animator;
    private Link<SceneObject> _hero;
    private float _secondsLeft;

    protected override void OnSetUp() => _animator = Object.Find<Animator>();

    protected override void OnEnter()
    {
        _secondsLeft = stop.Seconds;
        _hero = Object.Scene?.FindTagged(Tags.Hero);
    }

    protected override Progress OnStep()
    {
        var place = Object.Transform.Position;
        var offset = (_hero.Value?.Transform.Position ?? new Vector3(float.MaxValue)) - place;
        bool isGreeting = offset.LengthSquared() < GreetingDistance * GreetingDistance;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(stop.Yaw));
        Object.Transform.TurnTowards(isGreeting ? offset with { Y = 0 } : new Vector3(sin, 0, cos), 8 * Owner.Delta);
        _animator?.SetFlag(CharacterMotions.Waving, isGreeting);
        _animator?.SetFlag(stop.Doing, !isGreeting);
        _secondsLeft -= Owner.Delta;
        return _secondsLeft > 0 ? Progress.Running : Progress.Done;
    }

    protected override void OnStop()
    {
        _animator?.SetFlag(CharacterMotions.Waving, false);
        _animator?.SetFlag(stop.Doing, false);
    }
}

/// <summary>A place where somebody stands for a while on his round.</summary>
/// <param name="Yaw">Direction in which the person looks, in degrees.</param>
/// <param name="Doing">Animator flag for what the person does there.</param>
public sealed record Stop(Vector3 Place, float Yaw, float Seconds, string Doing = "");
