using System.Numerics;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;
using Keepshore.Game.Economy;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Chooses what the hero works on: the nearest thing within reach. Who left the game alone goes on with what he has.</summary>
public sealed class SetMiningTarget(
    Variable<IInputProvider?> inputProvider, Variable<ICharactersController> charactersController, Variable<Link<CollectedResource>> resourceObject,
    Variable<float> collectDistance, Variable<float> miningBreakAfterInactivityS) : CharacterTask
{
    protected override Progress OnStep()
    {
        if (inputProvider.Value is { } input && input.InactivityDelayS <= miningBreakAfterInactivityS.Value)
            resourceObject.Value = Character.CanBeAttacked() ? Choose(Object.Transform) : null;
        return Progress.Running;
    }

    /// <summary>A wide blow goes on with what lies before him, until nothing is left there and he turns.</summary>
    private CollectedResource? Choose(Transform place)
    {
        var nearest = Character.GetAttackSetting() is { ShouldUseSplashDamage: true } splash
            ? charactersController.Value.GetNearestMiningResourceByAngleRange(place.Position, place.Forward, splash.SplashRange, splash.SplashAngle)
            : null;
        nearest ??= charactersController.Value.GetNearestMiningResource(place.Position);
        return nearest is not null && Vector3.Distance(place.Position, nearest.Transform.Position) <= collectDistance.Value ? nearest : null;
    }
}
