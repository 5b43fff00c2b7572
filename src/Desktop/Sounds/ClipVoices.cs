using Keepshore.Engine.Sounds;
using Raylib_cs;

namespace Keepshore.Desktop.Sounds;

/// <summary>One clip on the sound device, with as many voices as have ever played it at the same time.</summary>
internal sealed unsafe class ClipVoices : IDisposable
{
    private readonly List<Sound> _voices = [];

    public ClipVoices(SoundClip clip)
    {
        fixed (short* samples = clip.Samples)
        {
            // The library copies the samples, and converts them to the format of the device.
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
        var voice = FindIdleVoice();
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

    private Sound FindIdleVoice()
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
