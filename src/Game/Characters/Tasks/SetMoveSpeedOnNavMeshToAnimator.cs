using System.Numerics;
using Keepshore.Engine.Animation;
using Keepshore.Engine.Behaviour;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Tells the animator how fast the character really moves, whoever moves it.</summary>
public sealed class SetMoveSpeedOnNavMeshToAnimator(Variable<Animator?> animator, Variable<float> speedMove, Variable<float> currentNormalizedSpeed) : Node
{
    /// <summary>One short step must not make the legs stop.</summary>
    private const float Smoothing = 20;

    private Vector3 _last;

    protected override void OnSetUp() => _last = Object.Transform.Position;

    protected override Progress OnStep()
    {
        var place = Object.Transform.Position;
        float measured = Owner.Delta > 0 ? Vector3.Distance(place, _last) / Owner.Delta / speedMove.Value : 0;
        _last = place;
        float speed = float.Lerp(currentNormalizedSpeed.Value, measured, MathF.Min(1, Owner.Delta * Smoothing));
        currentNormalizedSpeed.Value = Math.Clamp(speed, 0, 1);
        animator.Value?.SetNumber(CharacterMotions.Speed, currentNormalizedSpeed.Value);
        return Progress.Running;
    }
}
