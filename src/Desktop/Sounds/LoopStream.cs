using Keepshore.Engine.Sounds;
using Raylib_cs;

namespace Keepshore.Desktop.Sounds;

/// <summary>Plays a clip round and round without a gap.</summary>
internal sealed unsafe class LoopStream : IDisposable
{
    /// <summary>Samples handed over at a time; two portions outlast a long frame.</summary>
    public const int Portion = 16384;

    private readonly AudioStream _stream = Raylib.LoadAudioStream(SoundClip.Rate, 16, 2);
    private readonly short[] _portion = new short[Portion * 2];
    private readonly short[] _samples;
    private int _at;

    public LoopStream(SoundClip clip, float volume)
    {
        _samples = clip.Samples;
        Volume = volume;
        Feed();
        Raylib.PlayAudioStream(_stream);
    }

    public float Volume { set => Raylib.SetAudioStreamVolume(_stream, value); }

    public bool IsHeld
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
            for (int done = 0; done < _portion.Length;)
            {
                int count = Math.Min(_portion.Length - done, _samples.Length - _at);
                _samples.AsSpan(_at, count).CopyTo(_portion.AsSpan(done));
                done += count;
                _at = (_at + count) % _samples.Length;
            }
            fixed (short* portion = _portion)
                Raylib.UpdateAudioStream(_stream, portion, Portion);
        }
    }

    public void Dispose() => Raylib.UnloadAudioStream(_stream);
}
