using Keepshore.Game.Shell.Sounds;

namespace Keepshore.Game.Shell.Signals;

/// <summary>The effect's clips begin with the first again; nothing is played.</summary>
public readonly record struct SignalPlaySoundFxResetSteps(SoundFxData? SoundFxData);
