using System.Numerics;
using Keepshore.Engine.Behaviour;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Sends the character to a point; fails off the ground.</summary>
public sealed class SetDestinationPoint(Variable<Vector3> point) : CharacterTask
{
    protected override Progress OnStep()
    {
        if (Character.Agent is not { IsOnGround: true } agent)
            return Progress.Failed;
        agent.SetDestination(point.Value);
        return Progress.Done;
    }
}
