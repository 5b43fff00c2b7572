/*
 * Turns the character on each step towards the resource that the variable holds, and never
 * finishes by itself.
 */
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;
using Keepshore.Game.Economy;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Faces what the character works on.</summary>
public sealed class RotationToResourceObject(Variable<Link<CollectedResource>> resourceObject, Variable<float> speedRotate) : CharacterTask
{
    protected override Progress OnStep()
    {
        // The height difference is dropped, so only the horizontal direction counts.
        if (resourceObject.Present is { } resource)
            TurnTowards((resource.Transform.Position - Object.Transform.Position) with { Y = 0 }, speedRotate.Value);
        return Progress.Running;
    }
}
