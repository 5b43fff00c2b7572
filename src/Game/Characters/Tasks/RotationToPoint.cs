using System.Numerics;
using Keepshore.Engine.Behaviour;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Turns a character, the slower the nearer it comes.</summary>
public sealed class RotationToPoint(Variable<Vector3> point, Variable<float> speedRotate, float angleDifference = 5) : TurnOnTheSpotTask(point, angleDifference)
{
    protected override Progress Turn(Vector3 way)
    {
        TurnTowards(way, speedRotate.Value);
        return Progress.Running;
    }
}
