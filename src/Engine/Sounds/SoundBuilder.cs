using System.Globalization;

namespace Keepshore.Engine.Sounds;

/// <summary>Mixes notes into samples. In a seamless sound, a note that rings past the end continues at the start.</summary>
public sealed class SoundBuilder
{
    private const float Silence = .001f;

    /// <summary>Number of samples between two updates of pitch and filter.</summary>
    private const int Stride = 32;

    /// <summary>Number of samples by which the delays of the right channel's echoes are longer.</summary>
    private const int Spread = 23;

    private readonly bool _isSeamless;
    private readonly float _loudness;
    private readonly float[] _left;
    private readonly float[] _right;
    private (Reverb Left, Reverb Right)? _room;
    private float? _gain;
    private int _finished;
    private uint _noise = 0x9E3779B9;

    /// <param name="length">In seconds.</param>
    /// <param name="loudness">Level of the loudest twentieth of a second, up to 1. Of a long piece, only the part that is finished first is measured.</param>
    internal SoundBuilder(float length, float loudness, bool isSeamless)
    {
        (_loudness, _isSeamless) = (loudness, isSeamless);
        _left = new float[(int)MathF.Round(length * SoundClip.Rate)];
        _right = new float[_left.Length];
        Samples = new short[_left.Length * 2];
    }

    /// <summary>Left and right alternating.</summary>
    internal short[] Samples { get; }

    /// <summary>Number of samples from the start, in each channel, that are final. Another thread may already read them.</summary>
    internal int Finished => Volatile.Read(ref _finished);

    /// <param name="at">Seconds from the start.</param>
    /// <param name="length">Seconds for which it is held.</param>
    /// <param name="pan">From −1 (left) to 1 (right).</param>
    public SoundBuilder Note(Instrument instrument, float frequency, float at = 0, float length = 0, float volume = 1, float pan = 0)
    {
        foreach (var voice in instrument.Voices)
            Add(voice, frequency * voice.Ratio, (int)(at * SoundClip.Rate), length, volume * voice.Volume, pan);
        return this;
    }

    /// <summary>
    /// Plays notes one after the other: in "C4 E4/2 - C4+E4+G4/.5" there are a note of one beat, one of two, a rest and a chord of half a beat.
    /// </summary>
    /// <param name="beat">Seconds for each beat.</param>
    /// <param name="held">Share of its duration for which a note is held.</param>
    public SoundBuilder Tune(Instrument instrument, string notes, float beat, float at = 0, float volume = 1, float pan = 0, float held = .9f)
    {
        foreach (string word in notes.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            int slash = word.IndexOf('/');
            float length = beat * (slash < 0 ? 1 : float.Parse(word.AsSpan(slash + 1), CultureInfo.InvariantCulture));
            string chord = slash < 0 ? word : word[..slash];
            if (chord != "-")
            {
                foreach (string note in chord.Split('+'))
                    Note(instrument, Pitch.Of(note), at, length * held, volume, pan);
            }
            at += length;
        }
        return this;
    }

    /// <summary>Plays one pitch in a rhythm of sixteenths: "x" is a loud stroke, "o" a soft one, anything else a rest.</summary>
    public SoundBuilder Beat(Instrument instrument, string rhythm, float beat, float frequency, float at = 0, float volume = 1, float pan = 0)
    {
        for (int i = 0; i < rhythm.Length; i++)
        {
            if (rhythm[i] is 'x' or 'o')
                Note(instrument, frequency, at + i * beat / 4, 0, rhythm[i] == 'x' ? volume : volume * .45f, pan);
        }
        return this;
    }

    /// <summary>Adds the echoes of a room to everything so far.</summary>
    /// <param name="share">Loudness of the echoes relative to the sound itself.</param>
    /// <param name="size">Share of an echo that is repeated, from 0 to almost 1. In a larger room, the sound rings longer.</param>
    public SoundBuilder Room(float share, float size = .8f)
    {
        Ring(_left, 0);
        Ring(_right, Spread);
        return this;

        void Ring(float[] channel, int spread)
        {
            var room = new Reverb(share, size, spread);
            if (_isSeamless)
                room.Feed(channel);
            room.AddTo(channel);
        }
    }

    /// <summary>
    /// Finishes a long piece up to this second, with the echoes of its room, so that it can play while the rest is composed.
    /// Later notes must not start before this second. The first call sets the room for the whole piece.
    /// </summary>
    /// <param name="roomShare">The share in <see cref="Room"/>.</param>
    /// <param name="roomSize">The size in <see cref="Room"/>.</param>
    public SoundBuilder FinishUntil(float second, float roomShare, float roomSize = .8f)
    {
        int end = Math.Min((int)(second * SoundClip.Rate), _left.Length);
        var (left, right) = _room ??= (new Reverb(roomShare, roomSize, 0), new Reverb(roomShare, roomSize, Spread));
        left.AddTo(_left.AsSpan(_finished..end));
        right.AddTo(_right.AsSpan(_finished..end));
        Write(end);
        return this;
    }

