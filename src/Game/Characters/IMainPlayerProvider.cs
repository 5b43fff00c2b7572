namespace Keepshore.Game.Characters;

/// <summary>Knows the hero.</summary>
public interface IMainPlayerProvider
{
    /// <summary>None before the level is built. A new skin or a new life makes another hero.</summary>
    CharacterView? PlayerMain { get; }
}
