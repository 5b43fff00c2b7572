using Keepshore.Engine.Behaviour;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Characters.Targets;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Turns the character to look the same way as the hero.</summary>
public sealed class RotateToLeaderForward(Variable<ICharactersController> characterController, Variable<float> speedRotate) : CharacterTask
{
    protected override Progress OnStep()
    {
        if (characterController.Value.PlayerMain is { } hero)
            TurnTowards(hero.Transform.Forward, speedRotate.Value);
        return Progress.Running;
    }
}

/// <summary>Turns the character towards a direction; the smaller the angle that is left, the slower.</summary>
/// <param name="point">The direction, not a place.</param>
public sealed class RotationToPoint(Variable<Vector3> point, Variable<float> speedRotate, float angleDifference = 5) : TurnOnTheSpotTask(point, angleDifference)
{
    protected override Progress Turn(Vector3 direction)
    {
        TurnTowards(direction, speedRotate.Value);
        return Progress.Running;
    }
}

/// <summary>Turns the character to the resource that it works on.</summary>
public sealed class RotationToResourceObject(Variable<Link<CollectedResource>> resourceObject, Variable<float> speedRotate) : CharacterTask
{
    protected override Progress OnStep()
    {
        if (resourceObject.Present is { } resource)
            TurnTo(resource.Transform.Position, speedRotate.Value);
        return Progress.Running;
    }
}

/// <summary>Turns the character to its target unless the player steers. No turn is needed for a resource that a wide blow already reaches.</summary>
public sealed class RotationToTarget(
    Variable<IInputProvider?> inputProvider, Variable<float> speedRotate, Variable<Link<CharacterView>> target,
    Variable<Link<CollectedResource>> resourceObject, Variable<Link<OcBuildingTarget>> targetBuilding) : CharacterTask
{
    protected override Progress OnStep()
    {
        if (inputProvider.Value is { } input && input.InputVector != Vector3.Zero || resourceObject.Present is { } resource && IsInWideBlow(resource))
            return Progress.Running;
        if ((targetBuilding.Present ?? (ISceneItem?)target.Present ?? resourceObject.Present) is { } goal)
            TurnTo(goal.Object.Transform.Position, speedRotate.Value);
        return Progress.Running;
    }

    private bool IsInWideBlow(CollectedResource resource)
    {
        var direction = resource.Transform.Position - Object.Transform.Position;
        return Character.GetAttackSetting() is { ShouldUseSplashDamage: true } blow && direction.Length() <= blow.SplashRange
            && direction.IsInCone(Object.Transform.Forward, blow.SplashAngle);
    }
}

/// <summary>Turns the character to the object that a variable refers to.</summary>
public sealed class BotRotationToVariableTarget(Variable<float> speedRotate, Variable<Link<SceneObject>> lookedAt) : CharacterTask
{
    protected override Progress OnStep()
    {
        if (lookedAt.Present is { } target)
            TurnTo(target.Transform.Position, speedRotate.Value);
        return Progress.Running;
    }
}

/// <summary>Turns the character at a constant speed, either until it is done or for one step.</summary>
public sealed class RotationToVector(Variable<Vector3> vector, Variable<float> speedRotate, float angleDifference = 5, bool waitActionFinish = false)
    : TurnOnTheSpotTask(vector, angleDifference)
{
    protected override Progress Turn(Vector3 direction)
    {
        var place = Object.Transform;
        float left = float.DegreesToRadians(direction.AngleTo(place.Forward));
        place.Rotation = Quaternion.Slerp(place.Rotation, Transform.RotationTowards(direction),
            left > 0 ? MathF.Min(1, Owner.Delta * speedRotate.Value / left) : 1);
        return waitActionFinish ? Progress.Running : Progress.Done;
    }
}

/// <summary>
/// Base of the tasks that turn a character on the spot. They are done once it faces the direction closely enough. They never turn the hero: for him they
/// are done at once.
/// </summary>
public abstract class TurnOnTheSpotTask(Variable<Vector3> direction, float angleDifference) : CharacterTask
{
    protected sealed override Progress OnStep()
    {
        if (Character.IsMainPlayer || FlatAngle(direction.Value, Object.Transform.Forward) <= angleDifference)
            return Progress.Done;
        return Turn(direction.Value);
    }

    protected abstract Progress Turn(Vector3 direction);

    private static float FlatAngle(Vector3 a, Vector3 b) => (a with { Y = 0 }).AngleTo(b with { Y = 0 });
}