    internal short[] Finish()
    {
        Write(_left.Length);
        return Samples;
    }

    private void Write(int end)
    {
        float gain = _gain ??= _loudness / MathF.Max(Loudest(end), Silence);
        // A sound that stops abruptly would click.
        int fade = _isSeamless ? 0 : Math.Min(_left.Length / 3, SoundClip.Rate / 4);
        for (int i = _finished; i < end; i++)
        {
            float level = gain * Math.Min(1, (_left.Length - i) / (fade + 1f));
            Samples[i * 2] = Limit(_left[i] * level);
            Samples[i * 2 + 1] = Limit(_right[i] * level);
        }
        Volatile.Write(ref _finished, end);
    }

    /// <summary>Compresses the peaks, so that they don't clip.</summary>
    private static short Limit(float sample)
    {
        const float Knee = .6f;
        float size = MathF.Abs(sample);
        if (size > Knee)
            size = Knee + (1 - Knee) * MathF.Tanh((size - Knee) / (1 - Knee));
        return (short)(MathF.CopySign(size, sample) * 32000);
    }

    private float Loudest(int end)
    {
        const int Window = SoundClip.Rate / 20;
        double loudest = 0;
        for (int from = 0; from < end; from += Window)
        {
            int to = Math.Min(from + Window, end);
            double sum = 0;
            for (int i = from; i < to; i++)
                sum += _left[i] * _left[i] + _right[i] * _right[i];
            loudest = Math.Max(loudest, sum / (2 * Window));
        }
        return (float)Math.Sqrt(loudest);
    }

    private void Add(Voice voice, float frequency, int start, float length, float volume, float pan)
    {
        float toLeft = volume * MathF.Sqrt((1 - pan) / 2), toRight = volume * MathF.Sqrt((1 + pan) / 2);
        float decayFactor = FactorPerSample(voice.Decay), releaseFactor = FactorPerSample(voice.Release),
            attackStep = 1 / MathF.Max(1, voice.Attack * SoundClip.Rate);
        // A voice without sustain fades by itself and rings on after the note; only a sustained one is released.
        int held = voice.Sustain > 0 ? (int)(length * SoundClip.Rate) : int.MaxValue;
        float decayed = 1, released = 1, attacked = 0, phase = 0, low = 0, band = 0, damping = 2 - 2 * voice.Resonance;
        for (int done = 0; ; done += Stride)
        {
            int from = start + done;
            if (_isSeamless)
                from %= _left.Length;
            int to = Math.Min(from + Stride, _left.Length);
            float level = voice.Sustain + (1 - voice.Sustain) * decayed;
            if (from >= to || level * released * volume < Silence)
                return;
            float time = (float)done / SoundClip.Rate;
            float vibrato = voice.Vibrato * MathF.Sin(time * 5 * MathF.Tau) * Math.Min(1, time * 3);
            float phaseStep = frequency * MathF.Pow(2, voice.Bend * MathF.Exp(-time / voice.BendTime)) * (1 + vibrato) / SoundClip.Rate;
            float cutoff = voice.CutoffEnd + (voice.Cutoff - voice.CutoffEnd) * decayed;
            float filterFactor = 2 * MathF.Sin(MathF.PI * Math.Min(cutoff / SoundClip.Rate, .16f));
            float releaseNow = done >= held ? releaseFactor : 1;
            for (int i = from; i < to; i++)
            {
                float sample = voice.Wave is { } wave ? wave.At(phase) : Noise();
                phase += phaseStep;
                phase -= (int)phase;
                if (voice.Filter != Filter.None)
                {
                    low += filterFactor * band;
                    band += filterFactor * (sample - low - damping * band);
                    sample = voice.Filter == Filter.Low ? low : band;
                }
                attacked = Math.Min(1, attacked + attackStep);
                decayed *= decayFactor;
                released *= releaseNow;
                sample *= (voice.Sustain + (1 - voice.Sustain) * decayed) * released * attacked;
                _left[i] += sample * toLeft;
                _right[i] += sample * toRight;
            }
            // The last stride before the seam may be shorter.
            done -= Stride - (to - from);
        }
    }

    private float Noise()
    {
        _noise ^= _noise << 13;
        _noise ^= _noise >> 17;
        _noise ^= _noise << 5;
        return (int)_noise / (float)int.MaxValue;
    }

    /// <summary>Returns the factor that makes a level fall to about a third in this time when it is applied to each sample.</summary>
    private static float FactorPerSample(float seconds) => MathF.Exp(-1 / MathF.Max(1, seconds * SoundClip.Rate));
}
