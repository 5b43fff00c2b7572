using System.Numerics;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Targets;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Economy.Harvest;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Looks where the hero looks.</summary>
public sealed class RotateToLeaderForward(Variable<ICharactersController> characterController, Variable<float> speedRotate) : CharacterTask
{
    protected override Progress OnStep()
    {
        if (characterController.Value.PlayerMain is { } hero)
            TurnTowards(hero.Transform.Forward, speedRotate.Value);
        return Progress.Running;
    }
}

/// <summary>Turns a character, the slower the nearer it comes.</summary>
public sealed class RotationToPoint(Variable<Vector3> point, Variable<float> speedRotate, float angleDifference = 5) : TurnOnTheSpotTask(point, angleDifference)
{
    protected override Progress Turn(Vector3 way)
    {
        TurnTowards(way, speedRotate.Value);
        return Progress.Running;
    }
}

/// <summary>Faces what the character works on.</summary>
public sealed class RotationToResourceObject(Variable<Link<CollectedResource>> resourceObject, Variable<float> speedRotate) : CharacterTask
{
    protected override Progress OnStep()
    {
        if (resourceObject.Present is { } resource)
            TurnTo(resource.Transform.Position, speedRotate.Value);
        return Progress.Running;
    }
}

/// <summary>Faces what the character strikes, as long as the player does not steer. A wide blow reaches the resources before it without a turn.</summary>
public sealed class RotationToTarget(
    Variable<IInputProvider?> inputProvider, Variable<float> speedRotate, Variable<Link<CharacterView>> target, Variable<Link<CollectedResource>> resourceObject,
    Variable<Link<OcBuildingTarget>> targetBuilding) : CharacterTask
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
        var way = resource.Transform.Position - Object.Transform.Position;
        return Character.GetAttackSetting() is { ShouldUseSplashDamage: true } blow && way.Length() <= blow.SplashRange && CharactersHelper.IsInCone(Object.Transform.Forward, way, blow.SplashAngle);
    }
}

/// <summary>Looks at whatever a variable names.</summary>
public sealed class BotRotationToVariableTarget(Variable<float> speedRotate, Variable<Link<SceneObject>> botVariableTarget) : CharacterTask
{
    protected override Progress OnStep()
    {
        if (botVariableTarget.Present is { } target)
            TurnTo(target.Transform.Position, speedRotate.Value);
        return Progress.Running;
    }
}

/// <summary>Turns a character evenly, to the end or by one step.</summary>
public sealed class RotationToVector(Variable<Vector3> vector, Variable<float> speedRotate, float angleDifference = 5, bool waitActionFinish = false)
    : TurnOnTheSpotTask(vector, angleDifference)
{
    protected override Progress Turn(Vector3 way)
    {
        var place = Object.Transform;
        float left = float.DegreesToRadians(CharactersHelper.Angle(way, place.Forward));
        place.Rotation = Quaternion.Slerp(place.Rotation, Transform.Look(way), left > 0 ? MathF.Min(1, Owner.Delta * speedRotate.Value / left) : 1);
        return waitActionFinish ? Progress.Running : Progress.Done;
    }
}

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
