namespace Keepshore.Engine.Tweens;

/// <summary>Common easing functions. All start at 0 and end at 1, except for the flashes.</summary>
public static class Eases
{
    /// <summary>With this value, an ease goes beyond its start or end by 10 % of the change.</summary>
    private const float Overshoot = 1.70158f;

    public static readonly Ease Linear = static t => t;

    public static readonly Ease InSine = static t => 1 - MathF.Cos(t * MathF.PI / 2);
    public static readonly Ease OutSine = Reverse(InSine);
    public static readonly Ease InOutSine = InOut(InSine);

    public static readonly Ease InQuad = static t => t * t;
    public static readonly Ease OutQuad = static t => t * (2 - t);
    public static readonly Ease InOutQuad = InOut(InQuad);

    public static readonly Ease InCubic = static t => t * t * t;
    public static readonly Ease OutCubic = Reverse(InCubic);
    public static readonly Ease InOutCubic = InOut(InCubic);

    public static readonly Ease InQuart = static t => t * t * t * t;
    public static readonly Ease OutQuart = Reverse(InQuart);
    public static readonly Ease InOutQuart = InOut(InQuart);

    public static readonly Ease InQuint = static t => t * t * t * t * t;
    public static readonly Ease OutQuint = Reverse(InQuint);
    public static readonly Ease InOutQuint = InOut(InQuint);

    public static readonly Ease InExpo = static t => t <= 0 ? 0 : MathF.Pow(2, 10 * (t - 1));
    public static readonly Ease OutExpo = Reverse(InExpo);
    public static readonly Ease InOutExpo = InOut(InExpo);

    public static readonly Ease InCirc = static t => 1 - MathF.Sqrt(Math.Max(0, 1 - t * t));
    public static readonly Ease OutCirc = Reverse(InCirc);
    public static readonly Ease InOutCirc = InOut(InCirc);

    public static readonly Ease InBack = Back(Overshoot);
    public static readonly Ease OutBack = Reverse(InBack);
    // Each half has half the height, so it needs a larger value for the same 10 %.
    public static readonly Ease InOutBack = InOut(Back(Overshoot * 1.525f));

    public static readonly Ease InElastic = Elastic(.3f);
    public static readonly Ease OutElastic = Reverse(InElastic);
    public static readonly Ease InOutElastic = InOut(Elastic(.45f));

    public static readonly Ease OutBounce = Bounce;
    public static readonly Ease InBounce = Reverse(Bounce);
    public static readonly Ease InOutBounce = InOut(InBounce);

    /// <summary>Goes from the start to the end and back again. An even number of ways ends at the start.</summary>
    /// <param name="count">Number of ways, each in the same time.</param>
    /// <param name="period">How much the flashes become weaker with time, up to 1; a negative value lets them become stronger instead.</param>
    public static Ease Flash(float count, float period = 0) => Flash(Linear, count, period);

    /// <inheritdoc cref="Flash(float, float)"/>
    public static Ease InFlash(float count, float period = 0) => Flash(InQuad, count, period);

    /// <inheritdoc cref="Flash(float, float)"/>
    public static Ease OutFlash(float count, float period = 0) => Flash(OutQuad, count, period);

    /// <inheritdoc cref="Flash(float, float)"/>
    public static Ease InOutFlash(float count, float period = 0) => Flash(InOutQuad, count, period);

    /// <summary>Returns the same ease, run backwards.</summary>
    private static Ease Reverse(Ease ease) => t => 1 - ease(1 - t);

    private static Ease InOut(Ease ease) => t => t < .5f ? ease(t * 2) / 2 : 1 - ease(2 - t * 2) / 2;

    private static Ease Flash(Ease way, float count, float period) => t =>
    {
        int index = (int)MathF.Ceiling(t * count), whole = (int)count;
        bool isForward = index % 2 == 1;
        float value = way(isForward ? t * count - index + 1 : index - t * count);
        // A flash on the way to its peak counts with the peak.
        float number = index + (isForward == (whole % 2 == 0) ? 1 : 0);
        float weighted = value, rest = 0;
        if (period > 0)
        {
            float part = count - whole;
            (weighted, rest) = (value * (count - number) / count, (whole % 2 == 0 ? part : 1 - part) * number / count);
        }
        else if (period < 0)
        {
            weighted = value * number / count;
        }
        return Math.Min(1, float.Lerp(value, weighted, Math.Abs(period)) + rest);
    };

    private static Ease Back(float overshoot) => t => t * t * ((overshoot + 1) * t - overshoot);

    private static Ease Elastic(float period)
        => t => t is <= 0 or >= 1 ? t : -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1 - period / 4) * MathF.Tau / period);

    private static float Bounce(float t)
    {
        const float Steepness = 7.5625f, TotalLength = 2.75f;
        // Half a hop and three whole ones, each with its own middle and the value that it has there. Lengths are in units of the half hop.
        var (middle, floor) = t switch
        {
            < 1 / TotalLength => (0f, 0f),
            < 2 / TotalLength => (1.5f, .75f),
            < 2.5f / TotalLength => (2.25f, .9375f),
            _ => (2.625f, .984375f),
        };
        t -= middle / TotalLength;
        return Steepness * t * t + floor;
    }
}

/// <summary>Converts the fraction of time that has passed into the fraction of the change that is done.</summary>
public delegate float Ease(float share);
