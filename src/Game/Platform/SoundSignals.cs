namespace Keepshore.Game.Platform;

/// <param name="Place">Position in the world; null for full volume.</param>
public readonly record struct SignalPlaySoundFx(SoundFxData? SoundFxData, Vector3? Place = null);

public readonly record struct SignalStopSoundFx(SoundFxData? SoundFxData);

/// <summary>Lets the effect begin with its first clip again when it is played next. Plays nothing itself.</summary>
public readonly record struct SignalPlaySoundFxResetSteps(SoundFxData? SoundFxData);
