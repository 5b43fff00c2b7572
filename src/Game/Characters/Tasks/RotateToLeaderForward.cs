/*
 * Turns the character on each step towards the main player's current forward direction, and keeps
 * running even while there is no main player.
 */
using Keepshore.Engine.Behaviour;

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
