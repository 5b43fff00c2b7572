using Keepshore.Game.Characters.Hero;

namespace Keepshore.Game.Characters;

/// <summary>Starts characters after they are set up.</summary>
public interface ICharacterFactory
{
    /// <summary>Starts the character's graph, lets it fight and sets its leader.</summary>
    CharacterView Create(CharacterView view, CharacterView? leader, ICharactersController charactersController);
}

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
