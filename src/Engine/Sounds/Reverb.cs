namespace Keepshore.Engine.Sounds;

/// <summary>The echoes of a room in one channel: parallel delays, whose echoes repeat duller and softer each time, blurred into one sound.</summary>
internal sealed class Reverb
{
    private static readonly int[] CombLengths = [1557, 1617, 1491, 1422], DiffuserLengths = [556, 225];

    private readonly float _share;
    private readonly float _size;
    private readonly Delay[] _combs;
    private readonly float[] _damped;
    private readonly Delay[] _diffusers;

    /// <param name="share">Loudness of the echoes relative to the sound itself.</param>
    /// <param name="size">Share of an echo that is repeated, from 0 to almost 1.</param>
    /// <param name="spread">Number of samples added to each delay, so that the two channels differ.</param>
    public Reverb(float share, float size, int spread)
    {
        (_share, _size) = (share, size);
        _combs = [.. CombLengths.Select(length => new Delay(length + spread))];
        _damped = new float[_combs.Length];
        _diffusers = [.. DiffuserLengths.Select(length => new Delay(length + spread))];
    }

    /// <summary>Adds the echoes to the samples. Continues where the last call ended.</summary>
    public void AddTo(Span<float> samples)
    {
        foreach (ref float sample in samples)
            sample += Next(sample) * _share;
    }

    /// <summary>Feeds the samples in without changing them, so that a loop starts with the echoes of its own end.</summary>
    public void Feed(ReadOnlySpan<float> samples)
    {
        foreach (float sample in samples)
            Next(sample);
    }

    private float Next(float sample)
    {
        float wet = 0;
        for (int i = 0; i < _combs.Length; i++)
        {
            float echo = _combs[i].Value;
            _damped[i] += (echo - _damped[i]) * .7f;
            _combs[i].Put(sample + _damped[i] * _size);
            wet += echo / _combs.Length;
        }
        foreach (var diffuser in _diffusers)
        {
            float echo = diffuser.Value, through = echo - wet * .5f;
            diffuser.Put(wet + echo * .5f);
            wet = through;
        }
        return wet;
    }

    /// <summary>Delays each value by a fixed number of samples.</summary>
    private sealed class Delay(int length)
    {
        private readonly float[] _values = new float[length];
        private int _at;

        public float Value => _values[_at];

        public void Put(float value)
        {
            _values[_at] = value;
            _at = _at + 1 == _values.Length ? 0 : _at + 1;
        }
    }
}
