namespace Keepshore.Engine.Sounds;

/// <summary>One layer of an instrument: a tone or noise, its volume over time, and its filter.</summary>
public sealed record Voice
{
    /// <summary>Null for noise.</summary>
    public Wave? Wave { get; init; } = Wave.Sine;

    /// <summary>Its frequency relative to the note's.</summary>
    public float Ratio { get; init; } = 1;

    public float Volume { get; init; } = 1;

    /// <summary>Seconds until it reaches its full volume.</summary>
    public float Attack { get; init; } = .003f;

    /// <summary>Seconds in which its distance to <see cref="Sustain"/> falls to about a third.</summary>
    public float Decay { get; init; } = .2f;

    /// <summary>Share of the volume that remains while the note is held.</summary>
    public float Sustain { get; init; }

    /// <summary>Seconds in which a sustained voice falls to about a third after the note.</summary>
    public float Release { get; init; } = .1f;

    /// <summary>How much higher its pitch starts, in octaves.</summary>
    public float Bend { get; init; }

    /// <summary>Seconds until about a third of the bend is left.</summary>
    public float BendTime { get; init; } = .04f;

    /// <summary>Share by which the pitch varies, five times per second.</summary>
    public float Vibrato { get; init; }

    public Filter Filter { get; init; }

    /// <summary>Frequency of the filter at the start of the note, in Hz.</summary>
    public float Cutoff { get; init; } = 2000;

    /// <summary>Frequency that the filter approaches while the voice decays, in Hz.</summary>
    public float CutoffEnd { get; init; } = 2000;

    /// <summary>From 0 (broad) to almost 1 (whistling).</summary>
    public float Resonance { get; init; } = .3f;
}

/// <summary>Voices that sound together for each note.</summary>
public sealed class Instrument(params Voice[] voices)
{
    public IReadOnlyList<Voice> Voices => voices;
}

/// <summary>Which frequencies of a voice are kept: all of them, the low ones, or a band.</summary>
public enum Filter
{
    None,
    Low,
    Band,
}
