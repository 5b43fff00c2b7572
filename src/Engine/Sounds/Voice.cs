namespace Keepshore.Engine.Sounds;

/// <summary>One layer of an instrument: a tone or a noise, how it swells and fades, and what of it is let through.</summary>
public sealed record Voice
{
    /// <summary>None for noise.</summary>
    public Wave? Wave { get; init; } = Wave.Sine;

    /// <summary>Its pitch beside that of the note.</summary>
    public float Ratio { get; init; } = 1;

    public float Volume { get; init; } = 1;

    /// <summary>Seconds until it is at its loudest.</summary>
    public float Attack { get; init; } = .003f;

    /// <summary>Seconds in which it falls to a third on its way to <see cref="Sustain"/>.</summary>
    public float Decay { get; init; } = .2f;

    /// <summary>How loud it stays while the note is held.</summary>
    public float Sustain { get; init; }

    /// <summary>Seconds in which it falls to a third after the note.</summary>
    public float Release { get; init; } = .1f;

    /// <summary>How much higher it starts, in octaves.</summary>
    public float Bend { get; init; }

    /// <summary>Seconds in which a third of the bend is left.</summary>
    public float BendTime { get; init; } = .04f;

    /// <summary>Share by which the pitch trembles, five times a second.</summary>
    public float Vibrato { get; init; }

    public Filter Filter { get; init; }

    /// <summary>The filter's place in Hz when the note starts.</summary>
    public float Cutoff { get; init; } = 2000;

    /// <summary>Where the filter goes as the voice decays.</summary>
    public float CutoffEnd { get; init; } = 2000;

    /// <summary>From 0, wide, to almost 1, whistling.</summary>
    public float Resonance { get; init; } = .3f;
}

/// <summary>Voices that sound together for each note.</summary>
public sealed class Instrument(params Voice[] voices)
{
    public IReadOnlyList<Voice> Voices => voices;
}

/// <summary>What a voice lets through.</summary>
public enum Filter
{
    None,
    Low,
    Band,
    High,
}
