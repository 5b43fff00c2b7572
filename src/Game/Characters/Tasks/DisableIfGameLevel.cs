/*
 * On entry, schedules the shutdown of a character's logic and animators, except for the hero and
 * on travel levels.
 */
using Keepshore.Engine.Behaviour;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Lets soldiers at home stand still for good, soon after they have arrived.</summary>
public sealed class DisableIfGameLevel(Variable<ICharactersController> charactersController) : CharacterTask
{
    private const float Delay = 2;

    protected override void OnEnter()
    {
        // Read now, so that the delayed callback uses the controller of this moment even if the
        // variable changes meanwhile.
        var (controller, character) = (charactersController.Value, Character);
        if (character.IsMainPlayer || controller.SceneController.IsTravelLevel)
            return;
        character.Services.Tweens.RealDelay(Delay, () =>
        {
            controller.DisableCharacterLogic(character, removeFromLists: false);
            controller.DisableAnimators(character);
        }).TiedTo(character);
    }
}
