namespace Keepshore.Game.Characters;

/// <param name="DifferenceXp">What was gained since the level began.</param>
/// <param name="NextLevelXpBound">What the whole level asks for.</param>
public readonly record struct OnXpUpdateData(int DifferenceXp, int NextLevelXpBound);
