using Keepshore.Engine.Sounds;

namespace Keepshore.Tests;

/// <summary>Measures the perceived loudness of samples in LUFS: the loudest 0.4 s after a filter for human hearing.</summary>
internal static class Loudness
{
    private const float Window = .4f, Hop = .1f;

    /// <summary>Frequency in Hz below which small loudspeakers are nearly silent.</summary>
    private const double SmallSpeaker = 300;

    /// <param name="samples">Left and right samples in turn, from −1 to 1.</param>
    public static double Of(ReadOnlySpan<float> samples)
    {
        double sum = 0, loudest = 0;
        int hop = (int)(Hop * SoundClip.Rate), hops = (int)(Window / Hop);
        var squares = new List<double>();
        Filter[] left = [Filter.Shelf(), Filter.HighPass(38.135, .5003)], right = [Filter.Shelf(), Filter.HighPass(38.135, .5003)];
        for (int i = 0; i < samples.Length / 2; i++)
        {
            double l = Through(left, samples[i * 2]), r = Through(right, samples[i * 2 + 1]);
            sum += l * l + r * r;
            if ((i + 1) % hop != 0 && i != samples.Length / 2 - 1)
                continue;
            squares.Add(sum);
            sum = 0;
            loudest = Math.Max(loudest, squares.TakeLast(hops).Sum() / (Window * SoundClip.Rate));
        }
        return -.691 + 10 * Math.Log10(Math.Max(loudest, 1e-12));
    }

    /// <summary>Returns the loudness in dB that is lost on a small loudspeaker, which plays only high frequencies.</summary>
    public static double LostOnSmallSpeakers(ReadOnlySpan<float> samples)
    {
        var heard = new float[samples.Length];
        // Two filters with these quality factors together are flat above the limit and steep below it.
        Filter[] left = [Filter.HighPass(SmallSpeaker, .5412), Filter.HighPass(SmallSpeaker, 1.3066)],
            right = [Filter.HighPass(SmallSpeaker, .5412), Filter.HighPass(SmallSpeaker, 1.3066)];
        for (int i = 0; i < samples.Length; i++)
            heard[i] = (float)Through(i % 2 == 0 ? left : right, samples[i]);
        return Of(samples) - Of(heard);
    }

    public static float[] ToFloats(ReadOnlySpan<short> samples)
    {
        var floats = new float[samples.Length];
        for (int i = 0; i < floats.Length; i++)
            floats[i] = samples[i] / 32768f;
        return floats;
    }

    private static double Through(Filter[] filters, double sample)
    {
        foreach (var filter in filters)
            sample = filter.Next(sample);
        return sample;
    }

    /// <summary>A second-order filter. Its quality factor (Q) sets how sharply it bends at its frequency.</summary>
    private sealed class Filter(double b0, double b1, double b2, double a1, double a2)
    {
        private double _first, _second;

        public static Filter HighPass(double frequency, double quality)
        {
            double k = Math.Tan(Math.PI * frequency / SoundClip.Rate), a0 = 1 + k / quality + k * k;
            return new Filter(1 / a0, -2 / a0, 1 / a0, 2 * (k * k - 1) / a0, (1 - k / quality + k * k) / a0);
        }

        /// <summary>Returns a filter that amplifies frequencies above about 1.7 kHz by 4 dB, as the human head does.</summary>
        public static Filter Shelf()
        {
            const double Quality = .7071752;
            double k = Math.Tan(Math.PI * 1681.97 / SoundClip.Rate), high = Math.Pow(10, 3.99984 / 20), band = Math.Pow(high, .4996668), a0 = 1
                + k / Quality + k * k;
            return new Filter((high + band * k / Quality + k * k) / a0, 2 * (k * k - high) / a0, (high - band * k / Quality + k * k) / a0,
                2 * (k * k - 1) / a0, (1 - k / Quality + k * k) / a0);
        }

        public double Next(double sample)
        {
            double output = b0 * sample + _first;
            _first = b1 * sample - a1 * output + _second;
            _second = b2 * sample - a2 * output;
            return output;
        }
    }
}
