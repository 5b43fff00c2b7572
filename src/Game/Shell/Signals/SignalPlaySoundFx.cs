/*
 * Asks for a sound effect; null is allowed, as in ISoundController.PlaySoundFx.
 */
using Keepshore.Game.Shell.Sounds;

namespace Keepshore.Game.Shell.Signals;

public readonly record struct SignalPlaySoundFx(SoundFxData? SoundFxData);
