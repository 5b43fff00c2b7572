using System.Numerics;
using Keepshore.Engine.Behaviour;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Turns a character on the spot until it looks nearly the right way. The hero turns only as the player steers.</summary>
public abstract class TurnOnTheSpotTask(Variable<Vector3> way, float angleDifference) : CharacterTask
{
    protected sealed override Progress OnStep()
    {
        if (Character.IsMainPlayer || FlatAngle(way.Value, Object.Transform.Forward) <= angleDifference)
            return Progress.Done;
        return Turn(way.Value);
    }

    protected abstract Progress Turn(Vector3 way);

    private static float FlatAngle(Vector3 a, Vector3 b) => CharactersHelper.Angle(a with { Y = 0 }, b with { Y = 0 });
}
