namespace Keepshore.Game.Characters;

/// <inheritdoc cref="ICharacterFactory"/>
public sealed class CharacterFactory(IInputProvider inputProvider) : ICharacterFactory
{
    public CharacterView Create(CharacterView view, CharacterView? leader, ICharactersController charactersController)
    {
        view.GraphOwner?.Run();
        view.SetCanBattle(true);
        view.Blackboard.CharactersController.Value = charactersController;
        view.Blackboard.InputProvider.Value = view.IsMainPlayer ? inputProvider : null;
        view.Blackboard.Leader.Value = leader?.Object;
        return view;
    }
}
