namespace Keepshore.Game.Characters;

/// <summary>Lets characters act.</summary>
public interface ICharacterFactory
{
    /// <summary>Starts the graph of a character that was set up, and tells it whom it follows.</summary>
    CharacterView Create(CharacterView view, CharacterView? leader, ICharactersController charactersController);
}
