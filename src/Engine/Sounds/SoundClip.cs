namespace Keepshore.Engine.Sounds;

/// <summary>A sound written as code. Its length is known at once, its samples are made when first asked for, on any thread.</summary>
public sealed class SoundClip(string name, float length, float loudness, Action<SoundBuilder> compose, bool isSeamless = false)
{
    /// <summary>Samples a second in each of two channels.</summary>
    public const int Rate = 44100;

    private readonly Lazy<short[]> _samples = new(() =>
    {
        var builder = new SoundBuilder(length, isSeamless);
        compose(builder);
        return builder.Build(loudness);
    });

    public string Name => name;

    /// <summary>In seconds.</summary>
    public float Length => length;

    public bool IsReady => _samples.IsValueCreated;

    /// <summary>Left and right in turn.</summary>
    public short[] Samples => _samples.Value;
}
