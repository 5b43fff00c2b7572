namespace Keepshore.Game.Services.Scenes;

/// <summary>The saved buildings and the characters exist, and the ground is known.</summary>
/// <param name="LevelIndex">Index of the island to capture next, even at home.</param>
public readonly record struct SignalLevelStart(int LevelIndex);

/// <summary>The camera is at the hero, and the player can act.</summary>
public sealed record SignalLevelPrepareComplete;

/// <summary>The hero has captured an island, and the window with the reward opens.</summary>
public readonly record struct SignalLevelComplete;

/// <summary>Stops or resumes the systems and the game time. Nothing in the game fires it yet.</summary>
public readonly record struct SignalGamePause(bool Pause);
