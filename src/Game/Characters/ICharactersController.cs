namespace Keepshore.Game.Characters;

/// <summary>Knows the characters of the level.</summary>
public interface ICharactersController
{
    /// <summary>The hero, or none while there is no hero.</summary>
    CharacterView? PlayerMain { get; }

    /// <summary>Lets everybody placed in the level begin.</summary>
    void CreateCharacters();

    /// <summary>The ground has changed: puts the hero back on it.</summary>
    void ReapplyMainPlayerNavmeshPosition();
}
