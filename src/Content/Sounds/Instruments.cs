using Keepshore.Engine.Sounds;

namespace Keepshore.Content.Sounds;

/// <summary>The instruments of music and effects. All have soft high frequencies, so that hundreds of small sounds an hour stay pleasant.</summary>
internal static class Instruments
{
    /// <summary>A thumb piano: round, with a short wooden knock.</summary>
    public static readonly Instrument Kalimba = new(
        new Voice { Attack = .002f, Decay = .32f },
        new Voice { Ratio = 2, Volume = .16f, Decay = .16f },
        new Voice { Ratio = 5.4f, Volume = .1f, Decay = .03f });

    public static readonly Instrument Harp = new(
        new Voice { Wave = Wave.Soft, Attack = .004f, Decay = .38f, Filter = Filter.Low, Cutoff = 3200, CutoffEnd = 500 });

    public static readonly Instrument Bell = new(
        new Voice { Attack = .002f, Decay = .28f },
        new Voice { Ratio = 2.76f, Volume = .22f, Decay = .12f },
        new Voice { Ratio = 4, Volume = .12f, Decay = .2f });

    public static readonly Instrument Flute = new(
        new Voice
        {
            Wave = Wave.Soft, Attack = .07f, Decay = .5f, Sustain = .75f, Release = .09f, Vibrato = .005f, Filter = Filter.Low, Cutoff = 2600, CutoffEnd = 1700,
        },
        new Voice
        {
            Wave = null, Volume = .05f, Attack = .04f, Decay = .05f, Sustain = .25f, Release = .05f, Filter = Filter.Band, Cutoff = 2400, CutoffEnd = 2000,
        });

    public static readonly Instrument Pad = new(
        new Voice
        {
            Wave = Wave.Soft, Ratio = .9985f, Attack = .5f, Decay = 1, Sustain = .8f, Release = .45f, Filter = Filter.Low, Cutoff = 900, CutoffEnd = 700,
        },
        new Voice
        {
            Wave = Wave.Soft, Ratio = 1.0015f, Attack = .6f, Decay = 1, Sustain = .8f, Release = .45f, Filter = Filter.Low, Cutoff = 900, CutoffEnd = 700,
        });

    public static readonly Instrument Bass = new(
        new Voice { Wave = Wave.Soft, Attack = .008f, Decay = .45f, Sustain = .25f, Release = .07f, Filter = Filter.Low, Cutoff = 900, CutoffEnd = 260 });

    /// <summary>Short bow strokes on low strings.</summary>
    public static readonly Instrument Cellos = new(
        new Voice
        {
            Wave = Wave.Strings, Ratio = .998f, Attack = .012f, Decay = .12f, Sustain = .3f, Release = .05f, Filter = Filter.Low, Cutoff = 2400,
            CutoffEnd = 700,
        },
        new Voice
        {
            Wave = Wave.Strings, Ratio = 1.003f, Attack = .02f, Decay = .12f, Sustain = .3f, Release = .05f, Filter = Filter.Low, Cutoff = 2000,
            CutoffEnd = 600,
        });

    public static readonly Instrument Horn = new(
        new Voice
        {
            Wave = Wave.Strings, Attack = .045f, Decay = .35f, Sustain = .7f, Release = .1f, Vibrato = .004f, Filter = Filter.Low, Cutoff = 900,
            CutoffEnd = 1500,
        },
        new Voice { Wave = Wave.Soft, Ratio = 1.002f, Volume = .6f, Attack = .05f, Decay = .4f, Sustain = .7f, Release = .1f });

    public static readonly Instrument Drum = new(
        new Voice { Attack = .002f, Decay = .13f, Bend = 1.3f, BendTime = .025f },
        new Voice { Wave = null, Volume = .25f, Decay = .02f, Filter = Filter.Low, Cutoff = 1600, CutoffEnd = 400 });

    /// <summary>A large skin, struck with a soft mallet.</summary>
    public static readonly Instrument BigDrum = new(
        new Voice { Attack = .003f, Decay = .24f, Bend = .9f, BendTime = .04f },
        new Voice { Ratio = 1.6f, Volume = .4f, Decay = .1f, Bend = .6f },
        new Voice { Wave = null, Volume = .5f, Decay = .045f, Filter = Filter.Low, Cutoff = 1300, CutoffEnd = 300 });

