namespace Keepshore.Engine.Sounds;

/// <summary>A sound written as code. Its length is known at once; its samples are computed on first use, on any thread.</summary>
/// <param name="length">In seconds.</param>
/// <param name="loudness">Level of the loudest twentieth of a second, up to 1.</param>
/// <param name="isSeamless">Whether it repeats without a gap.</param>
public sealed class SoundClip(string name, float length, float loudness, Action<SoundBuilder> compose, bool isSeamless = false)
{
    /// <summary>Samples per second, in each of the two channels.</summary>
    public const int Rate = 44100;

    private readonly Lock _making = new();
    private volatile SoundBuilder? _builder;
    private volatile short[]? _samples;

    public string Name => name;

    /// <summary>In seconds.</summary>
    public float Length => length;

    public bool IsReady => _samples is not null;

    /// <summary>The samples, left and right alternating. The first call computes them, and other threads wait for it.</summary>
    public short[] Samples
    {
        get
        {
            lock (_making)
            {
                _samples ??= Make();
                _builder = null;
                return _samples;
            }
        }
    }

    /// <summary>The samples that can already be played: the beginning of a long piece is ready before its end.</summary>
    public ReadOnlySpan<short> ReadySamples
        => _samples ?? (_builder is { } builder ? builder.Samples.AsSpan(0, builder.Finished * 2) : default);

    private short[] Make()
    {
        var builder = new SoundBuilder(length, loudness, isSeamless);
        _builder = builder;
        compose(builder);
        return builder.Finish();
    }
}
