/*
 * Plays one effect, overlapping with itself if needed. The constructor loads the clip as the first
 * voice, and Play reuses an idle voice or adds an alias that shares the first voice's samples. The
 * list only grows until Dispose, so the first voice has to stay loaded as long as its aliases.
 */
using Keepshore.Engine.Sounds;
using Raylib_cs;

namespace Keepshore.Desktop.Sounds;

/// <summary>An effect on the sound device, with as many voices as have ever played it at the same time.</summary>
internal sealed unsafe class ClipVoices : IDisposable
{
    private readonly List<EffectVoice> _voices = [];

    public ClipVoices(SoundClip clip)
    {
        // Samples of both channels alternate, and the library counts them per channel: 2000 values
        // make a count of 1000.
        fixed (short* samples = clip.Samples)
        {
            // The library copies the samples, and converts them to the format of the device.
            _voices.Add(new EffectVoice(Raylib.LoadSoundFromWave(new Raylib_cs.Wave
            {
                SampleCount = (uint)clip.Samples.Length / 2,
                SampleRate = SoundClip.Rate,
                SampleSize = 16,
                Channels = 2,
                Data = samples,
            })));
        }
    }

    public IVoice Play(float volume)
    {
        // A reused voice still has its last volume, so the new one is set before it starts.
        var voice = FindIdleVoice();
        voice.Volume = volume;
        Raylib.PlaySound(voice.Sound);
        return voice;
    }

    public void Dispose()
    {
        // Aliases go first, since unloading the first voice frees the samples that they share.
        for (int i = _voices.Count - 1; i > 0; i--)
            Raylib.UnloadSoundAlias(_voices[i].Sound);
        Raylib.UnloadSound(_voices[0].Sound);
    }

    private EffectVoice FindIdleVoice()
    {
        foreach (var voice in _voices)
        {
            if (!Raylib.IsSoundPlaying(voice.Sound))
                return voice;
        }
        // If two voices are still playing, a third start gets here and makes a third voice.
        _voices.Add(new EffectVoice(Raylib.LoadSoundAlias(_voices[0].Sound)));
        return _voices[^1];
    }

    private sealed class EffectVoice(Sound sound) : IVoice
    {
        public Sound Sound => sound;

        public float Volume { set => Raylib.SetSoundVolume(sound, value); }

        public bool IsPaused
        {
            set
            {
                if (value)
                    Raylib.PauseSound(sound);
                else
                    Raylib.ResumeSound(sound);
            }
        }

        /// <summary>
        /// Keeps the sound loaded, so that the voice is idle and can be played again.
        /// </summary>
        public void Stop() => Raylib.StopSound(sound);
    }
}
