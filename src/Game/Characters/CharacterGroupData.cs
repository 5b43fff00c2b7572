namespace Keepshore.Game.Characters;

/// <summary>Kinds of characters that gear strengthens together.</summary>
public sealed record CharacterGroupData(string Id);
