using System.Numerics;
using Keepshore.Engine.Behaviour;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Walks and turns the hero where the player steers, along the edge where the ground ends.</summary>
public sealed class PlayerMoveOnNavMesh(Variable<IInputProvider?> inputProvider, Variable<float> speedMove, Variable<float> speedRotate) : CharacterTask
{
    private const float LeastInput = .1f;

    /// <summary>A shorter step is one against a wall.</summary>
    private const float LeastStep = .02f;

    protected override Progress OnStep()
    {
        if (inputProvider.Value is not { IsMoveBlocked: false } input || Character.Agent is not { } agent)
            return Progress.Running;
        var way = input.InputCameraVector;
        if (way.Length() >= LeastInput && agent.Walk(Vector3.Normalize(way) * Owner.Delta * speedMove.Value, LeastStep))
            TurnTowards(way, speedRotate.Value);
        return Progress.Running;
    }
}
