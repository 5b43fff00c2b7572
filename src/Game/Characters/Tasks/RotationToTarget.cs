/*
 * Turns the character on each step towards one of three possible goals, and keeps running with or
 * without one.
 */
using System.Numerics;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle;
using Keepshore.Game.Economy;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Faces what the character strikes, as long as the player does not steer.</summary>
public sealed class RotationToTarget(
    Variable<IInputProvider?> inputProvider, Variable<float> speedRotate, Variable<Link<CharacterView>> target, Variable<Link<CollectedResource>> resourceObject,
    Variable<Link<OcBuildingTarget>> targetBuilding) : CharacterTask
{
    protected override Progress OnStep()
    {
        // Steering only suspends the turn; without an input provider the turn goes on.
        if (inputProvider.Value is { } input && input.InputVector != Vector3.Zero)
            return Progress.Running;
        // A building comes before a character, and a character before a resource.
        if ((targetBuilding.Present ?? (ISceneItem?)target.Present ?? resourceObject.Present) is { } goal)
            TurnTowards((goal.Object.Transform.Position - Object.Transform.Position) with { Y = 0 }, speedRotate.Value);
        return Progress.Running;
    }
}
