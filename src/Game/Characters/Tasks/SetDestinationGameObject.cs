/*
 * Sends the character on each step to where an object is now, and never finishes by itself.
 */
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Follows something that may move.</summary>
public sealed class SetDestinationGameObject(Variable<Link<SceneObject>> transformTarget, Variable<float> speed) : WithoutColliderTask
{
    protected override Progress OnStep()
    {
        // Without a target, the destination set before is left alone.
        if (transformTarget.Present is not { } target)
            return Progress.Running;
        var place = target.Transform.Position;
        Character.Agent?.Speed = speed.Value;
        // Falls back on the exact position if no walkable ground is found within the radius.
        Character.SetDestination(Character.Services.Navigation.Nearest(place, CharactersHelper.SampleRadius, GroundAreas.Walkable) ?? place);
        return Progress.Running;
    }
}
