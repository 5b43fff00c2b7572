namespace Keepshore.Game.Characters;

/// <summary>Knows the characters of the level.</summary>
public interface ICharactersController
{
    /// <summary>The hero, or none while there is no hero.</summary>
    CharacterView? PlayerMain { get; }
}