    /// <summary>A harp that sounds an octave below the written notes.</summary>
    public static readonly Instrument LowHarp = new([.. Harp.Voices.Select(static voice => voice with
    {
        Ratio = voice.Ratio / 2, Decay = voice.Decay * 1.4f,
    })]);

    public static readonly Instrument Shaker = new(
        new Voice { Wave = null, Attack = .012f, Decay = .022f, Filter = Filter.Band, Cutoff = 5200, CutoffEnd = 5200, Resonance = .45f });

    /// <summary>Returns the sound of a blade in the air: a band of noise that falls to the given pitch, in Hz.</summary>
    public static Instrument Blade(float pitch) => new(
        new Voice { Wave = null, Attack = .035f, Decay = .045f, Filter = Filter.Band, Cutoff = pitch * 5, CutoffEnd = pitch, Resonance = .55f });

    public static readonly Instrument Snare = new(
        new Voice { Volume = .5f, Decay = .04f, Bend = .7f },
        new Voice { Wave = null, Volume = .7f, Decay = .055f, Filter = Filter.Band, Cutoff = 3200, CutoffEnd = 1800 });

    /// <summary>A knock on wood.</summary>
    public static readonly Instrument Wood = new(
        new Voice { Attack = .001f, Decay = .028f, Bend = .25f, BendTime = .006f },
        new Voice { Ratio = 2.4f, Volume = .3f, Attack = .001f, Decay = .012f },
        new Voice { Wave = null, Volume = .3f, Attack = .001f, Decay = .006f, Filter = Filter.Band, Cutoff = 2600, CutoffEnd = 1500 });

    /// <summary>A chip of stone: dry, with a short ring.</summary>
    public static readonly Instrument Stone = new(
        new Voice { Attack = .001f, Decay = .035f },
        new Voice { Ratio = 1.72f, Volume = .6f, Attack = .001f, Decay = .025f },
        new Voice { Ratio = 3.1f, Volume = .35f, Attack = .001f, Decay = .015f },
        new Voice { Wave = null, Volume = .8f, Attack = .001f, Decay = .016f, Filter = Filter.Band, Cutoff = 4200, CutoffEnd = 1600 });

    /// <summary>A bubble: a short tone that jumps up.</summary>
    public static readonly Instrument Bubble = new(
        new Voice { Attack = .004f, Decay = .05f, Bend = -1.1f, BendTime = .03f });

    /// <summary>A rush of air that rises and fades.</summary>
    public static readonly Instrument Wind = new(
        new Voice { Wave = null, Attack = .18f, Decay = .16f, Filter = Filter.Band, Cutoff = 2600, CutoffEnd = 500, Resonance = .45f });

    public static readonly Instrument Swish = new(
        new Voice { Wave = null, Attack = .035f, Decay = .045f, Filter = Filter.Band, Cutoff = 3400, CutoffEnd = 900, Resonance = .5f });

    /// <summary>A long gust in the trees.</summary>
    public static readonly Instrument Breeze = new(
        new Voice { Wave = null, Attack = 2.5f, Decay = 2.2f, Filter = Filter.Band, Cutoff = 900, CutoffEnd = 420, Resonance = .5f });

    /// <summary>A wave that runs up the beach and back.</summary>
    public static readonly Instrument Surf = new(
        new Voice { Wave = null, Attack = 1.1f, Decay = 1.2f, Filter = Filter.Low, Cutoff = 1500, CutoffEnd = 260, Resonance = .1f });

    /// <summary>A small bird: a whistle that falls at once.</summary>
    public static readonly Instrument Bird = new(
        new Voice { Attack = .01f, Decay = .035f, Bend = .3f, BendTime = .03f });

    /// <summary>Things that break and roll away.</summary>
    public static readonly Instrument Rubble = new(
        new Voice { Wave = null, Attack = .004f, Decay = .12f, Filter = Filter.Low, Cutoff = 1800, CutoffEnd = 240 },
        new Voice { Volume = .5f, Decay = .1f, Bend = .8f });
}
