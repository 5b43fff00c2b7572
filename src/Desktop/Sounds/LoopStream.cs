using Keepshore.Engine.Sounds;
using Raylib_cs;

namespace Keepshore.Desktop.Sounds;

/// <summary>Plays a clip in a loop without a gap. A long piece can start before its end is composed.</summary>
internal sealed unsafe class LoopStream : IDisposable
{
    /// <summary>Number of samples passed to the device at a time. Two portions last longer than a slow frame.</summary>
    public const int Portion = 16384;

    private readonly AudioStream _stream = Raylib.LoadAudioStream(SoundClip.Rate, 16, 2);
    private readonly short[] _portion = new short[Portion * 2];
    private readonly SoundClip _clip;
    private int _at;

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
            bool isWhole = _clip.IsReady;
            var samples = _clip.ReadySamples;
            if (!isWhole && samples.Length - _at <= _portion.Length)
                return;
            for (int done = 0; done < _portion.Length;)
            {
                int count = Math.Min(_portion.Length - done, samples.Length - _at);
                samples.Slice(_at, count).CopyTo(_portion.AsSpan(done));
                done += count;
                _at = (_at + count) % samples.Length;
            }
            fixed (short* portion = _portion)
                Raylib.UpdateAudioStream(_stream, portion, Portion);
        }
    }

    public void Dispose() => Raylib.UnloadAudioStream(_stream);
}
