using Keepshore.Engine.Sounds;
using Raylib_cs;

namespace Keepshore.Desktop.Sounds;

/// <summary>Plays a clip in a loop without a gap. A long piece can start before its end is composed.</summary>
internal sealed unsafe class LoopStream : IVoice
{
    /// <summary>Number of samples per channel that the device gets at a time. It holds two portions, which last longer than a slow frame.</summary>
    public const int Portion = 16384;

    private readonly AudioStream _stream = Raylib.LoadAudioStream(SoundClip.Rate, 16, 2);
    private readonly short[] _portion = new short[Portion * 2];
    private readonly SoundClip _clip;
    private int _next;

    public LoopStream(SoundClip clip, float volume)
    {
        _clip = clip;
        Volume = volume;
        Feed();
        Raylib.PlayAudioStream(_stream);
    }

    public float Volume { set => Raylib.SetAudioStreamVolume(_stream, value); }

    public bool IsPaused
    {
        set
        {
            if (value)
                Raylib.PauseAudioStream(_stream);
            else
                Raylib.ResumeAudioStream(_stream);
        }
    }

    public void Feed()
    {
        while (Raylib.IsAudioStreamProcessed(_stream))
        {
            // Has to be read before the samples. Otherwise a piece that is finished in between would start again too early.
            bool isWhole = _clip.IsReady;
            var samples = _clip.ReadySamples;
            if (!isWhole && samples.Length - _next <= _portion.Length)
                return;
            for (int done = 0; done < _portion.Length;)
            {
                int count = Math.Min(_portion.Length - done, samples.Length - _next);
                samples.Slice(_next, count).CopyTo(_portion.AsSpan(done));
                done += count;
                _next = (_next + count) % samples.Length;
            }
            fixed (short* portion = _portion)
                Raylib.UpdateAudioStream(_stream, portion, Portion);
        }
    }

    public void Stop() => Raylib.UnloadAudioStream(_stream);
}
