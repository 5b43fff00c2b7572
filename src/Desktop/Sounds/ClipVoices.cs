using Keepshore.Engine.Sounds;
using Raylib_cs;

namespace Keepshore.Desktop.Sounds;

/// <summary>One clip on the sound device. Each voice plays it once at a time, and there are as many as were ever needed at once.</summary>
internal sealed unsafe class ClipVoices : IDisposable
{
    private readonly List<Sound> _voices = [];

    public ClipVoices(SoundClip clip)
    {
        fixed (short* samples = clip.Samples)
        {
            // The device copies the samples in its own format.
            _voices.Add(Raylib.LoadSoundFromWave(new Raylib_cs.Wave
            {
                SampleCount = (uint)clip.Samples.Length / 2,
                SampleRate = SoundClip.Rate,
                SampleSize = 16,
                Channels = 2,
                Data = samples,
            }));
        }
    }

    public Sound Play(float volume)
    {
        var voice = Free();
        Raylib.SetSoundVolume(voice, volume);
        Raylib.PlaySound(voice);
        return voice;
    }

    public void Dispose()
    {
        for (int i = _voices.Count - 1; i > 0; i--)
            Raylib.UnloadSoundAlias(_voices[i]);
        Raylib.UnloadSound(_voices[0]);
    }

    private Sound Free()
    {
        foreach (var voice in _voices)
        {
            if (!Raylib.IsSoundPlaying(voice))
                return voice;
        }
        _voices.Add(Raylib.LoadSoundAlias(_voices[0]));
        return _voices[^1];
    }
}
