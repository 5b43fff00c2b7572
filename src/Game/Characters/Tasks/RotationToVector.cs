/*
 * Turns the character at a fixed angular speed, in radians per second, while the base class checks
 * whether the angle is already small enough.
 */
using System.Numerics;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Turns a character evenly, to the end or by one step.</summary>
public sealed class RotationToVector(Variable<Vector3> vector, Variable<float> speedRotate, float angleDifference = 5, bool waitActionFinish = false)
    : TurnOnTheSpotTask(vector, angleDifference)
{
    protected override Progress Turn(Vector3 way)
    {
        var place = Object.Transform;
        float left = float.DegreesToRadians(CharactersHelper.Angle(way, place.Forward));
        // The fraction is this step's angle over the angle left: .1 of .5 radians gives .2. The
        // cap of 1 prevents overshooting.
        place.Rotation = Quaternion.Slerp(place.Rotation, Transform.Look(way), left > 0 ? MathF.Min(1, Owner.Delta * speedRotate.Value / left) : 1);
        return waitActionFinish ? Progress.Running : Progress.Done;
    }
}
